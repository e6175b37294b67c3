import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import type { BotState } from '../bot/bot-step';
import { buildTovikTranscript } from '../bot/transcript';
import type { IssueReportReq } from '../issues/issue-report';
import type { IssueChatMessage } from './chat-entry';
import type { Conversation } from './conversation';
import { type AutomaticLabel, automaticReports, parseTovikBotLabel } from './labels';

const DEFAULT_DESCRIPTION = 'Issue report';

export interface ReportContext {
  category?: Pick<IssueCategoryRes, 'issueCategoryId' | 'category'>;
  rideId?: string;
  ticketId?: string;
}

const chatsOf = (entries: readonly IssueChatMessage[]) =>
  entries.map(({ id, optionId, timestamp, type }) => ({
    chatId: optionId ?? id,
    timestamp,
    chatType: type,
  }));

/** What support is told when the rider has reached a certain step. */
export const stepReport = (
  { optionId }: Conversation,
  { category, rideId, ticketId }: ReportContext,
  label: AutomaticLabel,
  entries: readonly IssueChatMessage[],
): IssueReportReq => ({
  botLabel: label,
  categoryId: category?.issueCategoryId,
  chats: chatsOf(entries),
  createTicket: automaticReports[label],
  description: '',
  mediaFiles: [],
  optionId,
  rideId,
  // Without it, support couldn't tell which ticket it is about.
  ticketBookingId: ticketId,
});

/** The rider's own description, at the end of the steps through a topic or without any. */
export function describedReport(
  { entries, optionId, ticketLabel = 'CREATE_TICKET' }: Conversation,
  { category, rideId, ticketId }: ReportContext,
  note: string,
  mediaFiles: readonly string[],
): IssueReportReq {
  const isFeedback = ticketLabel === 'FEEDBACK_TICKET';
  return {
    botLabel: ticketLabel,
    categoryId: category?.issueCategoryId,
    categoryName: category?.category.trim() || 'Support Issue',
    chats: optionId ? chatsOf(entries) : undefined,
    createTicket: !isFeedback,
    isFeedback,
    description: note.trim() || DEFAULT_DESCRIPTION,
    mediaFiles,
    optionId,
    rideId,
    ticketBookingId: ticketId,
  };
}

/** The bot names the topic; otherwise the rider's first choice does. */
const tovikCategoryName = ({ category }: BotState, entries: readonly IssueChatMessage[]) =>
  category ?? entries.find(({ type }) => type === 'IssueOption')?.text ?? 'Other';

/** What came out of a conversation with the bot. One that broke off has settled nothing. */
export function botReport(
  { bot, entries }: Conversation,
  { rideId, ticketId }: ReportContext,
  categories: readonly IssueCategoryRes[],
  note: string,
  mediaFiles: readonly string[],
): IssueReportReq {
  const isFinished = bot.phase === 'finished';
  const label = bot.phase === 'bot' ? undefined : parseTovikBotLabel(bot.label);
  const isFeedback = isFinished || label === 'FEEDBACK_TICKET' || label === 'CLOSED';
  const categoryName = tovikCategoryName(bot, entries);
  const match = categories.find(
    ({ categoryType, category }) =>
      categoryType === 'Category' && category.trim().toLowerCase() === categoryName.toLowerCase(),
  );
  return {
    botLabel: label ?? (isFinished ? 'CLOSED' : 'CREATE_TICKET'),
    categoryId: match?.issueCategoryId,
    categoryName,
    subCategoryName: bot.subCategory,
    createTicket: !isFeedback,
    isFeedback,
    description: buildTovikTranscript(entries, note) || DEFAULT_DESCRIPTION,
    mediaFiles,
    rideId,
    ticketBookingId: ticketId,
  };
}
