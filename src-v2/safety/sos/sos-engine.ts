import { AppState } from 'react-native';
import type { Sos, SosRes } from '@/api/entities/rider/sos';
import { isFromBackend, isNetworkError, isUnauthorized, wasRefused } from '@/app/http/api-error';
import { isNews } from '@/app/http/heard';
import { DEFAULT_API_TIMEOUT_MS } from '@/app/http/timeouts';
import { logger } from '@/app/log/logger';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { getArrayItem, setArrayItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { isDriverHere, selectRideInside, selectRidesUnderWay } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { locationService } from '@/platform/location/location-service';
import { keepSharing } from '../sharing/sharing-driver';
import { shareUnderSos, tellContacts } from '../sharing/sos-sharing';
import { resolveAtBackend } from './mark-safe';
import { type Report, reportActions, selectIsNewReport, selectToClose } from './reports-slice';
import { sendReport } from './send-report';
import { askForPendingSos, fetchSosDetails } from './sos-details';
import { sosCalls, untracked } from './sos-endpoints';
import { getSafetyCreatePostBody, positionOfSos, warmUpPosition } from './sos-position';
import { rideOfSos } from './sos-ride';
import {
  type SosFlow,
  type SosRide,
  selectIsSosRunning,
  selectSafetyFlow,
  selectSos,
  sosActions,
  type UnsentSos,
} from './sos-slice';
import { type Attempt, isInWork, sosStep } from './step';

// The only creator of an alarm. All its callers share one attempt, which goes on
// until the backend has the SOS.

const TICK_MS = 250;
const MOST_REFUSED_POLLS = 3;
const MOST_KEPT_IDS = 10;

let attempt: Attempt = {};
let request: { abort(): void } | undefined;
/** Goes up when a request is sent or ends. If a look that began earlier finds no SOS, that proves nothing. */
let turn = 0;
let refusedPolls = 0;
/** The SOS that is being closed. A rider who needs help again gets a new one. */
let closingId: string | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

const sos = () => selectSos(store.getState());
/** While the rider needs help again, nobody hears that they are safe: it would be the last that they hear. */
const needsHelpAgain = () => sos().sosStage === 'Activating' || selectIsSosRunning(store.getState());
const nextToClose = (): Report | undefined =>
  needsHelpAgain() ? undefined : selectToClose(store.getState())[0];
const stepNow = () => sosStep({ ...sos(), isClosing: !!nextToClose() }, attempt, Date.now());

const raisedIds = () => getArrayItem('RAISED_SOS_IDS') ?? [];

/**
 * The backend has the SOS under this id. With one that was raised on another phone, this
 * phone's position doesn't go along.
 */
export function adoptSos({ sosId, kaptureTicketId }: SosRes, sharesLocation = true) {
  dispatch(sosActions.setSosId(sosId));
  if (kaptureTicketId) dispatch(sosActions.setKaptureTicketId(kaptureTicketId));
  if (!sharesLocation) return;
  if (!wasRaisedHere(sosId)) setArrayItem('RAISED_SOS_IDS', [sosId, ...raisedIds()].slice(0, MOST_KEPT_IDS));
  shareUnderSos();
}

/** Whether this phone was with the rider when they raised it. Another one may lie at home. */
export const wasRaisedHere = (sosId: string) => raisedIds().includes(sosId);

/**
 * Whoever still waits for their driver, or has left them, is at home or in the street. Their
 * contacts hear of it as outside a ride.
 */
function isWithDriver(bookingId: string | undefined) {
  const state = store.getState();
  const booking = selectBookingDetailsWithId(state, bookingId);
  // Of a ride that the rider has called off, the app keeps what it was told before. Without a connection or
  // in a pocket, it may not have heard that one is over.
  return (
    !!booking &&
    selectActiveBookingIds(state).includes(booking.id) &&
    isNews(`booking ${booking.id}`) &&
    isDriverHere(booking)
  );
}

function startRequest({ triggerApiList, sharingId }: UnsentSos) {
  if (sharingId) {
    const call = dispatch(sosCalls.sosUpdateStateSosIdPost.initiate({ sosId: sharingId }, untracked));
    return { abort: call.abort, answer: call.unwrap().then((): SosRes => ({ sosId: sharingId })) };
  }
  const { rideId, bookingId } = sos();
  const body = getSafetyCreatePostBody(rideId, 'SafetyFlow', triggerApiList);
  body.customerLocation = positionOfSos();
  body.notifyAllContacts = !rideId || !isWithDriver(bookingId);
  const call = dispatch(sosCalls.sosCreatePost.initiate({ body }, untracked));
  return { abort: call.abort, answer: call.unwrap() };
}

const triggersFor = (rideId: string | undefined): UnsentSos['triggerApiList'] => [
  selectSafetyFlow(store.getState(), rideId) === 'POLICE' ? 'POLICE' : 'KAPTURE',
];

/** `isBackendUp` says that it has just answered a look. */
async function send(unsent: UnsentSos, isBackendUp = false) {
  if (unsent.isInDoubt) {
    if (isBackendUp) dispatch(sosActions.changeUnsentSos({ wasSent: false }));
    return;
  }
  dispatch(sosActions.sosSent());
  // Chosen anew for each try: an answer may have told meanwhile that the app can alert the police.
  const triggerApiList = triggersFor(sos().rideId);
  dispatch(sosActions.changeUnsentSos({ triggerApiList }));
  const started = startRequest({ ...unsent, triggerApiList });
  const sentAt = Date.now();
  request = started;
  attempt = { sentAt, lookedAt: sentAt };
  turn++;
  void witness(sentAt);
  try {
    const answer = await started.answer;
    const { unsent, foreignIds } = sos();
    // The backend may go on with one of which it never heard that the rider was safe.
    const isLeftOpen =
      answer.sosId !== closingId &&
      selectToClose(store.getState()).some(({ sosId }) => sosId === answer.sosId);
    if (unsent && (isLeftOpen || !foreignIds.includes(answer.sosId))) adoptSos(answer);
  } catch (error) {
    logger.warn('Error in create sos api', error);
    if (isUnauthorized(error)) dispatch(sosActions.changeUnsentSos({ hasSessionEnded: true }));
    // A new SOS is raised when the backend has closed the sharing, or keeps failing to turn it into one.
    if (isBackendUp || wasRefused(error)) dispatch(sosActions.changeUnsentSos({ sharingId: undefined }));
    // The backend may take none for a ride that is over. Help matters more than its name.
    if (wasRefused(error) && !isWithDriver(sos().bookingId)) dispatch(sosActions.rideRefused());
  }
  if (request === started) endRequest();
}

/**
 * Tells a slow backend from a lost request: right after each request, the backend is asked for the rider's
 * open SOS. If it answers that, it has the request too, and gets more time.
 */
async function witness(sentAt: number) {
  const ownTurn = turn;
  const { error } = await askForPendingSos();
  const wasAnswered = !error || isFromBackend(error);
  if (wasAnswered && turn === ownTurn && !sos().sosId) dispatch(sosActions.setInWorkSince(sentAt));
}

function endRequest() {
  request = undefined;
  attempt = { lookedAt: attempt.lookedAt };
  turn++;
  dispatch(sosActions.setInWorkSince(undefined));
}

/** Closes an SOS that is open at the backend although the rider is safe. */
async function closeAsSafe(sosId: string) {
  if (closingId) return;
  const isSharedStill = selectLocationSharingContext(store.getState())?.sosId === sosId;
  closingId = sosId;
  await resolveAtBackend(sosId, { isRideEnded: false, isEndLiveTracking: !isSharedStill })
    // An SOS that can't be closed doesn't keep the others open.
    .catch(error => {
      if (!wasRefused(error)) throw error;
    })
    .finally(() => {
      closingId = undefined;
    });
  dispatch(sosActions.addForeignId(sosId));
  dispatch(reportActions.reportsClosed(sosId));
}

/**
 * What was raised later, as on the rider's other phone, isn't what they meant
 * when they said that they are safe.
 */
const wasRaisedBy = (safeAt: number, { createdAt }: Sos) =>
  !(Date.parse(createdAt) > safeAt + DEFAULT_API_TIMEOUT_MS);

/**
 * A look that has found nothing proves that there is nothing, unless a request was sent
 * or is being worked on meanwhile.
 */
function provesNone(ownTurn: number, report: Pick<Report, 'inWorkSince'> = {}) {
  refusedPolls = 0;
  if (turn !== ownTurn) return false;
  if (request) attempt.isOvertaken = true;
  return !request && ![sos(), report].some(work => isInWork(work, Date.now()));
}

/** Takes over the SOS whose answer was lost, or raises it again if the backend has none. */
async function findLostAlarm(ownTurn: number) {
  const { alarm } = await fetchSosDetails(sos().rideId);
  const { unsent } = sos();
  // Meanwhile the rider is safe.
  if (!unsent) return;
  if (alarm && alarm.id !== closingId) adoptSos({ sosId: alarm.id, kaptureTicketId: alarm.ticketId });
  else if (provesNone(ownTurn)) await send(unsent, true);
}

/** Closes what is still open although the rider is safe, one at each look until none is left. */
async function closeNext(ownTurn: number, report: Report) {
  if (report.sosId) return closeAsSafe(report.sosId);
  const { open } = await fetchSosDetails(report.rideId);
  if (needsHelpAgain()) return;
  const left = open.find(
    one => wasRaisedBy(report.safeAt ?? 0, one) && !selectIsNewReport(store.getState(), one),
  );
  if (left) await closeAsSafe(left.id);
  else if (provesNone(ownTurn, report)) dispatch(reportActions.forgetReport(report.id));
}

async function poll() {
  const ownTurn = turn;
  attempt.lookedAt = Date.now();
  const report = sos().unsent ? undefined : nextToClose();
  try {
    await (report ? closeNext(ownTurn, report) : findLostAlarm(ownTurn));
  } catch (error) {
    if (turn === ownTurn && !request) await goOnIfRefused(error);
  }
}

/**
 * After several looks that the backend has answered with an error, sends the SOS without knowing whether
 * there is one: two are better than none.
 */
async function goOnIfRefused(error: unknown) {
  const { unsent } = sos();
  refusedPolls = isNetworkError(error) ? 0 : refusedPolls + 1;
  if (refusedPolls < MOST_REFUSED_POLLS || isInWork(sos(), Date.now())) return;
  refusedPolls = 0;
  const closing = nextToClose();
  if (unsent) await send(unsent);
  else if (closing && !closing.sosId && (wasRefused(error) || !closing.wasSent))
    dispatch(reportActions.forgetReport(closing.id));
}

/** Who opens the app after such a pause may be safe long since. */
const FORGOTTEN_AFTER_MS = 2 * 60 * 60_000;
const NOTED_EVERY_MS = 60_000;
let steppedAt: number | undefined;
/** In a browser, only the date goes on while its computer sleeps. A phone's may be put right meanwhile. */
const uptime = () => (locationService.outlivesApp ? performance.now() : Date.now());

/**
 * An SOS that the app couldn't work on for hours, since it was closed, waits for the rider's word. While the
 * app runs, an SOS never counts as old: not when the line comes back after hours, nor when the phone's clock
 * is put right. In a pocket only a position wakes the app, and a basement has none. A browser's hidden tab
 * has slept with its computer, as overnight.
 */
function notePause({ triedAt }: UnsentSos) {
  const isInPocket = AppState.currentState === 'background' && locationService.outlivesApp;
  const wasRunning = steppedAt !== undefined && (isInPocket || uptime() - steppedAt < NOTED_EVERY_MS);
  steppedAt = uptime();
  const now = Date.now();
  const pause = now - (triedAt ?? now);
  if (!wasRunning && pause > FORGOTTEN_AFTER_MS) dispatch(sosActions.changeUnsentSos({ isInDoubt: true }));
  if (!triedAt || Math.abs(pause) > NOTED_EVERY_MS) dispatch(sosActions.changeUnsentSos({ triedAt: now }));
}

/** Whoever is asked late whether they still need help may sit in their next ride by then. */
function takeUpNextRide() {
  const state = store.getState();
  const { bookingId = '', isSubjectChosen } = sos();
  const inside = selectRideInside(state);
  if (!inside || isSubjectChosen || selectRidesUnderWay(state).includes(bookingId)) return;
  dispatch(sosActions.setSosSubject(rideOfSos(state, inside)));
}

/** The rider still needs help. */
export function goOnWithSos() {
  dispatch(sosActions.changeUnsentSos({ isInDoubt: false, triedAt: Date.now() }));
  void driveSos();
}

/**
 * Takes the next step, and goes on by itself. The location task calls it too, since timers rest in the
 * background. It waits for what the step has begun: with the app closed, Android ends the scripts two seconds
 * after the task, and their calls with them.
 */
export function driveSos(): Promise<unknown> {
  clearTimeout(timer);
  const waiting = sos().unsent;
  if (waiting) notePause(waiting);
  const { unsent } = sos();
  const step = stepNow();
  const begun: Promise<void>[] = [];
  if (!unsent && step !== 'wait') begun.push(tellContacts());
  if (step === 'done') {
    if (unsent) takeUpNextRide();
    resetAttempt();
    return Promise.all([...begun, sendReport()]);
  }
  if (step === 'send' && unsent) begun.push(send(unsent));
  if (step === 'giveUp') {
    request?.abort();
    endRequest();
  }
  if (step === 'look' || step === 'giveUp') begun.push(poll());
  timer = setTimeout(driveSos, TICK_MS);
  return Promise.all(begun);
}

function resetAttempt() {
  attempt = {};
  request = undefined;
  refusedPolls = 0;
  turn++;
}

/**
 * Raises the running SOS for the ride that it is about by now, unless the backend turns out to have one for
 * it. What is out for another one is kept as a report.
 */
export function raiseAnew(mayBeThere: boolean) {
  request?.abort();
  resetAttempt();
  dispatch(sosActions.changeUnsentSos({ triggerApiList: triggersFor(sos().rideId), wasSent: mayBeThere }));
  void driveSos();
}

/** Raises the rider's SOS, unless one is running. It returns at once; the slice tells how far it has come. */
export function requestSos(ride: SosRide) {
  const state = store.getState();
  // An SOS that was taken back may have reached the backend. Then it is used in place of a new one.
  const mayBeThere = selectToClose(state).some(
    ({ wasSent, sosId, rideId }) => wasSent && !sosId && rideId === ride.rideId,
  );
  if (!selectIsSosRunning(state) && !mayBeThere) {
    request?.abort();
    resetAttempt();
  }
  dispatch(sosActions.setSosRide(ride));
  const { rideId, foreignIds } = sos();
  const sharing = selectLocationSharingContext(state);
  const canEscalate = !rideId && !!sharing?.timestamp && !!sharing.duration;
  dispatch(
    sosActions.sosRequested({
      triggerApiList: triggersFor(rideId),
      sharingId: canEscalate && !foreignIds.includes(sharing.sosId) ? sharing.sosId : undefined,
      wasSent: mayBeThere,
    }),
  );
  warmUpPosition();
  void driveSos();
  return keepSharing();
}

/** Raises an SOS on somebody else's ride, which is not the rider's own. Gives its id. */
export async function requestSosForFollowedRide(rideId: string, flow: SosFlow): Promise<string> {
  const wasAskedBefore = sos().foreignIds.includes(rideId);
  dispatch(sosActions.addForeignId(rideId));
  if (wasAskedBefore) {
    const { data } = await dispatch(sosCalls.sosGetDetailsRideIdGet.initiate({ rideId }, untracked));
    if (data?.sos?.status === 'Pending' && data.sos.flow.tag !== 'SafetyFlow') return data.sos.id;
  }
  const body = getSafetyCreatePostBody(rideId, flow, ['KAPTURE']);
  return (await dispatch(sosCalls.sosCreatePost.initiate({ body }, untracked)).unwrap()).sosId;
}
