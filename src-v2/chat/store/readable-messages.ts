/*
 * Turns a session's stored records into the list that the chat shows. The selector merges unsent
 * and delivered messages by id, replaces the id of a quick reply by its text, and sorts by
 * timestamp. `useReadableMessages` feeds it the current reply locale, so a change of language
 * yields new texts from the same records.
 */
import { createSelector } from '@reduxjs/toolkit';
import { use } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { convertLanguageToFCMSuggestionType } from '@/i18n/languages';
import { CurrentLanguage } from '@/i18n/translate';
import { getSuggestionText } from '../replies/reply-texts';
import type { ChatMessageRecord } from './chat-message';
import { selectChatSessionWithId } from './chat-slice';

export interface ReadableChatMessage extends ChatMessageRecord {
  id: string;
  /** Set when it was a quick reply; `message` then holds the reply's text. */
  suggestionId?: string;
  /**
   * Compares sender tags, so it depends on the session's `currentUser` being the tag that this
   * device writes.
   */
  isOwn: boolean;
  /**
   * Turns false as soon as the server's copy is there, since that copy wins over the unsent one
   * with the same id.
   */
  isUnsent: boolean;
}

/** The conversation as it is shown, oldest first. */
export const selectReadableMessages = createSelector(
  [
    (state: AppState, id: Id) => selectChatSessionWithId(state, id).messages,
    (state: AppState, id: Id) => selectChatSessionWithId(state, id).unsent,
    (state: AppState, id: Id) => selectChatSessionWithId(state, id).currentUser,
    (_state: AppState, _id: Id, locale: string) => locale,
  ],
  (messages, unsent, currentUser, locale): ReadableChatMessage[] =>
    Object.entries({ ...unsent, ...messages })
      .map(([id, record]) => {
        // Any message may be a reply's id, so each is looked up; without a match the text stays as
        // it was written.
        const reply = getSuggestionText(record.message, locale);
        return {
          ...record,
          ...(reply && { message: reply, suggestionId: record.message }),
          id,
          isOwn: record.sentBy === currentUser,
          isUnsent: !(id in messages),
        };
      })
      .sort((a, b) => a.timestamp - b.timestamp),
);

/** The locale tag of quick replies, which follows the app's language. */
export function useReplyLocale() {
  'use no memo';
  // The value itself isn't used. Reading the context makes the component render again when the
  // language changes, which the call below can't do.
  use(CurrentLanguage);
  return convertLanguageToFCMSuggestionType();
}

export function useReadableMessages(sessionId: Id) {
  const locale = useReplyLocale();
  return useAppSelector(state => selectReadableMessages(state, sessionId, locale));
}
