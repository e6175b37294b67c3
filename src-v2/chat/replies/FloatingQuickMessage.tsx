/*
 * Draws a horizontal row of quick replies, in the order priority reply, offered replies, location
 * photo reply. No id appears twice because of the two extras, and a tap hands the reply's id to
 * the parent.
 */
import { ScrollView } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';
import { type ChatSuggestion, withPriorityQuickMessage } from './offered-replies';

const CLICK_EVENT = 'e8fe3494-b991-4ab6-af77-0ef0fcaaacd4';

interface FloatingQuickMessageProps {
  readableSuggestion: readonly ChatSuggestion[];
  /** Stands first. */
  priorityMessage?: ChatSuggestion;
  /** Stands last. */
  locationPhotoMessage?: ChatSuggestion;
  /**
   * Gets the id and not the words on the button, so the reply can be shown in another language on
   * the other side.
   */
  handleSendMessage(id: string): void;
}

/** The row of replies that one tap sends. */
export function FloatingQuickMessage({
  readableSuggestion,
  priorityMessage,
  locationPhotoMessage,
  handleSendMessage,
}: FloatingQuickMessageProps) {
  const t = useTranslate();
  const theme = useTheme();
  // With a, b, c offered, b as priority and d as the photo reply, the row is b, a, c, d. Were c
  // the photo reply, it would keep its place and the row would be b, a, c.
  const offered = withPriorityQuickMessage(readableSuggestion, priorityMessage);
  const replies =
    locationPhotoMessage && !offered.some(({ id }) => id === locationPhotoMessage.id)
      ? [...offered, locationPhotoMessage]
      : offered;
  // Taps persist so that a reply is sent at the first tap while the keyboard is open; otherwise
  // that tap would only close the keyboard.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      contentContainerStyle={theme.style('px-4 gap-2')}
    >
      {replies.map(({ id, suggestion }, index) => (
        <Pressable
          key={id}
          testID={`${CLICK_EVENT}-${index}`}
          eventName={CLICK_EVENT}
          eventProps={{ index }}
          accessibilityRole="button"
          accessibilityLabel={t(chatTexts.QuickMessage, [suggestion])}
          onPress={() => handleSendMessage(id)}
          style={theme.style('h-10 px-4 justify-center rounded-full border border-line bg-surface')}
        >
          <Text textWithoutTranslation={suggestion} type="body-1" />
        </Pressable>
      ))}
    </ScrollView>
  );
}
