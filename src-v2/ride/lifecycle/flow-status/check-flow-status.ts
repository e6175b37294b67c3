import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus, GetPersonFlowStatusRes } from '@/api/entities/rides/flow-status';
import { bootJourney } from '@/app/analytics/telemetry/boot/boot-journey';
import { BootOutcome } from '@/app/analytics/telemetry/boot/boot-marks';
import { deadline } from '@/app/async/deadline';
import { answerOf } from '@/app/http/answer-of';
import { launchFlowStatus } from '@/app/launch/launch-flow-status';
import { hideSplash } from '@/app/launch/splash';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { isUpcomingBooking } from '@/booking/booking-kind';
import { selectNewFeatureFlags } from '@/config/selectors';
import { hasAnythingChanged, hasUntoldCancellation, questionOf } from '../news/question';
import { flowStatusApi } from './flow-status-endpoints';
import { resumeFlowStatus } from './resume-flow-status';

/** Asks the backend what the rider is in the middle of. */
export const askFlowStatus = questionOf(
  () => {
    const wishes = { isPolling: false, checkForActiveBooking: true };
    return answerOf(dispatch(flowStatusApi.endpoints.flowStatus.initiate(wishes, { forceRefetch: true })));
  },
  ({ currentStatus }) => currentStatus,
);

/** The longest that the rider has to wait for the answer, since the screen can't be left meanwhile. */
const LONGEST_LOOK_MS = 12_000;

/** For finding out what became of a call without an answer: asks twice if need be, and not for long. */
export const askFlowStatusBriefly = () =>
  deadline(LONGEST_LOOK_MS, () => askFlowStatus().catch(askFlowStatus));

/**
 * Rides that were booked ahead, of which the driver of one may be on the way by now.
 * Another ride can be had meanwhile.
 */
const isBookedBefore = (booking: BookingAPIEntity) =>
  isUpcomingBooking(booking) ||
  (booking.isScheduled && selectActiveBookingIds(store.getState()).includes(booking.id));

/** Whether the rider neither has a ride for now, nor waits for one. */
export const isNothingUnderWay = (flow: FlowStatus) =>
  flow.status === 'IDLE' ||
  flow.status === 'FEEDBACK_PENDING' ||
  // A ride would come before it.
  flow.status === 'ACTIVE_JOURNEYS' ||
  (flow.status === 'ACTIVE_BOOKINGS' && !!flow.list?.every(isBookedBefore));

/** The answer that was asked for while the app started. It is used once, and only while it holds. */
async function takeLaunchAnswer(): Promise<GetPersonFlowStatusRes | undefined> {
  await launchFlowStatus.pending;
  const { data } = launchFlowStatus;
  launchFlowStatus.resetData();
  if (!data || hasAnythingChanged() || hasUntoldCancellation()) return undefined;
  bootJourney.noteFlowStatusFromCache(data);
  return data;
}

/** Where the connection is not known yet, silence for a while means that it is bad. */
function noteSilence() {
  const state = store.getState();
  if (state.session.networkState !== 'none') return undefined;
  return setTimeout(() => {
    bootJourney.noteBootFallback(BootOutcome.OfflineFallback);
    dispatch(sessionActions.setNetworkState('slow'));
    hideSplash();
  }, selectNewFeatureFlags(state).slowNetworkToastThreshHold);
}

/**
 * Brings the rider back to what is under way. Fails when the backend can't be asked. `forceFetch` is for
 * later checks: they don't take the answer of the launch.
 */
export async function checkFlowStatus(forceFetch = false) {
  const silence = noteSilence();
  try {
    const launch = forceFetch ? undefined : await takeLaunchAnswer();
    await resumeFlowStatus(launch?.currentStatus ?? (await askFlowStatus()));
  } finally {
    clearTimeout(silence);
    hideSplash();
  }
}
