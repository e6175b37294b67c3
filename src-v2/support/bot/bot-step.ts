import type { IssueOptionRes } from '@/api/entities/support/issue-options';
import { entryOfMessage, type IssueChatMessage } from '../chat/chat-entry';
import { type Outcome, parseTovikBotLabel } from '../chat/labels';
import { type TovikTurn, tovikAsksForScreenshot, tovikTurnToOptionList } from './turn';

/** After so many answers in a row that only say "working", the bot is given up. */
export const WORKING_LIMIT = 20;
const DEFAULT_WAIT_MS = 1500;

type BotPhase = 'bot' | 'finished' | 'handoff';

export interface BotState {
  phase: BotPhase;
  /** Its latest answer. */
  turn?: TovikTurn;
  label?: string;
  category?: string;
  subCategory?: string;
  workingCount: number;
  /** Set while the backend waits for the rider or works. */
  openConversationId?: string;
  isTyping: boolean;
  /** Files that the rider has sent to the bot. They go into the report. */
  screenshotIds: readonly string[];
  /** It stopped without a result, and can be started again. */
  hasStopped: boolean;
}

export const freshBot: BotState = {
  phase: 'bot',
  workingCount: 0,
  isTyping: false,
  screenshotIds: [],
  hasStopped: false,
};

export type BotEffect =
  | { do: 'askBotAgain'; conversationId: string; afterMs: number }
  | { do: 'endBot'; conversationId: string }
  | { do: 'tellBotFailure'; message?: string }
  /** The bot's result, which support gets as a report. */
  | { do: 'reportBot' };

interface AfterTurn {
  bot: BotState;
  entries: readonly IssueChatMessage[];
  options: readonly IssueOptionRes[];
  hasInput: boolean;
  takesFiles: boolean;
  effects: readonly BotEffect[];
}

const outcomeOf = ({ label }: BotState): Outcome | undefined => parseTovikBotLabel(label);

/** After a hand-off the rider describes the issue, unless it is settled or the rider has sent screenshots. */
const awaitsDescription = (bot: BotState) =>
  bot.phase === 'handoff' &&
  bot.screenshotIds.length === 0 &&
  outcomeOf(bot) !== 'CLOSED' &&
  outcomeOf(bot) !== 'FEEDBACK_TICKET';

/** Takes an answer of the bot. */
export function botTurn(before: BotState, turn: TovikTurn, at: string): AfterTurn {
  const { messages, options } = tovikTurnToOptionList(turn);
  const { conversationId, status, label, textAllowed } = turn;
  const takesFiles = tovikAsksForScreenshot(turn);
  const isNewLabel = !!label && (!before.label || !!parseTovikBotLabel(label));
  const bot: BotState = {
    ...before,
    turn,
    label: isNewLabel ? label : before.label,
    category: turn.category ?? before.category,
    subCategory: turn.subCategory ?? before.subCategory,
    workingCount: 0,
    openConversationId: conversationId,
    isTyping: false,
  };
  const after = {
    bot,
    entries: messages.map(message => entryOfMessage(message, at)),
    options: [],
    hasInput: false,
    takesFiles,
    effects: [],
  };

  if (status === 'awaiting_reply') return { ...after, options, hasInput: textAllowed || takesFiles };
  if (status === 'working' && before.workingCount < WORKING_LIMIT) {
    const afterMs = turn.retryAfterMs ?? DEFAULT_WAIT_MS;
    return {
      ...after,
      bot: { ...bot, workingCount: before.workingCount + 1, isTyping: true },
      effects: [{ do: 'askBotAgain', conversationId, afterMs }],
    };
  }

  const closed = { ...bot, openConversationId: undefined };
  const end = { do: 'endBot', conversationId } as const;
  if (status !== 'handed_off' && status !== 'finished') {
    const effects = [
      ...(status === 'working' ? [end] : []),
      ...(status === 'failed' ? [{ do: 'tellBotFailure', message: turn.error } as const] : []),
    ];
    return { ...after, takesFiles: false, bot: { ...closed, hasStopped: true }, effects };
  }
  const ended: BotState = { ...closed, phase: status === 'finished' ? 'finished' : 'handoff' };
  return awaitsDescription(ended)
    ? { ...after, bot: ended, hasInput: true, takesFiles: true, effects: [end] }
    : { ...after, bot: ended, takesFiles: false, effects: [end, { do: 'reportBot' }] };
}
