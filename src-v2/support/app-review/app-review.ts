import { sessionActions } from '@/app/session/session-slice';
import { getNumberItem, getStringItem, setNumberItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { storeReview } from '@/platform/store-review/store-review';

const DAY_MS = 24 * 60 * 60 * 1000;

/** False for a date that can't be read, so that it doesn't keep the question away. */
const isWithinDays = (days: number, date: string | undefined, now: number) =>
  !!date && Math.floor((now - Date.parse(date)) / DAY_MS) < days;

/** Shows the app's own question for a review, unless it comes too often or soon after a bad experience. */
export function triggerIfEligible(waivesTickets = false) {
  const { reviewPromptConfig } = selectNewFeatureFlags(store.getState());
  const {
    minDaysBetweenPrompts = 14,
    minDaysAfterNegativeExperience = 3,
    minTicketCount = 1,
  } = reviewPromptConfig ?? {};
  const now = Date.now();
  if (getStringItem('REVIEW_ALREADY_DONE_DATE')) return;
  if (isWithinDays(minDaysBetweenPrompts, getStringItem('LAST_REVIEW_PROMPT_DATE'), now)) return;
  if (isWithinDays(minDaysAfterNegativeExperience, getStringItem('LAST_NEGATIVE_EXPERIENCE_DATE'), now))
    return;
  if (!waivesTickets && (getNumberItem('SUCCESSFUL_TICKET_COUNT') ?? 0) < minTicketCount) return;
  setStringItem('LAST_REVIEW_PROMPT_DATE', new Date(now).toISOString());
  dispatch(sessionActions.setShowReviewModal(true));
}

export async function triggerAppReviewNativePopup(): Promise<void> {
  await storeReview?.requestReview().catch(() => undefined);
}

export const closeModal = () => void dispatch(sessionActions.setShowReviewModal(false));

/** From now on the rider is never asked again. */
export const markReviewAsDone = () => setStringItem('REVIEW_ALREADY_DONE_DATE', new Date().toISOString());

export const recordNegativeExperience = () =>
  setStringItem('LAST_NEGATIVE_EXPERIENCE_DATE', new Date().toISOString());

export const incrementSuccessfulTicketCount = () =>
  setNumberItem('SUCCESSFUL_TICKET_COUNT', (getNumberItem('SUCCESSFUL_TICKET_COUNT') ?? 0) + 1);
