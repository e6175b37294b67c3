import { useState } from 'react';
import type { ChatMessageItem } from '@/api/entities/support/agent-chat';
import { usePolling } from '@/app/async/use-polling';

const POLL_MS = 4000;

interface IssueChatPolling {
  issueId: string | undefined;
  enabled: boolean;
  fetchNew(): Promise<readonly ChatMessageItem[]>;
  onNewMessages(items: readonly ChatMessageItem[]): void;
}

/** Asks for agents' messages while the chat is open. A poll that fails is made up for by the next. */
export function useIssueChatPolling({ issueId, enabled, fetchNew, onNewMessages }: IssueChatPolling) {
  const [asked, setAsked] = useState(0);
  usePolling({
    callApiFn: fetchNew,
    params: undefined,
    pollingInterval: POLL_MS,
    postApiCall: items => {
      if (items.length > 0) onNewMessages(items);
    },
    forceRefetchDeps: [issueId, asked],
    enable: enabled && !!issueId,
  });
  return { triggerPoll: () => setAsked(count => count + 1) };
}
