/*
 * Works out the state of a support chat one event at a time: `step` takes the state, an event and
 * its time, and returns the next state with the effects that its caller has to carry out. State is
 * never changed in place, and parts that stay the same keep their identity where possible. Entries
 * are matched by id, so an answer that comes twice is shown once. Three sources feed them: steps
 * through the support content, the bot's turns and, once there is an issue, its info and the
 * agent's chat. A report made here must be told before the issue's info comes, since that decides
 * which chats are hidden.
 */
import type { ChatMessageItem } from '@/api/entities/support/agent-chat';
import type {
  IssueOptionListRes,
  IssueOptionRes,
  MandatoryUploads,
  Message,
} from '@/api/entities/support/issue-options';
import type { IssueInfoRes, IssueStatus } from '@/api/entities/support/issues';
import { type BotEffect, type BotState, botTurn, freshBot } from '../bot/bot-step';
import { type TovikTurn, tovikUserMessageId } from '../bot/turn';
import {
  addByTime,
  entriesOfInfo,
  entryOfAgentChat,
  entryOfMessage,
  entryOfOption,
  type IssueChatMessage,
  mergeEntries,
} from './chat-entry';
import {
  type AutomaticLabel,
  automaticReports,
  type Prompt,
  parseTovikBotLabel,
  promptOf,
  type TicketLabel,
} from './labels';

export interface Conversation {
  entries: readonly IssueChatMessage[];
  options: readonly IssueOptionRes[];
  mandatoryUploads: readonly MandatoryUploads[];
  /** The files that the report needs, by the option that the rider chose last. */
  neededFiles: readonly MandatoryUploads[];
  /** The rider may write, and attach files. */
  hasInput: boolean;
  takesFiles: boolean;
  /** What the rider's description will become. */
  ticketLabel?: TicketLabel;
  /** The option chosen last. */
  optionId?: string;
  /**
   * Once it is set, chosen options no longer count as answers to the bot, and input stays open
   * after a step without a ticket label.
   */
  issueId?: string;
  categoryId?: string;
  status?: IssueStatus;
  prompt?: Prompt;
  /** The message that raised the prompt. Answered ones don't raise it again. */
  promptChatId?: string;
  /**
   * Ids of messages, not kinds of prompt: a later message may raise the same kind again.
   */
  answeredPrompts: readonly string[];
  /** The rider reported the issue here, so what was said before stands here already. */
  wasReportedHere: boolean;
  /**
   * Undefined until the first info after a report made here. From then on the list stays as it is,
   * so chats with new ids are shown.
   */
  hiddenChatIds?: readonly string[];
  /** The report was feedback, which nobody answers. */
  isOver: boolean;
  bot: BotState;
}

export const freshConversation = (issueId?: string): Conversation => ({
  entries: [],
  options: [],
  mandatoryUploads: [],
  neededFiles: [],
  hasInput: false,
  takesFiles: false,
  issueId,
  answeredPrompts: [],
  wasReportedHere: false,
  isOver: false,
  bot: freshBot,
});

export type ConversationEvent =
  /** A step through the support content. */
  | { type: 'stepped'; answer: IssueOptionListRes }
  | { type: 'infoCame'; info: IssueInfoRes; readsTranscripts: boolean; notice?: string }
  | { type: 'agentWrote'; items: readonly ChatMessageItem[] }
  | { type: 'botAnswered'; turn: TovikTurn }
  | { type: 'botRestarted' }
  | { type: 'chosen'; option: IssueOptionRes }
  /** The rider wrote or attached something that no agent chat holds. */
  | { type: 'said'; entry: IssueChatMessage; screenshotIds?: readonly string[] }
  | { type: 'reported'; issueId: string; isFeedback: boolean; reply?: Message }
  | { type: 'openIssueFound'; issueId: string }
  | { type: 'statusChanged'; status: IssueStatus; messages: readonly Message[] }
  | { type: 'directReportOffered'; greeting: string }
  | { type: 'promptAnswered' };

export type ConversationEffect =
  | BotEffect
  | { do: 'reportStep'; label: AutomaticLabel; entries: readonly IssueChatMessage[] }
  | { do: 'markRead'; upTo: string };

/**
 * The next state, and the effects in the order in which they were raised.
 */
type Step = readonly [Conversation, readonly ConversationEffect[]];

const onlyState = (conversation: Conversation): Step => [conversation, []];

/**
 * Appends only entries whose id isn't there yet, and returns the same array if there are none. It
 * compares with the old entries, not the coming ones among themselves.
 */
const addNew = (entries: readonly IssueChatMessage[], coming: readonly IssueChatMessage[]) => {
  const fresh = coming.filter(({ id }) => !entries.some(entry => entry.id === id));
  return fresh.length > 0 ? [...entries, ...fresh] : entries;
};

