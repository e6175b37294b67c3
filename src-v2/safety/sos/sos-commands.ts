import { nanoid } from '@reduxjs/toolkit';
import { AppState as AppStatus } from 'react-native';
import type { Sos } from '@/api/entities/rider/sos';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { wasRefused } from '@/app/http/api-error';
import { isLostAlone } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { dialableNumberOf } from '../contacts/shares-now';
import { safetyTexts } from '../safety-texts';
import { stopLocationSharing } from '../sharing/sharing-driver';
import { dial, selectPoliceNumber, selectSafetyLine } from './dial';
import {
  INCIDENT_MS,
  reportActions,
  selectIsNewReport,
  selectReport,
  selectReports,
  selectToClose,
} from './reports-slice';
import { fetchSosDetails, type SosDetails } from './sos-details';
import { adoptSos, driveSos, requestSos, wasRaisedHere } from './sos-engine';
import { warmUpPosition } from './sos-position';
import { rideOfFoundSos, sosRideOf } from './sos-ride';
import { openSosScreen } from './sos-screen';
import {
  type SosFlow,
  type SosRide,
  selectHasDialerOpened,
  selectIsHelpComing,
  selectIsSosRunning,
  selectSos,
  selectSosStage,
  selectSosTriggerSource,
  sosActions,
} from './sos-slice';

const STALE_SHARING_MS = 4 * 60 * 60_000;
const SERVICE_HEAD_START_MS = 250;

export const withSource = () => ({ trigger_source: selectSosTriggerSource(store.getState()) });

/** Resets an old incident. It would keep the safety team from being told. */
export function forgetOldIncident() {
  const last = selectReports(store.getState()).at(-1);
  if (last && !last.isOver && serverNow() - last.madeAt > INCIDENT_MS) dispatch(sosActions.resetSosState());
}

/** Tells the safety team of a call or a recording, unless they know already. It returns at once. */
export function reportToTeam(flow: SosFlow, rideId: string | undefined) {
  forgetOldIncident();
  const state = store.getState();
  if (selectIsHelpComing(state)) return;
  if (!selectReport(state, rideId)) {
    dispatch(reportActions.reportMade({ id: nanoid(), madeAt: serverNow(), flow, rideId, isUnsent: true }));
    warmUpPosition();
  }
  // An SOS that didn't get through is sent again at once: the rider may wait for it with a recording.
  void driveSos();
}

/** The default contact, if the rider has chosen that an SOS calls them. */
export function selectContactToCall(state: AppState) {
  const { autoCallDefaultContact, defaultContact } = selectSos(state);
  return autoCallDefaultContact && defaultContact && dialableNumberOf(defaultContact)
    ? defaultContact
    : undefined;
}

/** The phone couldn't place the SOS's call while it was locked, and it is one to the police. */
export const selectIsPoliceDue = (state: AppState) =>
  !!selectSos(state).isCallDue && !selectContactToCall(state);

function dialPolice(rideId: string | undefined, number = selectPoliceNumber(store.getState())) {
  dial(number);
  dispatch(sosActions.setIsPoliceAwaited(false));
  takeBackNews('police');
  reportToTeam('Police', rideId);
}

/** Makes the call that belongs to the SOS: to the chosen contact, else to the police. */
export function placeSosCall() {
  const state = store.getState();
  dispatch(sosActions.setHasDialerOpened(true));
  dispatch(sosActions.setIsCallDue(false));
  const contact = selectContactToCall(state);
  if (contact) dial(dialableNumberOf(contact), { placesCall: true });
  else dialPolice(selectSos(state).rideId);
}

/**
 * Whom an SOS calls by itself. Without a chosen contact the new design calls the police, unless contacts
 * follow the rider already or the rider has called the police a short while ago.
 */
export function selectSosCallee(state: AppState): string | undefined {
  const contact = selectContactToCall(state);
  if (contact) return contact.name || dialableNumberOf(contact);
  const { foreignIds, policeCalledAt = 0 } = selectSos(state);
  const sharing = selectLocationSharingContext(state);
  // Who has a mere link may not be looking, and a contact without the app has no more than that.
  const isFollowed =
    !!sharing &&
    !foreignIds.includes(sharing.sosId) &&
    selectEmergencyContacts(state).some(
      ({ contactPersonId }) =>
        contactPersonId && state.session.noRideLocationSharedContacts.includes(contactPersonId),
    );
  const callsPolice =
    selectAppConfig(state).sosConfig.enableNewSafetyUI &&
    !isFollowed &&
    serverNow() - policeCalledAt > INCIDENT_MS;
  return callsPolice ? selectPoliceNumber(state) : undefined;
}

/** Calls once for each SOS. */
function callByItself() {
  const state = store.getState();
  if (selectSosStage(state) === 'DeActivated' || selectHasDialerOpened(state)) return;
  // Android drops a call that an app makes behind the lock screen.
  if (AppStatus.currentState === 'background') dispatch(sosActions.setIsCallDue(true));
  else placeSosCall();
}

/** Raises the SOS when the countdown has run out. */
export async function raiseSos() {
  const state = store.getState();
  // The SOS itself shares the position, so this is asked before.
  const callsSomebody = !!selectSosCallee(state);
  const serviceStarted = requestSos(selectSos(state));
  openSosScreen();
  // Android starts the location service only while the app is in front, so the dialer has to wait for that.
  await Promise.race([serviceStarted, wait(SERVICE_HEAD_START_MS)]);
  if (callsSomebody) callByItself();
}

