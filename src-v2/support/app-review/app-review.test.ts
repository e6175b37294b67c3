/*
 * Checks when the app may ask for a review. Each row fills the storage, calls `triggerIfEligible`
 * and compares the session's flag with what is expected.
 */
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getStringItem, setNumberItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { triggerIfEligible } from './app-review';

/**
 * The extra second puts the date safely past the full day. For 14 days the elapsed time rounds
 * down to 14, which is no longer below the limit of 14, so the rider is asked.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 60 * 60 * 1000 - 1000).toISOString();

// The columns are the name, what is stored, whether tickets are waived and whether the question
// appears.
test.each<
  [string, Partial<Record<'done' | 'asked' | 'badDay', string>> & { tickets?: number }, boolean, boolean]
>([
  ['a new rider after a good ride', {}, true, true],
  ['a new rider without a ticket', {}, false, false],
  ['the first ticket', { tickets: 1 }, false, true],
  ['asked 13 days ago', { asked: daysAgo(13) }, true, false],
  ['asked 14 days ago', { asked: daysAgo(14) }, true, true],
  ['a bad day 2 days ago', { badDay: daysAgo(2) }, true, false],
  ['a bad day 3 days ago', { badDay: daysAgo(3) }, true, true],
  ['dates that can’t be read', { asked: 'soon', badDay: 'once' }, true, true],
  ['reviewed long ago', { done: daysAgo(500) }, true, false],
])('%s', (_, { done, asked, badDay, tickets = 0 }, waivesTickets, isAsked) => {
  const dates = {
    REVIEW_ALREADY_DONE_DATE: done,
    LAST_REVIEW_PROMPT_DATE: asked,
    LAST_NEGATIVE_EXPERIENCE_DATE: badDay,
  } as const;
  // Rows share one storage, so dates of the row before are deleted first.
  for (const key of Object.keys(dates) as (keyof typeof dates)[]) {
    deleteItem(key);
    const date = dates[key];
    if (date) setStringItem(key, date);
  }
  setNumberItem('SUCCESSFUL_TICKET_COUNT', tickets);
  dispatch(sessionActions.setShowReviewModal(false));

  triggerIfEligible(waivesTickets);
  expect(store.getState().session.showReviewModal).toBe(isAsked);
  // A question that was held back must not restart the waiting time.
  if (!isAsked) expect(getStringItem('LAST_REVIEW_PROMPT_DATE')).toBe(asked);
});
