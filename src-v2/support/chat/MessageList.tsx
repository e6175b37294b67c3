/*
 * Lays out the conversation in the order the entries are given, and puts whatever the parent
 * passes as children below them in the same log.
 */
import type { ReactNode } from 'react';
import { ConversationLog } from '@/design/lists/ConversationLog';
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
 * Each entry is compared with the one before it to tell whether it starts a run. The first has
 * none before it, so it is compared with undefined.
 */
export function MessageList({ entries, issueReportId, children }: MessageListProps) {
  const t = useTranslate();
  return (
    <ConversationLog
      testID="issue-chat"
      aria-label={t(texts.SupportConversation)}
      contentContainerStyle={tailwind.style('px-4 pb-2')}
    >
      {entries.map((entry, index) => (
        <ChatEntry
          key={entry.id}
          entry={entry}
          issueReportId={issueReportId}
          startsRun={startsRun(entry, entries[index - 1])}
        />
      ))}
      {children}
    </ConversationLog>
  );
}
