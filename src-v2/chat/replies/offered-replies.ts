import { type ChatKind, chatKinds } from '../chat-kinds';
import type { ReadableChatMessage } from '../store/readable-messages';
import { firstReplies, followUps } from './reply-lists';
import { getSuggestionText, type SuggestionId } from './reply-texts';

export interface ChatSuggestion {
  id: string;
  suggestion: string;
}

/**
 * The quick replies to offer. They go by what the other side said last, so the
 * rider's own words don't change them.
 */
export function offeredReplies(
  kind: ChatKind,
  messages: readonly Pick<ReadableChatMessage, 'isOwn' | 'suggestionId'>[],
  locale: string,
  isDriverAtPickup = false,
): ChatSuggestion[] {
  const inWords = (ids: SuggestionId[], tag: string) =>
    ids.map(id => ({ id, suggestion: getSuggestionText(id, tag) ?? '' }));
  const isDriver = kind === 'driver';
  const asked = messages.findLast(({ isOwn }) => !isOwn)?.suggestionId;
  const answers = asked && followUps[isDriver ? 'driver' : 'rider'][asked];
  if (answers) return inWords(answers, locale);
  const row = chatKinds[kind];
  const list = isDriver && isDriverAtPickup ? 'customerInitialAP' : row.firstReplies;
  return inWords(firstReplies[list], row.repliesLocale ?? locale);
}

/** Puts a reply first, also when it is among the others. */
export const withPriorityQuickMessage = (replies: readonly ChatSuggestion[], priority?: ChatSuggestion) =>
  priority ? [priority, ...replies.filter(({ id }) => id !== priority.id)] : replies;
