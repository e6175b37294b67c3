import { logger } from '@/app/log/logger';
import { serverNow } from '@/app/time/each-second';
import type { Attachment } from './attachments';
import {
  type Conversation,
  type ConversationEffect,
  type ConversationEvent,
  freshConversation,
  step,
} from './conversation';

type Task = () => Promise<unknown>;

export interface IssueChatState {
  conversation: Conversation;
  /** How many calls are under way whose answers the chat waits for. */
  running: number;
  /** What didn't get through, and can be tried again. */
  failed: readonly Task[];
  /** Why the last of them failed. */
  error?: unknown;
  /** What the rider is about to send. */
  draft: { text: string; attachments: readonly Attachment[] };
  isSending: boolean;
}

/**
 * No question leads to a report any more: the bot or a step didn't come through.
 * The rider can write all the same.
 */
export const hasBrokenOff = ({ conversation: { issueId, bot }, failed }: IssueChatState) =>
  !issueId && (bot.hasStopped || failed.length > 0);

/** Holds the state of one chat and tells its screen of changes. Once closed, it takes no more events. */
export function createChatCore(issueId: string | undefined, run: (effect: ConversationEffect) => void) {
  const listeners = new Set<() => void>();
  let isOpen = true;
  let state: IssueChatState = {
    conversation: freshConversation(issueId),
    running: 0,
    failed: [],
    draft: { text: '', attachments: [] },
    isSending: false,
  };

  function set(changes: Partial<IssueChatState>) {
    state = { ...state, ...changes };
    for (const listener of [...listeners]) listener();
  }

  let lastMoment = 0;
  /**
   * Later than any before: support reads the chat by its times, and the server's
   * clock is corrected now and then.
   */
  function nextMoment() {
    lastMoment = Math.max(serverNow(), lastMoment + 1);
    return new Date(lastMoment).toISOString();
  }

  function send(event: ConversationEvent) {
    if (!isOpen) return;
    const [conversation, effects] = step(state.conversation, event, nextMoment());
    if (conversation !== state.conversation) set({ conversation });
    for (const effect of effects) run(effect);
  }

  /** Does something that the chat can't go on without. When it fails, the rider can try it again. */
  async function attempt(task: Task) {
    set({ running: state.running + 1, failed: state.failed.filter(other => other !== task) });
    try {
      await task();
    } catch (error) {
      logger.warn('[Support] A step of the chat failed:', error);
      if (isOpen) set({ failed: [...state.failed, task], error });
    } finally {
      set({ running: state.running - 1 });
    }
  }

  return {
    get: () => state,
    set,
    send,
    attempt,
    retryFailed() {
      for (const task of state.failed) void attempt(task);
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    isOpen: () => isOpen,
    open() {
      isOpen = true;
    },
    close() {
      isOpen = false;
    },
  };
}

export type ChatCore = ReturnType<typeof createChatCore>;
