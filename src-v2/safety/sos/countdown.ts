import { AppState } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { stopAudio } from '@/app/audio/audio';
import { dispatch, store } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { showToast } from '@/design/toast/show-toast';
import { locationService } from '@/platform/location/location-service';
import { safetyTexts } from '../safety-texts';
import { keepSharing } from '../sharing/sharing-driver';
import { countSeconds, FORGOTTEN_AFTER_MS } from './count-seconds';
import { giveWayToNewSos } from './mark-safe';
import { stopSiren } from './siren';
import { forgetOldIncident, offerPoliceCall, raiseSos, selectSosCallee, withSource } from './sos-commands';
import { driveSos } from './sos-engine';
import { warmUpPosition } from './sos-position';
import { rideOfSos, sosRideOf } from './sos-ride';
import { openSosScreen } from './sos-screen';
import {
  COUNTDOWN_SECONDS,
  type SosRide,
  selectHasDialerOpened,
  selectIsSosRunning,
  selectSos,
  selectSosStage,
  sosActions,
} from './sos-slice';

// The countdown belongs to no screen: it runs out wherever the rider is.

let stopCounting: (() => void) | undefined;

const isCounting = () => selectSosStage(store.getState()) === 'Activating';

/**
 * So long the countdown waits for the screen with the button that cancels it, which takes longest right after
 * a start. Then it begins without the screen: the SOS matters more.
 */
const MOST_SECONDS_UNSEEN = { afterPress: 3, afterRestart: 15 };
let isScreenSeen = false;

/** Whether the rider sees the screen on which the countdown can be stopped. */
export const noteSosScreenSeen = (isSeen: boolean) => {
  isScreenSeen = isSeen;
};

/**
 * Right after a start, or while a driver is looked for, the app may hear of the ride, or of where the
 * phone is, only after the press.
 */
function takeUpRide() {
  const state = store.getState();
  const { bookingId, rideId, passenger, isOnScreen, isSubjectChosen } = selectSos(state);
  if (isSubjectChosen) return;
  const ride = rideId ? rideOfSos(state, bookingId) : sosRideOf(state, bookingId);
  const isForOther = ride.passenger === 'other';
  // As long as nobody can tell, it stays the rider's: one about "unknown" can become somebody else's later.
  const isSameSubject = isForOther === (passenger === 'other');
  if (!ride.rideId || (rideId && (ride.rideId !== rideId || isSameSubject))) return;
  // Somebody else sits in that ride, and the rider needs help where they are.
  const isElsewhere = !!rideId && isForOther && !isOnScreen;
  dispatch(sosActions.setSosRide(isElsewhere ? sosRideOf(state) : { ...ride, isOnScreen }));
}

/** The rider may be safe long since, so only they send the SOS now, and place its call. */
function askFirst() {
  stopCounting?.();
  if (!isCounting()) return;
  // One that the browser's other tab has raised meanwhile goes on.
  dispatch(sosActions.sosRequested({ triggerApiList: ['KAPTURE'], isInDoubt: true }));
  const state = store.getState();
  if (!selectHasDialerOpened(state) && selectSosCallee(state)) dispatch(sosActions.setIsCallDue(true));
}

/** As in a late start, the question shows wherever the rider is. */
function wakeLate() {
  askFirst();
  resumeSos();
  warmUpPosition();
}

function runCountdown(mostSecondsUnseen: number) {
  const count = (secondsLeft: number) => {
    if (!isCounting() || secondsLeft === 0) stopCounting?.();
    if (!isCounting()) return;
    takeUpRide();
    dispatch(sosActions.setSecondsLeft(secondsLeft));
    hapticEffect('impactHeavy');
    if (secondsLeft === 0) void raiseSos();
  };
  stopCounting?.();
  let secondsLeft = COUNTDOWN_SECONDS;
  let secondsUnseen = 0;
  const stopSeconds = countSeconds(() => {
    // Once it runs it never waits again, whatever becomes of the screen.
    const hasBegun = secondsLeft < COUNTDOWN_SECONDS;
    if (hasBegun || isScreenSeen || secondsUnseen === mostSecondsUnseen) count(--secondsLeft);
    else secondsUnseen++;
  }, wakeLate);
  // Android stops timers behind a locked screen: a phone that is put away raises the
  // SOS at once rather than never.
  const listener = AppState.addEventListener('change', state => {
    if (state === 'background' && locationService.outlivesApp) count(0);
  });
  stopCounting = () => {
    stopSeconds();
    listener.remove();
  };
  warmUpPosition();
  void keepSharing();
  count(secondsLeft);
}

/** Starts the countdown and shows it. With an SOS under way it only shows that one. */
export function activateSos(source: string, ride: SosRide) {
  const { unsent, saidSafeAt } = selectSos(store.getState());
  // One of yesterday that waits for the rider's word gives way, as does one after which
  // they have said that they are safe.
  if (unsent?.isInDoubt || saidSafeAt) giveWayToNewSos();
  if (!isCounting() && !selectIsSosRunning(store.getState())) {
    forgetOldIncident();
    dispatch(sosActions.setSosRide(ride));
    dispatch(sosActions.setSosTriggerSource(source));
    dispatch(sosActions.setsosStage('Activating'));
    runCountdown(MOST_SECONDS_UNSEEN.afterPress);
  }
  // Who presses again while it counts means it still.
  if (isCounting()) dispatch(sosActions.setCountdownBeganAt(Date.now()));
  openSosScreen();
}

export function cancelSos() {
  if (!isCounting()) return;
  stopCounting?.();
  logEvent('VR_USER_SOS_CANCELLED', withSource());
  dispatch(sosActions.activateSafetyTool(undefined));
  stopSiren();
  void stopAudio();
  dispatch(sosActions.setSosTriggerSource('unknown'));
  dispatch(sosActions.setsosStage('DeActivated'));
  showToast(safetyTexts.SosCancelled);
  // An earlier one that gave way to it is closed now.
  void driveSos();
  void keepSharing();
}

/**
 * A countdown that was cut off goes on in a start within minutes, as after a crash. Later the rider is asked
 * first. One that an earlier release has saved without its time counts as new, as does one from before the
 * phone's clock was put back.
 */
function askIfForgotten() {
  const now = Date.now();
  const beganAt = Math.min(selectSos(store.getState()).countdownBeganAt ?? now, now);
  dispatch(sosActions.setCountdownBeganAt(beganAt));
  if (now - beganAt >= FORGOTTEN_AFTER_MS) askFirst();
}

// Ahead of `resumeSos`: on a slow phone, the rider may have pressed SOS anew by then.
if (isCounting()) askIfForgotten();

// The app was ended in the countdown to the police. Only the rider places that call now.
if (selectSosStage(store.getState()) === 'CallingPolice') offerPoliceCall(sosRideOf(store.getState()));

/**
 * After a restart: a countdown to an SOS starts again, and a running SOS shows. Nobody is dialled a second time.
 * On a slow phone, the rider may have asked for the police already.
 */
export function resumeSos() {
  if (selectSosStage(store.getState()) === 'CallingPolice') return;
  if (isCounting()) runCountdown(MOST_SECONDS_UNSEEN.afterRestart);
  else dispatch(sosActions.setsosStage('DeActivated'));
  if (selectSosStage(store.getState()) !== 'DeActivated') openSosScreen();
}
