import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { dialableNumberOf } from '../contacts/shares-now';
import { stopLocationSharing } from '../sharing/sharing-driver';
import { dial, selectPoliceNumber, selectSafetyLine } from './dial';
import { fetchSosDetails } from './sos-details';
import { adoptSos, requestSos } from './sos-engine';
import { warmUpPosition } from './sos-position';
import { openSosScreen } from './sos-screen';
import {
  type SosRide,
  selectHasDialerOpened,
  selectSos,
  selectSosTriggerSource,
  sosActions,
} from './sos-slice';

const STALE_SHARING_MS = 4 * 60 * 60_000;
const SERVICE_HEAD_START_MS = 250;

export const withSource = () => ({ trigger_source: selectSosTriggerSource(store.getState()) });

/** One call for each SOS: the safety home dials the police, unless contacts are following already. */
function callByItself(wasSharing: boolean) {
  const state = store.getState();
  const { sosStage, autoCallDefaultContact, defaultContact } = selectSos(state);
  if (sosStage === 'DeActivated' || selectHasDialerOpened(state)) return;
  dispatch(sosActions.setHasDialerOpened(true));
  if (selectAppConfig(state).sosConfig.enableNewSafetyUI && !wasSharing) dial(selectPoliceNumber(state));
  else if (autoCallDefaultContact && defaultContact)
    dial(dialableNumberOf(defaultContact), { placesCall: true });
}

/** The countdown has run out. */
export async function raiseSos() {
  const state = store.getState();
  const { foreignIds } = selectSos(state);
  const sharing = selectLocationSharingContext(state);
  const serviceStarted = requestSos('SafetyFlow', selectSos(state), { sharesLocation: true });
  openSosScreen();
  // Android starts the location service only while the app is in front, which the dialer ends.
  await Promise.race([serviceStarted, wait(SERVICE_HEAD_START_MS)]);
  callByItself(!!sharing && !foreignIds.includes(sharing.sosId));
}

export function showCallingPolice() {
  logEvent('VR_USER_CALL_POLICE_ACTIVATED', withSource());
  dispatch(sosActions.setsosStage('CallingPolice'));
}

/** Back to the SOS, or to the tools where none is running. */
export const leaveCallingPolice = () => void dispatch(sosActions.setsosStage('DeActivated'));

export function callPolice(ride: SosRide, number = selectPoliceNumber(store.getState())) {
  dial(number);
  void requestSos('Police', ride);
  dispatch(sosActions.setHasDialerOpened(true));
  leaveCallingPolice();
}

export function callSafetyTeam(ride: SosRide) {
  dial(selectSafetyLine(store.getState()));
  logEvent('VR_USER_CALL_SAFETY_TEAM', withSource());
  void requestSos('CustomerCare', ride);
}

/** For a safety screen that opens: takes over an SOS that only the backend knows, as after a new sign-in. */
export async function loadSosDetails(ride: SosRide) {
  warmUpPosition();
  const found = await quietly('The SOS details did not load:', () => fetchSosDetails(ride.rideId));
  const { sosId, unsent, withdrawn } = selectSos(store.getState());
  if (!found || sosId || unsent || withdrawn) return;
  const { alarm, sharing } = found;
  if (alarm) {
    dispatch(sosActions.setSosRide({ ...ride, rideId: alarm.rideId }));
    adoptSos({ sosId: alarm.id, kaptureTicketId: alarm.ticketId }, true);
  } else if (sharing && Date.now() - Date.parse(sharing.updatedAt) > STALE_SHARING_MS) {
    const isStillShared = selectLocationSharingContext(store.getState())?.sosId === sharing.id;
    if (isStillShared) await stopLocationSharing();
  }
}
