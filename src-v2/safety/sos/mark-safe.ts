import { nanoid } from '@reduxjs/toolkit';
import { logEvent } from '@/app/analytics/log-event';
import { deadline } from '@/app/async/deadline';
import { stopAudio } from '@/app/audio/audio';
import { isUnreadable } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { showToast } from '@/design/toast/show-toast';
import { takeBackNews } from '@/design/toast/tell-until-seen';
import { orFind } from '@/payments/lost-answers/until-answered';
import { safetyTexts } from '../safety-texts';
import { keepSharing, selectSharingConfig } from '../sharing/sharing-driver';
import { reportActions, selectHasNewReport, selectOpenReports } from './reports-slice';
import { stopSiren } from './siren';
import { sosCalls, untracked } from './sos-endpoints';
import { selectIsSafeUnheard, selectSos, sosActions } from './sos-slice';
import { planUnheardNotice, takeBackUnheardNotice } from './unheard-notice';

const TIME_LIMIT_MS = 15_000;
/** By then, “I am safe” mostly has its answer. */
const USUAL_ANSWER_MS = 3000;

/** Closes an SOS at the backend. Returns false if it was closed already, and throws if that fails. */
export async function resolveAtBackend(
  sosId: string,
  body: { isRideEnded: boolean; isEndLiveTracking: boolean },
) {
  try {
    const call = dispatch(sosCalls.sosMarkRideAsSafeSosIdPost.initiate({ sosId, body }, untracked));
    await deadline(TIME_LIMIT_MS, () => call.unwrap());
    return true;
  } catch (error) {
    if (/already_resolved/i.test(JSON.stringify(error))) return false;
    throw isUnreadable(error) ? { status: 'TIMEOUT_ERROR' } : error;
  }
}

/**
 * Ends the SOS on this phone. Its location sharing goes on as a plain one for `extensionSeconds`. Without
 * these it ends, and a sharing from before the SOS is restored.
 */
export function endSos(extensionSeconds = 0) {
  const sharing = selectLocationSharingContext(store.getState());
  if (sharing?.sosOrigin && extensionSeconds > 0) {
    const period = { timestamp: serverNow(), duration: extensionSeconds };
    dispatch(sessionActions.setLocationSharingContext({ ...sharing, ...period, sosOrigin: null }));
  } else if (sharing?.sosOrigin && sharing.earlier) {
    dispatch(sessionActions.setLocationSharingContext(sharing.earlier));
  } else if (sharing?.sosOrigin) {
    dispatch(sessionActions.clearLocationSharingSession());
  }
  stopSiren();
  void stopAudio();
  const { sosId, bookingId, saidSafeAt } = selectSos(store.getState());
  if (saidSafeAt === undefined) dispatch(reportActions.incidentOver());
  dispatch(sosActions.sosEnded());
  void takeBackUnheardNotice();
  void keepSharing();
  // The booking told of the SOS, and once its ride is over nobody asks about it any more.
  if (sosId && bookingId)
    void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, untracked));
}

/** The rider is safe. Ends the SOS on this phone, and has all that they ever raised closed at the backend. */
export function endAllAlarms(extensionSeconds = 0) {
  const { rideId, unsent, inWorkSince, saidSafeAt = serverNow() } = selectSos(store.getState());
  endSos(extensionSeconds);
  const unknown = { flow: 'SafetyFlow', wasAlarm: true, wasSent: unsent?.wasSent, inWorkSince } as const;
  dispatch(reportActions.riderIsSafe({ id: nanoid(), madeAt: saidSafeAt, rideId, ...unknown }));
}

/**
 * The rider needs help anew: an SOS after which they have said that they are safe ends, though
 * the backend may not know it yet.
 */
export function giveWayToNewSos() {
  const { sosId, rideId, passenger, saidSafeAt = serverNow() } = selectSos(store.getState());
  const open = {
    id: nanoid(),
    madeAt: saidSafeAt,
    flow: 'SafetyFlow',
    wasAlarm: true,
    isFollowed: passenger !== 'other',
    sosId,
    rideId,
  } as const;
  if (sosId) dispatch(reportActions.reportMade(open));
  endAllAlarms();
}

/** Outside a ride the contacts may follow the rider for a while longer. Returns for how many seconds. */
async function markNonRideSosSafe(sosId: string, isTakenBack: () => boolean) {
  const state = store.getState();
  const sharing = selectLocationSharingContext(state);
  const isExtended = !!sharing?.sosOrigin && !sharing.earlier;
  const extension = isExtended ? selectSharingConfig(state).extendedSharingDurationInSeconds : 0;
  let tries = 0;
  const resolve = () => {
    tries += 1;
    return resolveAtBackend(sosId, { isRideEnded: false, isEndLiveTracking: extension === 0 });
  };
  const wasOpen = await orFind(resolve, resolve, isTakenBack);
  // The first try may have closed it.
  return wasOpen || tries > 1 ? extension : 0;
}

/**
 * Marks the rider safe, and closes all that their calls for help have opened. A failure is told and leaves
 * the SOS running. An unsent SOS is taken back.
 */
export async function markSosSafe() {
  const state = store.getState();
  const { sosId, unsent, triggerSource, isMarkingSafe } = selectSos(state);
  const reports = selectOpenReports(state);
  const rideId = sosId || unsent ? selectSos(state).rideId : reports.at(-1)?.rideId;
  const isRideEnded = selectSos(state).isRideEnded || !!selectIsRideEndedWithId(state, rideId);
  if (isMarkingSafe) return;
  if (!sosId && !unsent && reports.length === 0) return logger.warn('SOS ID is undefined');
  logEvent('VR_USER_SOS_MARKED_SAFE', {
    trigger_source: triggerSource,
    current_time: new Date().toUTCString(),
  });
  // Who says so again reads meanwhile what they have read before.
  dispatch(sosActions.setIsSafeAwaited(!selectIsSafeUnheard(state)));
  const timer = setTimeout(() => dispatch(sosActions.setIsSafeAwaited(false)), USUAL_ANSWER_MS);
  dispatch(sosActions.setIsMarkingSafe(true));
  dispatch(sosActions.setSaidSafeAt(serverNow()));
  takeBackNews('police');
  /** Until the backend has answered, they may need help again. */
  const isTakenBack = () => selectSos(store.getState()).sosId !== sosId;
  if (sosId) planUnheardNotice();
  const resolve = () => resolveAtBackend(sosId ?? '', { isRideEnded, isEndLiveTracking: true });
  try {
    if (sosId && rideId) await orFind(resolve, resolve, isTakenBack);
    const extension = sosId && !rideId ? await markNonRideSosSafe(sosId, isTakenBack) : 0;
    if (isTakenBack()) return;
    endAllAlarms(extension);
    const { sosStage } = selectSos(store.getState());
    const needsHelpSince = sosStage === 'CallingPolice' || selectHasNewReport(store.getState());
    if (!needsHelpSince) showToast(safetyTexts.YouAreMarkedSafe, { tone: 'success' });
  } catch (error) {
    logger.warn('Failed to mark safe:', error);
    if (isTakenBack()) return;
    dispatch(sosActions.setIsMarkingSafe(false));
    dispatch(sosActions.setIsSafeAwaited(false));
    showToast(safetyTexts.MarkSafeFailed, { tone: 'danger', durationMs: 5000 });
  } finally {
    clearTimeout(timer);
  }
}
