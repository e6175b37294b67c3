/*
 * Lays out one contact as a row: avatar, name with an optional status line, then the buttons for
 * sharing, chat and calling. Each button depends on its own prop, so a caller shapes the row by
 * what it passes. The chat part is a component of its own, which reads the message count for its
 * badge.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { UnreadBadge } from '@/chat/bar/UnreadBadge';
import { useChatMessages } from '@/chat/bar/use-chat-messages';
import { CallButton, ChatButton } from '@/chat/view/ContactButtons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { dial } from '../sos/dial';
import { ContactAvatar } from './ContactAvatar';

export interface ContactChat {
  /**
   * Selects the chat whose message count is shown on the badge.
   */
  sessionId: string;
  chatOnPress(): void;
}

interface EmergencyContactCardProps {
  title?: string;
  /**
   * Without a number the call button is left out.
   */
  mobileNumber?: string;
  /**
   * Passed on to the avatar, where it picks the colour.
   */
  index?: number;
  /** The line under the name. */
  sharingStatus?: string;
  /** Only a contact who has the app can be written to. */
  chat?: ContactChat;
  /**
   * A ready element from the caller, placed before the chat and call buttons.
   */
  shareButton?: ReactNode;
}

/**
 * Kept apart from the card because hooks cannot be called conditionally: the messages are read
 * just for contacts that have a chat.
 */
function ChatWithMark({ title, sessionId, chatOnPress }: ContactChat & { title?: string }) {
  const { messageCountLogic } = useChatMessages(sessionId);
  return (
    <View>
      <ChatButton isCompact title={title} handleOnPressChat={chatOnPress} />
      <UnreadBadge count={messageCountLogic} />
    </View>
  );
}

/** One person on a safety screen, with the ways to reach them. */
export function EmergencyContactCard({
  title,
  mobileNumber,
  index,
  sharingStatus,
  chat,
  shareButton,
}: EmergencyContactCardProps) {
  const theme = useTheme();
  return (
    <View testID={`contact-${mobileNumber}`} style={theme.style('flex-row items-center gap-2 min-h-14')}>
      <ContactAvatar name={title} index={index} />
      <View style={theme.style('flex-1 ms-1')}>
        <Text textWithoutTranslation={title} type="callout-1" numberOfLines={1} />
        {!!sharingStatus && (
          <Text textWithoutTranslation={sharingStatus} type="body-6" tone="success" numberOfLines={2} />
        )}
      </View>
      {shareButton}
      {chat && <ChatWithMark title={title} {...chat} />}
      {!!mobileNumber && <CallButton isCompact title={title} handleOnPressCall={() => dial(mobileNumber)} />}
    </View>
  );
}
