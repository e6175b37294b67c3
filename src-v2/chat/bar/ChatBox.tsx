/*
 * Draws the bar that stands for a closed chat, and opens that chat when it is pressed. The
 * messages, the unread count and the decision to show come from useChatMessages, which also
 * remembers that the bar was hidden. ChatBox picks one or two messages from them, and ChatBoxItem
 * lays out each on its own side.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { chatTexts } from '../chat-texts';
import type { ReadableChatMessage } from '../store/readable-messages';
import { type ChatPartner, PartnerPicture } from '../view/PartnerPicture';
import { UnreadBadge } from './UnreadBadge';
import { useChatMessages } from './use-chat-messages';

/**
 * The rider's own words stay as written, even beside a translation. An empty translation falls
 * back to the message itself.
 */
const wordsOf = ({ isOwn, message, translatedText }: ReadableChatMessage) =>
  (!isOwn && translatedText) || message;

interface ChatBoxItemProps {
  message: ReadableChatMessage;
  sender: ChatPartner;
  /**
   * Counts the unread messages of the whole chat, not of this row. Rows of the rider's own ignore
   * it.
   */
  messageCount: number;
}

function ChatBoxItem({ message, sender, messageCount }: ChatBoxItemProps) {
  const theme = useTheme();
  const words = <Text textWithoutTranslation={wordsOf(message)} type="callout-2" numberOfLines={1} />;
  if (message.isOwn) {
    return (
      <View style={theme.style('flex-row items-center justify-end gap-2')}>
        <View style={theme.style('shrink px-3 py-1.5 rounded-full bg-infoSoft')}>{words}</View>
        <PartnerPicture partner={sender} size={30} />
      </View>
    );
  }
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <View>
        <PartnerPicture partner={sender} size={35} />
        <UnreadBadge count={messageCount} />
      </View>
      <View style={theme.style('flex-1')}>{words}</View>
      {messageCount > 0 && <LineIcon name="chevron-right" size={20} />}
    </View>
  );
}

interface ChatBoxProps {
  sessionId: string;
  partner: ChatPartner;
  isChatOpen: boolean;
  onPress(): void;
}

/** The bar of a closed chat over the map: the newest unanswered message, or the last one with the rider's answer. */
export function ChatBox({ sessionId, partner, isChatOpen, onPress }: ChatBoxProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { readableMessages, messageCountLogic: messageCount, ...bar } = useChatMessages(sessionId);
  const profile = useAppSelector(selectUserProfile);
  // Missing names drop out before the join, so a first name alone leaves no space behind it.
  const riderName = [profile?.firstName, profile?.lastName].filter(Boolean).join(' ');

  // Whoever closes it, as the trip's start does: what stood there has been read.
  const [wasChatOpen, setWasChatOpen] = useState(isChatOpen);
  // Setting state while rendering makes React start over at once, before a bar that should be
  // hidden can appear. The comparison ends this, as both values are equal on the next pass.
  if (isChatOpen !== wasChatOpen) {
    setWasChatOpen(isChatOpen);
    if (wasChatOpen) bar.hideChatBar();
  }
  // Stands after the hooks, whose order must not depend on whether the bar shows.
  if (!bar.showChatBar || isChatOpen) return null;

  // With unread messages just the newest shows, and its badge tells how many there are. At zero
  // the last two do, such as a question and the rider's answer; if the rider has written the first
  // message, -2 gives that one alone.
  const shown = readableMessages.slice(messageCount > 0 ? -1 : -2);
  const open = () => {
    screenReader.announce(t(chatTexts.OpeningChat));
    onPress();
  };
  const spoken = shown.map(message =>
    message.isOwn
      ? t(chatTexts.SentMessage, [message.message])
      : t(chatTexts.ReceivedMessage, [partner.name, wordsOf(message)]),
  );
  // The button lies over the rows, whose initials and count would otherwise have to be part of its label.
  return (
    <View testID="chat-bar" style={[theme.style('rounded-3xl bg-surface'), floatingShadow]}>
      <View aria-hidden style={theme.style('gap-1.5 px-3 py-2')}>
        {shown.map(message => (
          <ChatBoxItem
            key={message.id}
            message={message}
            sender={message.isOwn ? { name: riderName } : partner}
            messageCount={messageCount}
          />
        ))}
      </View>
      <Pressable
        testID="floating-chat-bar-arrow-button"
        eventName="floating-chat-bar-arrow-button"
        accessibilityRole="button"
        accessibilityLabel={[t(chatTexts.OpenChatConversation), ...spoken].join('. ')}
        accessibilityHint={t(chatTexts.DoubleTapToOpenChat)}
        onPress={open}
        style={theme.style('absolute inset-0 rounded-3xl')}
      />
    </View>
  );
}
