/*
 * Draws a session's messages as a scrollable log, with the disclaimer first and the messages after
 * it in the order in which the store's hook gives them. A growing spacer between the two takes up
 * the free height, so a short conversation sits at the bottom while the disclaimer stays at the
 * top.
 */
import { View } from 'react-native';
import { ConversationLog } from '@/design/lists/ConversationLog';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';
import { useReadableMessages } from '../store/readable-messages';
import { ChatDisclaimerBanner } from './ChatDisclaimerBanner';
import { Conversation } from './Conversation';

/**
 * `chatPartnerName` goes to every row, own messages included; `isOwn` decides the side. The avatar
 * belongs to the last message of a run by one sender: for senders A, A, B the rows get false,
 * true, true. The last row has no next message, so the comparison with undefined gives it one as
 * well.
 */
export function MessageList({ sessionId, chatPartnerName }: { sessionId: string; chatPartnerName: string }) {
  const t = useTranslate();
  const messages = useReadableMessages(sessionId);
  return (
    <ConversationLog
      testID="chat-messages"
      // `useSpokenMessages` tells what comes, on phones too.
      aria-live="off"
      aria-label={t(chatTexts.Conversation)}
      contentContainerStyle={tailwind.style('grow px-4')}
    >
      <ChatDisclaimerBanner />
      <View style={tailwind.style('grow')} />
      {messages.map((message, index) => (
        <Conversation
          key={message.id}
          type={message.isOwn ? 'send' : 'receive'}
          text={message.message}
          translatedText={message.translatedText}
          messageType={message.messageType}
          filePath={message.filePath}
          isUnsent={message.isUnsent}
          senderName={chatPartnerName}
          isAvatar={messages[index + 1]?.sentBy !== message.sentBy}
        />
      ))}
    </ConversationLog>
  );
}