/** Adds what the backend says, each message once. */
const updateBotMessage = (entries: readonly IssueChatMessage[], messages: readonly Message[], at: string) =>
  addNew(
    entries,
    messages.map(message => entryOfMessage(message, at)),
  );

/** Earlier upload rules stay where the last option has none. */
const optionsOf = (options: readonly IssueOptionRes[], before: Conversation) => ({
  options,
  mandatoryUploads: options.at(-1)?.mandatoryUploads ?? before.mandatoryUploads,
});

/**
 * Takes the messages and options of a step. Without an issue, the rider can write only if a
 * message carries a ticket label: "CREATE_TICKET" opens the input, "END_FLOW" alone closes it. A
 * prompt that stands already stays if the last message raises none.
 */
function takeStep(before: Conversation, { messages, options }: IssueOptionListRes, at: string): Step {
  const entries = updateBotMessage(before.entries, messages, at);
  const outcomes = messages.map(({ label }) => parseTovikBotLabel(label));
  // The order decides: where both labels came, feedback wins.
  const ticketLabel = (['FEEDBACK_TICKET', 'CREATE_TICKET'] as const).find(label => outcomes.includes(label));
  const prompt = promptOf(messages.at(-1)?.label);
  const next: Conversation = {
    ...before,
    ...optionsOf(options, before),
    entries,
    ticketLabel,
    hasInput: !!ticketLabel || !!before.issueId,
    takesFiles: !!ticketLabel || !!before.issueId,
    ...(prompt && { prompt, promptChatId: messages.at(-1)?.id }),
  };
  // Compares the raw label, unlike the ticket labels above. Going through the keys reports each
  // label once, even if several messages carry it.
  const automatic = (Object.keys(automaticReports) as AutomaticLabel[]).filter(label =>
    messages.some(message => message.label === label),
  );
  // The effect carries the entries with this step's messages already in them.
  return [next, automatic.map(label => ({ do: 'reportStep', label, entries }) as const)];
}

const EXISTING_ISSUE_NOTICE = 'tovik:existing-open-issue';

/**
 * Without a text or a first chat there is no notice. Its fixed id keeps it single when the info
 * comes again.
 */
function noticeBefore(first: IssueChatMessage | undefined, text: string | undefined): IssueChatMessage[] {
  if (!text || !first) return [];
  // One second earlier than the first chat, so that sorting by time puts it on top: 14:10:00 gives
  // 14:09:59.
  const timestamp = new Date(Date.parse(first.timestamp) - 1000).toISOString();
  return [{ id: EXISTING_ISSUE_NOTICE, type: 'IssueMessage', text, timestamp, isTimed: true }];
}

/** Only a resolved issue can be rated or reopened. */
function promptOfInfo({ chats, status }: IssueInfoRes, answered: readonly string[]) {
  const last = chats.at(-1);
  const prompt = promptOf(last?.label);
  // A "reopen" prompt on an open issue isn't due, while "stillHaveIssue" is due whatever the
  // status.
  const isDue = prompt === 'stillHaveIssue' || status === 'RESOLVED';
  // Both fields are always returned, so that spreading the result also clears a prompt that is no
  // longer due.
  return last && prompt && isDue && !answered.includes(last.id)
    ? { prompt, promptChatId: last.id }
    : { prompt: undefined, promptChatId: undefined };
}

/**
 * Merges the issue as the backend knows it into the chat. Entries known by id keep their place and
 * take the new content; others are added by time, behind those written here.
 */
function takeInfo(before: Conversation, event: ConversationEvent & { type: 'infoCame' }): Conversation {
  const { info, readsTranscripts, notice } = event;
  // After a report made here, all chats of the first info repeat what is on the screen, so their
  // ids are hidden. For an issue opened from elsewhere nothing is hidden.
  const hiddenChatIds =
    before.hiddenChatIds ?? (before.wasReportedHere ? info.chats.map(({ id }) => id) : undefined);
  const chats = entriesOfInfo(info, hiddenChatIds ?? [], readsTranscripts);
  return {
    ...before,
    hiddenChatIds,
    entries: mergeEntries(before.entries, [...noticeBefore(chats[0], notice), ...chats]),
    status: info.status,
    categoryId: info.categoryId,
    ...promptOfInfo(info, before.answeredPrompts),
    ...optionsOf(info.options, before),
    hasInput: true,
    takesFiles: true,
  };
}

function takeAgentChat(before: Conversation, items: readonly ChatMessageItem[]): Step {
  // `addByTime` returns the same array for an id that it knows, which lets the comparison below
  // tell whether anything was new.
  const entries = items.map(entryOfAgentChat).reduce(addByTime, before.entries);
  // The last operator item in the order of the list. It is marked as read even if its entry was
  // there before.
  const read = items.findLast(({ senderType }) => senderType === 'SENDER_OPERATOR');
  return [
    entries === before.entries ? before : { ...before, entries },
    read ? [{ do: 'markRead', upTo: read.createdAt }] : [],
  ];
}

