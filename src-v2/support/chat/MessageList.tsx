import type { ReactNode } from 'react';
import { FlatList, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { ChatEntry, startsRun } from './ChatEntry';
import type { IssueChatMessage } from './chat-entry';
import { issueChatTexts as texts } from './chat-texts';

interface MessageListProps {
  entries: readonly IssueChatMessage[];
  issueReportId: string;
  /** Stands below the newest entry. */
  children: ReactNode;
}

/**
 * The conversation. The list is upside down, so it opens at the newest entry and stays there as more come. Its end is
 * the top of the screen, where a short conversation stands.
 */
export function MessageList({ entries, issueReportId, children }: MessageListProps) {
  const t = useTranslate();
  const newestFirst = [...entries].reverse();
  return (
    <FlatList
      inverted
      testID="issue-chat"
      role="log"
      aria-label={t(texts.SupportConversation)}
      tabIndex={0}
      data={newestFirst}
      keyExtractor={({ id }) => id}
      initialNumToRender={15}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={tailwind.style('grow justify-end px-4 pb-2')}
      ListHeaderComponent={<View>{children}</View>}
      renderItem={({ item, index }) => (
        <ChatEntry
          entry={item}
          issueReportId={issueReportId}
          startsRun={startsRun(item, newestFirst[index + 1])}
        />
      )}
    />
  );
}
