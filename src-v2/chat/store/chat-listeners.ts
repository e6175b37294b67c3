/*
 * Keeps at most one document-store listener per chat session and copies what it delivers into that
 * session's messages. `listenTo` takes the channel from the session, so the session must have been
 * added first, and `subscribe` then listens and retries after errors. The map holds either the
 * live listener or the waiting retry, so `stopListening` ends both in the same way.
 */
import { logger } from '@/app/log/logger';
import { onAction } from '@/app/store/device-writes';
import { dispatch, purge, store } from '@/app/store/store';
import { documentStore } from '@/platform/document-store/document-store';
import type { DocumentFields } from '@/platform/document-store/document-store-types';
import { messagesPath, toMessageRecord } from './chat-message';
import { chatActions, selectChatSessionWithId } from './chat-slice';

const RETRY_DELAYS_MS = [3000, 6000, 9000];

/** By session id. */
const listeners = new Map<string, { channelId: string; stop(): void }>();

export function stopListening(sessionId: string) {
  listeners.get(sessionId)?.stop();
  listeners.delete(sessionId);
}

function subscribe(sessionId: string, channelId: string, attempt: number) {
  let failures = attempt;
  const onAdded = (documents: Record<string, DocumentFields>) => {
    failures = 0;
    const messages = Object.entries(documents).map(([id, fields]) => [id, toMessageRecord(fields)]);
    dispatch(chatActions.addMessages({ id: sessionId, payload: Object.fromEntries(messages) }));
  };
  const onError = (error: unknown) => {
    // A late error from a listener that was stopped or replaced must not end its successor.
    if (listeners.get(sessionId) !== listener) return;
    logger.error('Error updating collection: ', error);
    stopListening(sessionId);
    // Failures in a row wait 3, 6 and 9 seconds; the fourth finds no delay and gives up. Any
    // delivery sets the count back to zero.
    const delay = RETRY_DELAYS_MS[failures];
    if (delay === undefined) {
      dispatch(chatActions.setHasGivenUp({ id: sessionId, payload: true }));
      return;
    }
    const retry = setTimeout(() => subscribe(sessionId, channelId, failures + 1), delay);
    // The waiting retry takes the listener's place, so `listenTo` on the same channel doesn't
    // subscribe a second time meanwhile.
    listeners.set(sessionId, { channelId, stop: () => clearTimeout(retry) });
  };
  const listener = { channelId, stop: documentStore.listen(messagesPath(channelId), onAdded, onError) };
  listeners.set(sessionId, listener);
}

/**
 * Feeds a session from its channel, with one listener however often it is asked.
 * One that gave up starts again.
 */
export function listenTo(sessionId: string) {
  const { channelId, hasGivenUp } = selectChatSessionWithId(store.getState(), sessionId);
  if (!channelId || listeners.get(sessionId)?.channelId === channelId) return;
  stopListening(sessionId);
  if (hasGivenUp) dispatch(chatActions.setHasGivenUp({ id: sessionId, payload: false }));
  subscribe(sessionId, channelId, 0);
}

// This cancels waiting retries too, so none of them subscribes after the purge.
onAction(purge, () => [...listeners.keys()].forEach(stopListening));
