import { useState } from 'react';
import type { Id } from '@/app/store/keyed-slice';
import { type ReadableChatMessage, useReadableMessages } from '../store/readable-messages';

type Said = readonly Pick<ReadableChatMessage, 'isOwn'>[];

/** The messages that came after the rider's last one. */
export const unreadCount = (messages: Said) =>
  messages.length - 1 - messages.findLastIndex(({ isOwn }) => isOwn);

/** Whether the last two messages make sense by themselves: one and its answer, or the rider's first. */
export function lastTwoArePresentable(messages: Said) {
  const last = messages.at(-1);
  return !!last && last.isOwn !== (messages.at(-2)?.isOwn ?? false);
}

/** What a screen shows of a chat while the chat is closed. */
export function useChatMessages(sessionId: Id) {
  const readableMessages = useReadableMessages(sessionId);
  const { length } = readableMessages;
  const [hiddenAt, setHiddenAt] = useState<number>();
  const messageCountLogic = unreadCount(readableMessages);
  return {
    readableMessages,
    messageCountLogic,
    shouldEnableAutoSendMessage: length === 0,
    showChatBar: hiddenAt !== length && (messageCountLogic > 0 || lastTwoArePresentable(readableMessages)),
    /** Hides the bar until the next message comes. */
    hideChatBar: () => setHiddenAt(length),
  };
}
