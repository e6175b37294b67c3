import { FlatList } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';
import { useReadableMessages } from '../store/readable-messages';
import { ChatDisclaimerBanner } from './ChatDisclaimerBanner';
import { Conversation } from './Conversation';

/** The conversation. The list is upside down, so it opens at the newest message and stays there as more come. */
export function MessageList({ sessionId, chatPartnerName }: { sessionId: string; chatPartnerName: string }) {
  const t = useTranslate();
  const newestFirst = [...useReadableMessages(sessionId)].reverse();
  return (
    <FlatList
      inverted
      testID="chat-messages"
      role="log"
      // `useSpokenMessages` tells what comes, on phones too.
      aria-live="off"
      aria-label={t(chatTexts.Conversation)}
      tabIndex={0}
      data={newestFirst}
      initialNumToRender={15}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={tailwind.style('grow px-4')}
      ListFooterComponent={ChatDisclaimerBanner}
      ListFooterComponentStyle={tailwind.style('mt-auto')}
      renderItem={({ item, index }) => (
        <Conversation
          type={item.isOwn ? 'send' : 'receive'}
          text={item.message}
          translatedText={item.translatedText}
          messageType={item.messageType}
          filePath={item.filePath}
          isUnsent={item.isUnsent}
          senderName={chatPartnerName}
          isAvatar={newestFirst[index - 1]?.sentBy !== item.sentBy}
        />
      )}
    />
  );
}
