import { AppState } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { LocationSharingContext } from '@/app/session/session-state';
import { dispatch, type AppState as State, store } from '@/app/store/store';
import { addUnderWay } from '@/auth/session/under-way';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { standInPosition } from '@/places/location/mock-position';
import { locationService } from '@/platform/location/location-service';
import { safetyTexts } from '../safety-texts';
import { sosCalls, untracked } from '../sos/sos-endpoints';
import { selectIsSosRunning, selectSos } from '../sos/sos-slice';
import { sharingStep } from './sharing-step';

export const selectSharingConfig = (state: State) =>
  selectAppConfig(state).sosConfig.liveLocationSharingConfig;

/** Also while the countdown runs: a phone that is put away raises the SOS, and can't start the service any more. */
function selectIsSosWaiting(state: State) {
  const { sosStage, unsent, withdrawn } = selectSos(state);
  return sosStage === 'Activating' || !!unsent || !!withdrawn;
}

async function startService() {
  const state = store.getState();
  try {
    await locationService.startLocationService({
      intervalMs: selectSharingConfig(state).locationSharingUpdateIntervalMs,
      title: selectAppReadableName(state),
      body: getTranslationString(safetyTexts.SharingYourLiveLocation),
    });
  } catch (error) {
    logger.warn('Failed to restart service:', error);
    // An SOS keeps its sharing, and the next round tries again. So does one behind another app, where Android starts no
    // service and the rider would not see why the sharing has ended.
    const context = selectLocationSharingContext(store.getState());
    const isPlain = !!context && !context.sosOrigin && !selectIsSosWaiting(store.getState());
    if (!isPlain || standInPosition() || AppState.currentState !== 'active') return;
    void endAtBackend(context);
    dispatch(sessionActions.clearLocationSharingSession());
    showToast(safetyTexts.SosLocationIsOff, { tone: 'danger', durationMs: 8000 });
  }
}

/** The backend hears of a plain sharing's end, so that those who follow do too. */
function endAtBackend(context: LocationSharingContext | null) {
  const plain = context?.sosOrigin ? context.earlier : context;
  if (!plain || selectSos(store.getState()).unsent?.sharingId === plain.sosId) return undefined;
  const body = { isRideEnded: false, isEndLiveTracking: true };
  return dispatch(sosCalls.sosMarkRideAsSafeSosIdPost.initiate({ sosId: plain.sosId, body }, untracked));
}

async function takeStep(): Promise<void> {
  const isServiceRunning = !!(await quietly('[LocationSharing] Failed to check service status:', () =>
    locationService.isLocationServiceRunning(),
  ));
  const state = store.getState();
  const context = selectLocationSharingContext(state);
  const step = sharingStep(
    { context, isSosWaiting: selectIsSosWaiting(state), isServiceRunning },
    Date.now(),
  );
  if (step === 'renew' && context) {
    const duration = selectSharingConfig(state).sosTriggerDurationInSeconds;
    dispatch(sessionActions.setLocationSharingContext({ ...context, timestamp: Date.now(), duration }));
  }
  if (step === 'start' || (step === 'renew' && !isServiceRunning)) await startService();
  if (step === 'stop') {
    void endAtBackend(context);
    dispatch(sessionActions.clearLocationSharingSession());
    await quietly('Failed to stop location service:', () => locationService.stopLocationService());
  }
}

let steps = Promise.resolve();

/**
 * Brings the location service in line with the sharing: timer, watchdog, return to the front, start-up and the task
 * all call this. Steps run in turn, so a stop can't overtake a start.
 */
export function keepSharing(): Promise<void> {
  steps = steps.then(() => quietly('The sharing could not be kept:', takeStep));
  return steps;
}

/** Ends the sharing. */
export function stopLocationSharing() {
  void endAtBackend(selectLocationSharingContext(store.getState()));
  dispatch(sessionActions.clearLocationSharingSession());
  return keepSharing();
}

/** Followers must not wait for a rider who has logged out. An SOS stays open for the safety team. */
async function endBeforeLogout() {
  const context = selectLocationSharingContext(store.getState());
  if (!context || context.sosOrigin) return;
  const outcome = await endAtBackend(context);
  if (!outcome?.error) dispatch(sessionActions.clearLocationSharingSession());
}

/** A rider who walks on must not believe that they are still followed. */
export async function endSharingWithRide() {
  if (!selectLocationSharingContext(store.getState())) return;
  await stopLocationSharing();
  showToast(safetyTexts.SharingEndedWithRide, { durationMs: 8000 });
}

addUnderWay(state => selectIsSosRunning(state) && safetyTexts.SosIsActive);
addUnderWay(
  state => !!selectLocationSharingContext(state) && safetyTexts.SharingYourLiveLocation,
  endBeforeLogout,
);
