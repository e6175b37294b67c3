import { isUnanswered, isUnreadable, wasRefused } from '@/app/http/api-error';
import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { logger } from '@/app/log/logger';
import { selectAwaitedBookingId, selectConfirmedEstimateId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { tellOutcome, untilAnswered } from '@/payments/lost-answers/until-answered';
import { askFlowStatusBriefly, isNothingUnderWay } from '../flow-status/check-flow-status';
import { estimateApi } from './estimate-endpoints';

/**
 * What the drivers are asked for: an estimate where they make offers, otherwise the booking
 * that waits for one. The options that the rider has chosen don't tell, since a search that was
 * begun elsewhere may be for others.
 */
export function selectAsked(state: AppState) {
  const estimateId = selectConfirmedEstimateId(state);
  return { estimateId, bookingId: estimateId ? null : selectAwaitedBookingId(state) };
}

/**
 * A driver has accepted, and their booking is about to open. An open one that waits for
 * its next driver has no estimate.
 */
export const selectHasAcceptedDriver = (state: AppState) =>
  selectAwaitedBookingId(state) !== null && selectConfirmedEstimateId(state) !== null;

/** How a booking is cancelled that waits for a driver. */
export const searchedBooking = {
  additionalInfo: 'others',
  reallocate: false,
  reasonCode: '',
  reasonStage: 'OnSearch',
} as const;

/**
 * Tells the backend that no driver is wanted any more for an estimate. False when it may send one
 * all the same, because one was being assigned already. Fails when the call does, and while nobody
 * knows what they are asked for.
 */
export async function callOffDrivers(estimateId: string | null): Promise<boolean> {
  if (!estimateId) throw new Error('It isn’t known yet what drivers are asked for');
  const { estimateEstimateIdCancelPost: cancel } = estimateApi.endpoints;
  const { result } = await dispatch(cancel.initiate({ estimateId })).unwrap();
  return result === 'Success';
}

/**
 * What became of calling drivers off. "done": nobody is asked any more. "mayCome": one was being assigned
 * already. "refused": the backend goes on asking, or knows of no such request. "kept": it hasn't looked at it.
 */
type Stopped = 'done' | 'mayCome' | 'refused' | 'kept';

/**
 * Calls the drivers off. Where no answer comes, the backend is asked what became of
 * that. Fails while nobody can tell.
 */
export async function stopAsking(estimateId: string | null): Promise<Stopped> {
  const callOff = async () => ((await callOffDrivers(estimateId)) ? 'done' : 'mayCome');
  try {
    return await callOff();
  } catch (error) {
    logger.warn('The drivers were not called off:', error);
    if (isNothingUnderWay(await askFlowStatusBriefly())) {
      dispatch(wishTakenBack('postSelect2'));
      return 'done';
    }
    if (wasRefused(error)) return 'refused';
    return isUnanswered(error) && !isUnreadable(error) ? callOff() : 'kept';
  }
}

/**
 * The same at a press of the rider, who reads that it is being checked. "notKnown" after a while of silence:
 * then the search goes on, and the app finds out once there is a line.
 */
export async function stopAskingAtPress(
  estimateId: string | null,
  refusedKey: TextKey,
  isTakenBack?: () => boolean,
): Promise<Stopped | 'notKnown'> {
  try {
    const stopped = await untilAnswered(() => stopAsking(estimateId), isTakenBack);
    if (stopped === 'refused' || stopped === 'kept') tellFailure(refusedKey);
    return stopped;
  } catch (error) {
    tellOutcome(error, refusedKey);
    dispatch(sessionActions.setHasMissedNews(true));
    return 'notKnown';
  }
}