export function showCallingPolice() {
  logEvent('VR_USER_CALL_POLICE_ACTIVATED', withSource());
  // Else what it says of an earlier call comes back after "Cancel".
  takeBackNews('police');
  dispatch(sosActions.setsosStage('CallingPolice'));
}

/** Back to the SOS, or to the tools where none is running. */
export function leaveCallingPolice() {
  if (selectSosStage(store.getState()) === 'CallingPolice') dispatch(sosActions.setsosStage('DeActivated'));
}

export function callPolice(ride: SosRide, number?: string) {
  dialPolice(ride.rideId, number);
  dispatch(sosActions.setPoliceCalledAt(serverNow()));
  leaveCallingPolice();
}

/** Whoever has asked for the police counts on them. */
export const tellPoliceNotCalled = (ride: SosRide, isUntilRead = true) =>
  tellUntilSeen({
    about: 'police',
    message: safetyTexts.PoliceNotCalled,
    options: {
      tone: 'danger',
      args: [selectPoliceNumber(store.getState())],
      action: { textKey: safetyTexts.CallPolice, onPress: () => callPolice(ride) },
    },
    isUntilRead,
  });

/** Only who cancels or goes back knows that nobody is called: anything else may have come over the countdown. */
export function coverCallingPolice(ride: SosRide) {
  if (selectSosStage(store.getState()) === 'CallingPolice') tellPoliceNotCalled(ride, false);
  leaveCallingPolice();
}

/** The police weren't dialled although the rider has asked for them: they can call when they are back. */
export function offerPoliceCall(ride: SosRide) {
  const state = store.getState();
  // An SOS offers that call first, unless the call that it offers is one to a contact.
  if (selectIsHelpComing(state) && !selectContactToCall(state)) {
    dispatch(sosActions.setIsCallDue(true));
    dispatch(sosActions.setIsPoliceAwaited(true));
  } else tellPoliceNotCalled(ride);
  leaveCallingPolice();
}

/**
 * For a phone that is put away before the police are dialled: it can't call then,
 * and mustn't do so hours later.
 */
export function alertTeamInstead(ride: SosRide) {
  reportToTeam('Police', ride.rideId);
  offerPoliceCall(ride);
}

export function callSafetyTeam(ride: SosRide) {
  dial(selectSafetyLine(store.getState()));
  logEvent('VR_USER_CALL_SAFETY_TEAM', withSource());
  reportToTeam('CustomerCare', ride.rideId);
}

/** Keeps a report that only the backend knew, as after a new sign-in. The next tool sends no second one. */
function noteReport(found: Sos) {
  const { id, createdAt, rideId } = found;
  // Of one whose answer was lost, `sendReport` finds the id. Known under it already, it would be sent again.
  if (selectIsNewReport(store.getState(), found)) return;
  const madeAt = Date.parse(createdAt) || serverNow();
  dispatch(reportActions.reportMade({ id, sosId: id, madeAt, flow: 'SafetyFlow', rideId }));
}

/**
 * Looks whether the open SOS that a booking tells of is a mere report, as after a new sign-in. An alarm is
 * left alone: it may belong to the rider's other phone.
 */
export async function noteReportsOf(rideId: string) {
  const found = await quietly('The SOS details did not load:', () => fetchSosDetails(rideId));
  if (found && !found.alarm) found.open.forEach(noteReport);
}

async function takeOver({ alarm, open, sharing }: SosDetails) {
  const state = store.getState();
  if (selectIsSosRunning(state) || selectToClose(state).length > 0) return;
  if (!alarm) open.forEach(noteReport);
  if (alarm) {
    dispatch(sosActions.setSosRide(rideOfFoundSos(store.getState(), alarm.rideId)));
    dispatch(sosActions.setRaisedAt(Date.parse(alarm.createdAt)));
    adoptSos({ sosId: alarm.id, kaptureTicketId: alarm.ticketId }, wasRaisedHere(alarm.id));
  } else if (sharing && serverNow() - Date.parse(sharing.updatedAt) > STALE_SHARING_MS) {
    const isStillShared = selectLocationSharingContext(store.getState())?.sosId === sharing.id;
    if (isStillShared) await stopLocationSharing();
  }
}

/** For a safety screen that opens: takes over an SOS that only the backend knows. */
export async function loadSosDetails(ride: SosRide) {
  warmUpPosition();
  forgetOldIncident();
  const reports = selectReports(store.getState());
  const found = await quietly('The SOS details did not load:', () => fetchSosDetails(ride.rideId));
  if (!found) return;
  // An answer from before the rider's latest call for help knows nothing of it.
  const isAnswerToAll = reports === selectReports(store.getState());
  if (found.open.length === 0 && !found.sharing && isAnswerToAll)
    dispatch(reportActions.reportsClosed(undefined));
  await takeOver(found);
}

/**
 * After signing in: an SOS that has outlived the last session, on this phone or another, shows and goes on.
 * The backend is asked until it has answered once.
 */
export async function findOpenSos() {
  const isSameRider = watchRider();
  const isWanted = () => isSameRider() && !selectSos(store.getState()).wasLookedFor;
  const ask = () =>
    fetchSosDetails(sosRideOf(store.getState()).rideId).catch(error => {
      logger.warn('[SOS] An open one could not be looked for:', error);
      if (isLostAlone(error)) throw error;
      return wasRefused(error) ? 'refused' : undefined;
    });
  const found = isWanted() ? await untilHeard(ask, isWanted) : undefined;
  if (!found || !isWanted()) return;
  dispatch(sosActions.setWasLookedFor(true));
  if (found === 'refused') return;
  await takeOver(found);
  if (found.alarm && selectIsSosRunning(store.getState())) openSosScreen();
}