/** Adds a chosen option as the rider's entry. While the bot leads, the entry's id names the bot's turn. */
function choose(before: Conversation, option: IssueOptionRes, at: string): Conversation {
  const { turn, phase } = before.bot;
  // All three are needed: the bot leads, it has taken a turn, and no issue exists yet.
  const isForBot = phase === 'bot' && turn && !before.issueId;
  const entry = entryOfOption(option, at);
  // Outside the bot's lead, the time makes the id unique, as in "other@2026-12-26T14:10:00.000Z",
  // so an option chosen again later gets its own entry.
  const id = isForBot ? tovikUserMessageId(turn.turnId, option.issueOptionId) : `${entry.id}@${at}`;
  const goesBack = turn?.options.some(({ id, kind }) => id === option.issueOptionId && kind === 'back');
  // Options are emptied so that none can be chosen again before the next answer. Going back in the
  // bot's talk also drops the screenshots gathered for it. The needed files are replaced even if
  // the new option asks for none.
  return {
    ...before,
    bot: isForBot && goesBack ? { ...before.bot, screenshotIds: [] } : before.bot,
    entries: [...before.entries, { ...entry, id, ...(!isForBot && { optionId: option.issueOptionId }) }],
    options: [],
    neededFiles: option.mandatoryUploads ?? [],
    optionId: option.issueOptionId,
  };
}

/** What the chat with support shows after an event, and what has to be done about it. */
export function step(before: Conversation, event: ConversationEvent, at: string): Step {
  switch (event.type) {
    case 'stepped':
      return takeStep(before, event.answer, at);
    case 'infoCame':
      return onlyState(takeInfo(before, event));
    case 'agentWrote':
      return takeAgentChat(before, event.items);
    case 'botAnswered': {
      const { entries, ...changes } = botTurn(before.bot, event.turn, at);
      // Effects are split off so that they don't end up in the state. The remaining changes
      // overwrite the fields of the same name.
      const { effects, ...shown } = changes;
      return [{ ...before, ...shown, entries: addNew(before.entries, entries) }, effects];
    }
    case 'botRestarted':
      return onlyState(freshConversation());
    case 'chosen':
      return onlyState(choose(before, event.option, at));
    // An undefined list of screenshots keeps the bot's own; an empty one replaces it.
    case 'said':
      return onlyState({
        ...before,
        entries: addNew(before.entries, [event.entry]),
        options: [],
        bot: event.screenshotIds ? { ...before.bot, screenshotIds: event.screenshotIds } : before.bot,
      });
    case 'reported': {
      const { issueId, isFeedback, reply } = event;
      // Feedback ends the chat at once: no input, no files and the status "CLOSED". Any other
      // report keeps the input open, now for the issue.
      return onlyState({
        ...before,
        issueId,
        entries: updateBotMessage(before.entries, reply ? [reply] : [], at),
        options: [],
        ticketLabel: undefined,
        hasInput: !isFeedback,
        takesFiles: !isFeedback,
        wasReportedHere: true,
        isOver: isFeedback,
        ...(isFeedback && { status: 'CLOSED' as const }),
      });
    }
    case 'openIssueFound':
      // Starts anew, dropping what was said so far. As nothing was reported here, the issue's next
      // info is shown in full.
      return onlyState(freshConversation(event.issueId));
    case 'statusChanged':
      // The acknowledged state has to be spread first, or its old status, options and entries
      // would overwrite the new ones.
      return onlyState({
        ...acknowledgeCurrentPrompt(before),
        status: event.status,
        options: [],
        entries: updateBotMessage(before.entries, event.messages, at),
      });
    case 'directReportOffered': {
      // The fixed id keeps a second offer from greeting twice.
      const greeting = { id: 'greeting', type: 'IssueMessage', text: event.greeting, timestamp: at } as const;
      return onlyState({
        ...before,
        entries: addNew(before.entries, [greeting]),
        hasInput: true,
        takesFiles: true,
        ticketLabel: 'CREATE_TICKET',
      });
    }
    case 'promptAnswered':
      return onlyState(acknowledgeCurrentPrompt(before));
  }
}

/**
 * Remembers the id of the message behind the prompt, so that the next info, which may end with the
 * same message, doesn't raise it again. Without such an id the list stays as it is.
 */
const acknowledgeCurrentPrompt = (before: Conversation): Conversation => ({
  ...before,
  prompt: undefined,
  promptChatId: undefined,
  answeredPrompts: before.promptChatId
    ? [...before.answeredPrompts, before.promptChatId]
    : before.answeredPrompts,
});
