/*
 * Draws the button that leads from the ride to its chat, with a badge for unread messages. One
 * count from the chat's messages drives both the badge and the label that is read aloud. Where a
 * press leads is left to the caller.
 */
import { View } from 'react-native';
import { UnreadBadge } from '@/chat/bar/UnreadBadge';
import { useChatMessages } from '@/chat/bar/use-chat-messages';
import { chatIcons } from '@/chat/chat-icons';
import { chatTexts } from '@/chat/chat-texts';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';

interface ChatEntryButtonProps {
  sessionId: string;
  handleOnPressChat(): void;
}

/** The way into the chat. It counts what is unread. */
export function ChatEntryButton({ sessionId, handleOnPressChat }: ChatEntryButtonProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { messageCountLogic } = useChatMessages(sessionId);
  const newMessageReceived = messageCountLogic > 0;
  // The visible word stays the same, so a screen reader learns of new messages through this label.
  const label = newMessageReceived ? chatTexts.ChatNewMessage : chatTexts.OpenChat;
  // The badge lies over the button as its sibling and takes no touches, so a press on it still
  // reaches the button below.
  return (
    <View style={theme.style('flex-1 min-w-20')}>
      <Pressable
        testID="chat-entry-button"
        eventName="chat-entry-button"
        accessibilityRole="button"
        accessibilityLabel={t(label)}
        onPress={handleOnPressChat}
        style={theme.style('flex-row items-center justify-center gap-2 h-12 px-2 rounded-full bg-inverse')}
      >
        <LineIcon name={chatIcons.bubble} size={20} color={theme.onInverse} />
        <Text
          textKey={chatTexts.Chat}
          type="subhead-3"
          tone="onInverse"
          numberOfLines={1}
          style={theme.style('shrink')}
        />
      </Pressable>
      <View pointerEvents="none" style={{ position: 'absolute', top: 2, end: 8 }}>
        <UnreadBadge count={messageCountLogic} />
      </View>
    </View>
  );
}
