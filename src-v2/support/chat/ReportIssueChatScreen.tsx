/*
 * Connects one support chat to its screen. The chat object is created once and holds the state,
 * which the component reads as an external store and passes down, while taps and typing come back
 * as calls on that object. New messages arrive by polling, which a push can set off early, and
 * both also read the issue's details again. A sheet for resolving the issue opens beside the chat,
 * from an option or from a prompt.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { IssueOptionRes } from '@/api/entities/support/issue-options';
import { quietly } from '@/app/async/quietly';
import { usePush } from '@/app/push/use-push';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { forgetMedia } from '../media/load-media';
import { ResolveSheet } from '../tickets/ResolveSheet';
import { createIssueChat, subjectOf } from './issue-chat';
import { optionActions } from './option-actions';
import { pickFiles } from './pick-files';
import { ReportIssueChatUI } from './ReportIssueChatUI';
import { useIssueChatPolling } from './use-issue-chat-polling';

type Params = ScreenProps<'reportIssueChatScreen'>;

function useIssueChat(params: Params) {
  // Made on the first render only; later params don't reach it, which is why another subject needs
  // a new component.
  const [chat] = useState(() => createIssueChat(params));
  const state = useSyncExternalStore(chat.core.subscribe, chat.core.get);
  // Opening belongs in the effect and not in the creation: React may clean an effect up and run it
  // again with the same chat, which must then be open once more.
  useEffect(() => {
    chat.open();
    return () => {
      chat.close();
      forgetMedia();
    };
  }, [chat]);
  return { chat, state };
}

function IssueChat(params: Params) {
  const { chat, state } = useIssueChat(params);
  const { issueId, status, isOver } = state.conversation;
  // Tells where the sheet begins as well as that it is open; undefined keeps it closed.
  const [resolving, setResolving] = useState<'unsaid' | 'solved' | 'rating'>();

  const refresh = () => void quietly('The issue was not read again:', chat.loadInfo);
  const { triggerPoll } = useIssueChatPolling({
    issueId,
    // Waits until the chat shows what was said before: only then is there a status.
    enabled: !!status && !isOver,
    fetchNew: chat.agents.fetchNew,
    onNewMessages(items) {
      chat.agents.take(items);
      refresh();
    },
  });
  usePush(({ issueReportId }) => {
    // Pushes about other issues are ignored, and so are those that come before this chat has an
    // issue.
    if (!issueId || issueReportId !== issueId) return;
    triggerPoll();
    refresh();
  });

  function handleOptionSelect(option: IssueOptionRes) {
    // The options stay, for a rider who comes back without having picked a ride.
    if (option.label === 'SELECT_RIDE') return navigate('myRidesScreen', { isHelpAndSupportScreen: true });
    // When the chat deals with the choice itself, none of the steps below may run as well.
    if (chat.choose(option)) return;
    if (option.label === 'REOPEN_TICKET') return void chat.reopen(option.issueOptionId);
    // Before anything is reported there is nothing to close.
    if (option.label === 'MARK_RESOLVED' && issueId) setResolving('unsaid');
    optionActions[option.label]?.(params);
    // Also reached after the sheet was opened or an extra action was run: the next step is read
    // for each option that didn't return above.
    void chat.readStep(option.issueOptionId);
  }

  return (
    <>
      <ReportIssueChatUI
        title={params.category?.category}
        chat={state}
        onChoose={handleOptionSelect}
        onRetryFailed={chat.core.retryFailed}
        onRestart={chat.restart}
        onReopen={() => void chat.reopen()}
        onSolved={() => setResolving('solved')}
        onRate={() => setResolving('rating')}
        onDismissPrompt={() => chat.core.send({ type: 'promptAnswered' })}
        onType={chat.draft.setText}
        onSend={() => void chat.send()}
        onPick={source => source !== 'voice' && void pickFiles(source, chat.draft)}
        onRecorded={recordings => void chat.draft.add(recordings)}
        onRemove={chat.draft.remove}
        onRetry={attachment => void chat.draft.retry(attachment)}
      />
      <ResolveSheet
        isOpen={!!resolving}
        begins={resolving}
        onClose={() => {
          setResolving(undefined);
          // A rider who keeps the issue open gets its options back.
          refresh();
        }}
        onResolve={chat.closeWithAccept}
      />
    </>
  );
}

/** The chat with support about one thing. Opened for another, it starts afresh. */
export function ReportIssueChatScreen(params: Params) {
  // A new key makes React drop the old chat, with its draft and its polling, and build another.
  return <IssueChat key={subjectOf(params)} {...params} />;
}
