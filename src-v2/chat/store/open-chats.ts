import { store } from '@/app/store/store';
import { selectChatSessionWithId } from './chat-slice';

const open = new Set<string>();

/** Counts a chat as read by the rider until the returned function is called. */
export function noteOpenChat(sessionId: string) {
  open.add(sessionId);
  return () => void open.delete(sessionId);
}

/** Whether the rider has the chat on this channel before them; without one, whether they have any. */
export const isChatOpen = (channelId?: string) =>
  [...open].some(id => !channelId || selectChatSessionWithId(store.getState(), id).channelId === channelId);
