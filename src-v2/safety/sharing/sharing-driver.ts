import { AppState } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { wasRefused } from '@/app/http/api-error';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { watchRider } from '@/app/rider/watch-rider';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { LocationSharingContext } from '@/app/session/session-state';
import { onAction } from '@/app/store/device-writes';
import { dispatch, purge, type AppState as State, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { addUnderWay } from '@/auth/session/under-way';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { getTranslationString } from '@/i18n/translate';
import { standInPosition } from '@/places/location/mock-position';
import { locationService } from '@/platform/location/location-service';
import { safetyTexts } from '../safety-texts';
import { hearServerTime } from '../sos/hear-server-time';
import { selectToClose } from '../sos/reports-slice';
import { sosCalls, untracked } from '../sos/sos-endpoints';
import { selectIsSafeUnheard, selectIsSosRunning, selectSos, sosActions } from '../sos/sos-slice';
import { endOf, type SharingFacts, sharingStep } from './sharing-step';

const TOLD_FOR_MS = 30_000;
const SILENT_AFTER_MS = 30_000;

export const selectSharingConfig = (state: State) =>
  selectAppConfig(state).sosConfig.liveLocationSharingConfig;

/**
 * Whether an SOS needs the location service. It does during the countdown, too: a phone that is put away then
 * raises the SOS at once, but can't start the service.
 */
function selectIsSosWaiting(state: State) {
  const { sosStage, unsent } = selectSos(state);
  const isLeftOpen = selectToClose(state).some(({ sosId, wasSent }) => sosId || wasSent);
  return sosStage === 'Activating' || !!unsent || isLeftOpen;
}

/** When the service has started or told a position. */
let lastSign = Date.now();
export const noteServiceSign = () => {
  lastSign = Date.now();
};

/**
 * On a phone whose location was off when the service started, it counts as running but never
 * asks for a position, even once location is on. Starting it again helps, which Android allows
 * only while the rider sees the app.
 */
async function findService(): Promise<SharingFacts['service']> {
  if (!(await locationService.isLocationServiceRunning())) return 'off';
  const canRestart = locationService.outlivesApp && AppState.currentState === 'active';
  return canRestart && Math.abs(Date.now() - lastSign) >= SILENT_AFTER_MS ? 'silent' : 'on';
}

async function startService() {
  const state = store.getState();
  noteServiceSign();
  try {
    await locationService.startLocationService({
      intervalMs: selectSharingConfig(state).locationSharingUpdateIntervalMs,
      title: selectAppReadableName(state),
      body: getTranslationString(safetyTexts.SharingYourLiveLocation),
    });
  } catch (error) {
    logger.warn('Failed to restart service:', error);
    // Only a plain sharing ends here, and only while the rider sees the app: behind another app, Android
    // starts no service. All others wait for the next try.
    const context = selectLocationSharingContext(store.getState());
    const isPlain = !!context && !context.sosOrigin && !selectIsSosWaiting(store.getState());
    if (!isPlain || standInPosition() || AppState.currentState !== 'active') return;
    void endUntilHeard(context);
    dispatch(sessionActions.clearLocationSharingSession());
    showToast(safetyTexts.SosLocationIsOff, { tone: 'danger', durationMs: 8000 });
  }
}

/** Tells the backend that a plain sharing has ended, so that its followers learn of it. */
export function endAtBackend(context: LocationSharingContext | null) {
  const plain = context?.sosOrigin ? context.earlier : context;
  if (!plain || selectSos(store.getState()).unsent?.sharingId === plain.sosId) return undefined;
  const body = { isRideEnded: false, isEndLiveTracking: true };
  return dispatch(sosCalls.sosMarkRideAsSafeSosIdPost.initiate({ sosId: plain.sosId, body }, untracked));
}

export interface EndedSharing {
  until: number;
  /** The keys of the contacts who saw it. */
  followers: readonly string[];
}

/** The rider must not walk on and believe that somebody still follows. */
export const tellSharingEnd = (message: DefinedTextKey, goOn?: () => void) =>
  tellUntilSeen({
    about: 'sharing',
    message,
    options: {
      action: goOn ? { textKey: safetyTexts.GoOnSharing, onPress: goOn } : { textKey: 'GotIt', onPress() {} },
      isTrue: state => !selectLocationSharingContext(state),
    },
    isUntilRead: true,
    // The sharing may have ended with an SOS, of which the rider reads first.
    canWait: true,
  });

async function takeStep(): Promise<void> {
  const service = (await quietly('[LocationSharing] Failed to check service status:', findService)) ?? 'off';
  const stepNow = () => {
    const state = store.getState();
    const context = selectLocationSharingContext(state);
    const isSosWaiting = selectIsSosWaiting(state);
    return { state, context, step: sharingStep({ context, isSosWaiting, service }, serverNow()) };
  };
  const first = stepNow();
  // Its time is over, or the phone's date was put right a moment ago.
  if (first.step === 'stop' && first.context) await hearServerTime();
  const { state, context, step } = stepNow();
  if (step === 'renew' && context) {
    const duration = selectSharingConfig(state).sosTriggerDurationInSeconds;
    dispatch(
      sessionActions.setLocationSharingContext({
        ...context,
        timestamp: serverNow(),
        duration,
        isRenewed: true,
      }),
    );
  }
  if (step === 'start' || (step === 'renew' && service !== 'on')) await startService();
  if (step === 'stop') {
    void endAtBackend(context);
    dispatch(sessionActions.clearLocationSharingSession());
    if (context) tellSharingEnd(safetyTexts.SosLocationNotShared);
    await quietly('Failed to stop location service:', () => locationService.stopLocationService());
  }
}

let steps = Promise.resolve();

/**
 * Brings the location service in line with the sharing: timer, watchdog, return to the front, start-up and
 * the task all call this. Steps run in turn, so a stop can't overtake a start.
 */
export function keepSharing(): Promise<void> {
  steps = steps.then(() => quietly('The sharing could not be kept:', takeStep));
  return steps;
}

/** Called when the phone's location has been turned on: the service may have started without it. */
export function restartSharing() {
  lastSign = Number.NEGATIVE_INFINITY;
  return keepSharing();
}

let endingId: string | undefined;

/** Until the backend has heard of it, the followers go on seeing where the rider was when they stopped. */
async function endUntilHeard(sharing: LocationSharingContext) {
  endingId = sharing.sosId;
  dispatch(sosActions.setStoppedSharing(sharing));
  await tellUntilHeard(sharing);
  if (endingId !== sharing.sosId) return;
  endingId = undefined;
  dispatch(sosActions.setStoppedSharing(undefined));
}

/** Goes on telling it when the app was closed before there was a connection. */
export function goOnEnding() {
  const { stoppedSharing } = selectSos(store.getState());
  if (stoppedSharing && !endingId) void endUntilHeard(stoppedSharing);
}

async function tellUntilHeard(sharing: LocationSharingContext) {
  const isSameRider = watchRider();
  const isOver = () => {
    const state = store.getState();
    const idsInUse = [selectLocationSharingContext(state)?.sosId, selectSos(state).sosId];
    return serverNow() > endOf(sharing) || idsInUse.includes(sharing.sosId) || !isSameRider();
  };
  const tell = async () => {
    const outcome = await endAtBackend(sharing);
    return !outcome?.error || wasRefused(outcome.error);
  };
  await untilHeard(tell, () => !isOver());
}

/** Ends the sharing. */
export function stopLocationSharing() {
  const context = selectLocationSharingContext(store.getState());
  const plain = context?.sosOrigin ? context.earlier : context;
  if (plain) void endUntilHeard(plain);
  dispatch(sessionActions.clearLocationSharingSession());
  return keepSharing();
}

/** Ends a plain sharing before a logout, for its followers' sake. An SOS stays open for the safety team. */
async function endBeforeLogout() {
  const context = selectLocationSharingContext(store.getState());
  if (!context || context.sosOrigin) return;
  const outcome = await endAtBackend(context);
  if (!outcome?.error) dispatch(sessionActions.clearLocationSharingSession());
}

/**
 * Ends a plain sharing with its ride. Whoever meant to share it for longer, as one whose
 * driver has cancelled, can go on.
 */
export async function endSharingWithRide(goOn: (sharing: EndedSharing) => void) {
  const state = store.getState();
  const context = selectLocationSharingContext(state);
  if (!context) return;
  const sharing = { until: endOf(context), followers: state.session.noRideLocationSharedContacts };
  await stopLocationSharing();
  const isGoingOn = sharing.until > serverNow();
  tellSharingEnd(safetyTexts.SharingEndedWithRide, isGoingOn ? () => goOn(sharing) : undefined);
}

// Whoever has to sign in anew mustn't walk on and believe that somebody still follows.
onAction(purge, () => {
  if (!selectLocationSharingContext(store.getState())) return;
  // The logout itself takes any toast off the screen.
  queueMicrotask(() =>
    showToast(safetyTexts.SosLocationNotShared, { tone: 'danger', durationMs: TOLD_FOR_MS }),
  );
});

addUnderWay(
  state =>
    selectIsSosRunning(state) &&
    (selectIsSafeUnheard(state) ? safetyTexts.SosInDoubt : safetyTexts.SosIsActive),
);
addUnderWay(
  state => !!selectLocationSharingContext(state) && safetyTexts.SharingYourLiveLocation,
  endBeforeLogout,
);
