import { logger } from '@/app/log/logger';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { tellFailure } from '@/design/toast/tell-failure';
import { documentStore } from '@/platform/document-store/document-store';
import { newId } from '@/platform/ids/new-id';
import { chatTexts } from './chat-texts';
import { reachPartner } from './reach-partner';
import { isQuickReply } from './replies/reply-texts';
import { type ChatMessageRecord, type MessageContent, messagesPath } from './store/chat-message';
import { chatActions, selectChatSessionWithId } from './store/chat-slice';

/** The ids of messages that the document store is working on. */
const underWay = new Set<string>();

const sessionOf = (sessionId: string) => selectChatSessionWithId(store.getState(), sessionId);

function giveUp(sessionId: string, id: string, { message, messageType }: ChatMessageRecord) {
  // The message isn't there after a logout, or if an earlier try has reached the server after all.
  if (!sessionOf(sessionId).unsent[id]) return;
  dispatch(chatActions.dropUnsent({ id: sessionId, payload: id }));
  if (!messageType && !isQuickReply(message))
    dispatch(chatActions.putBack({ id: sessionId, payload: message }));
  tellFailure(chatTexts.MessageNotSent);
}

/**
 * What was written to a driver who has left, and hasn't reached them, is the rider's to send to the next one.
 */
export function giveUpUnsent(sessionId: string, writtenBefore = Number.POSITIVE_INFINITY) {
  // Each goes before what stands in the field already.
  for (const [id, record] of Object.entries(sessionOf(sessionId).unsent).reverse())
    if (record.timestamp < writtenBefore) giveUp(sessionId, id, record);
}

/** The same where the next driver has a booking of their own. */
export function passOnUnsent({ from, to }: { from: string; to: string }) {
  giveUpUnsent(from);
  const { draft } = sessionOf(from);
  if (!draft) return;
  dispatch(chatActions.setDraft({ id: from, payload: '' }));
  dispatch(chatActions.putBack({ id: to, payload: draft }));
}

async function write(sessionId: string, id: string, record: ChatMessageRecord) {
  const { channelId } = sessionOf(sessionId);
  underWay.add(id);
  try {
    await documentStore.add(messagesPath(channelId), { ...record }, id);
  } catch (error) {
    logger.error('Error sending message: ', error);
    giveUp(sessionId, id, record);
    return;
  } finally {
    underWay.delete(id);
  }
  const session = sessionOf(sessionId);
  // The rider has logged out while the message waited for a connection.
  if (session.channelId !== channelId) return;
  dispatch(chatActions.addMessages({ id: sessionId, payload: { [id]: record } }));
  if (!record.messageType) reachPartner(session, record.message);
}

/**
 * Shows a message at once, and writes it as soon as there is a connection. Says
 * whether the chat could take it.
 */
export function sendMessage(sessionId: string, content: MessageContent): boolean {
  const { channelId, currentUser } = sessionOf(sessionId);
  if (!channelId) return false;
  const id = newId();
  // The server's time, or a phone whose clock is wrong would sort answers before their questions.
  const record = { ...content, sentBy: currentUser, timestamp: Math.round(serverNow()) };
  dispatch(chatActions.addUnsent({ id: sessionId, payload: { id, record } }));
  void write(sessionId, id, record);
  return true;
}

/** Sends what the rider has typed, as it stands. */
export function sendDraft(sessionId: string) {
  const message = sessionOf(sessionId).draft;
  if (!message.trim() || sendMessage(sessionId, { message })) {
    dispatch(chatActions.setDraft({ id: sessionId, payload: '' }));
  } else tellFailure(chatTexts.MessageNotSent);
}

/** Sends what was still waiting when the app was closed. */
export function resendUnsent(sessionId: string) {
  for (const [id, record] of Object.entries(sessionOf(sessionId).unsent)) {
    if (!underWay.has(id)) void write(sessionId, id, record);
  }
}
