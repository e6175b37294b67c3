import type { JourneyFeedBackForm, RateMultiModelTravelModes } from '@/api/entities/transit/journey-feedback';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { clearAllMapSnapshots } from '@/maps/map-snapshots';
import { flowStatusApi } from '@/ride/lifecycle/flow-status/flow-status-endpoints';
import { triggerIfEligible } from '@/support/app-review/app-review';
import { journeyActions } from '../journey/journey-slice';
import { journeyFeedbackApi } from './feedback-endpoints';
import { feedbackTexts } from './feedback-texts';

const STARS_OF_A_HAPPY_RIDER = 4;
const untracked = { track: false };

/** Whether the backend took the form. The rider is told when it didn't. */
async function post(journeyId: string, body: JourneyFeedBackForm) {
  const { initiate } = journeyFeedbackApi.endpoints.multimodalJourneyIdJourneyFeedbackPost;
  const { error } = await dispatch(initiate({ journeyId, body }, untracked));
  if (!error) return true;
  logger.warn('Feedback submission error:', error);
  tellFailure(feedbackTexts.JourneyFeedbackNotSent);
  return false;
}

export const forgetJourney = (id: string) => void dispatch(journeyActions.clearJourneyData({ id }));

/**
 * Rates a whole journey, which the device then needs no longer. False when that fails: the device then keeps
 * the form, unless a refusal `endsAll`.
 */
export async function submitJourneyFeedback(
  journeyId: string,
  form: JourneyFeedBackForm,
  { endsAll = false } = {},
) {
  const isTaken = await post(journeyId, form);
  if (!isTaken && endsAll) return false;
  if ((form.rating ?? 0) >= STARS_OF_A_HAPPY_RIDER) triggerIfEligible();
  dispatch(journeyActions.setJourneyFeedBack({ id: journeyId, payload: form }));
  if (!isTaken) return false;
  clearAllMapSnapshots();
  forgetJourney(journeyId);
  return true;
}

export async function addSubAutoFeedback(journeyId: string, subAutoFeedBack: RateMultiModelTravelModes) {
  if (!(await post(journeyId, { rateTravelMode: [subAutoFeedBack] }))) return false;
  dispatch(journeyActions.setSubAutoJourneyFeedBack({ id: journeyId, payload: subAutoFeedBack }));
  clearAllMapSnapshots();
  return true;
}

/** Tells the backend not to ask for a rating again, and gives whether it has heard. */
export async function reportRatingSkipped() {
  const { initiate } = flowStatusApi.endpoints.frontendNotifyEventPost;
  const { error } = await dispatch(initiate({ event: 'RATE_DRIVER_SKIPPED' }, untracked));
  if (error) logger.warn('[JourneyFeedback] The skip was not reported:', error);
  return !error;
}
