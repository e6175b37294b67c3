import { fieldsOf } from '@/api/codec/decoder';
import type { SosRes } from '@/api/entities/rider/sos';
import { logger } from '@/app/log/logger';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { keepSharing } from '../sharing/sharing-driver';
import { shareUnderSos } from '../sharing/sos-sharing';
import { resolveAtBackend } from './mark-safe';
import { fetchSosDetails } from './sos-details';
import { sosCalls, untracked } from './sos-endpoints';
import { getSafetyCreatePostBody, warmUpPosition } from './sos-position';
import { type SosFlow, type SosRide, selectSos, sosActions, type UnsentSos } from './sos-slice';
import { freshAttempt, patienceAfter, sosStep } from './step';

// The only creator of an SOS. All its callers share one attempt, which goes on until the backend has the SOS.

const TICK_MS = 250;

let attempt = freshAttempt();
let request: { abort(): void } | undefined;
/** Counts the requests, so that a look which began before the last one says nothing about it. */
let requestsSent = 0;
let requestsGivenUp = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

const sos = () => selectSos(store.getState());

/** The backend has the SOS under this id. */
export function adoptSos({ sosId, kaptureTicketId }: SosRes, sharesLocation = sos().unsent?.sharesLocation) {
  dispatch(sosActions.setSosId(sosId));
  if (kaptureTicketId) dispatch(sosActions.setKaptureTicketId(kaptureTicketId));
  if (sharesLocation) shareUnderSos();
}

function startRequest({ flow, triggerApiList, sharingId, sharesLocation }: UnsentSos) {
  if (sharingId) {
    const call = dispatch(sosCalls.sosUpdateStateSosIdPost.initiate({ sosId: sharingId }, untracked));
    return { abort: call.abort, answer: call.unwrap().then((): SosRes => ({ sosId: sharingId })) };
  }
  const { rideId } = sos();
  const body = getSafetyCreatePostBody(rideId, flow, triggerApiList);
  body.notifyAllContacts = sharesLocation && !rideId;
  const call = dispatch(sosCalls.sosCreatePost.initiate({ body }, untracked));
  return { abort: call.abort, answer: call.unwrap() };
}

async function send(unsent: UnsentSos) {
  dispatch(sosActions.changeUnsentSos({ wasSent: true }));
  const started = startRequest(unsent);
  request = started;
  requestsSent++;
  attempt.sentAt = Date.now();
  try {
    const answer = await started.answer;
    if (sos().unsent) adoptSos(answer);
  } catch (error) {
    logger.warn('Error in create sos api', error);
    // A sharing that the backend has closed can't become an SOS: a new one is raised.
    const status = Number(fieldsOf(error).status);
    if (status >= 400 && status < 500) dispatch(sosActions.changeUnsentSos({ sharingId: undefined }));
  }
  if (request === started) endRequest();
}

function endRequest() {
  request = undefined;
  attempt.sentAt = undefined;
}

/** Closes an SOS that got through after the rider had taken it back. */
async function closeWithdrawn(sosId: string | undefined) {
  const isSharedStill = selectLocationSharingContext(store.getState())?.sosId === sosId;
  if (sosId) await resolveAtBackend(sosId, { isRideEnded: false, isEndLiveTracking: !isSharedStill });
  if (sosId) dispatch(sosActions.addForeignId(sosId));
  dispatch(sosActions.setWithdrawn(undefined));
}

async function look() {
  const [startedAt, sentBefore] = [Date.now(), requestsSent];
  attempt.lookedAt = startedAt;
  try {
    const { alarm } = await fetchSosDetails(sos().withdrawn?.rideId ?? sos().rideId);
    const { unsent, withdrawn } = sos();
    if (unsent && alarm) return adoptSos({ sosId: alarm.id, kaptureTicketId: alarm.ticketId });
    if (sentBefore !== requestsSent) return;
    if (withdrawn) return await closeWithdrawn(alarm?.id);
    if (!unsent) return;
    attempt.patienceMs = patienceAfter(Date.now() - startedAt, requestsGivenUp);
    await send(unsent);
  } catch (error) {
    if (sos().unsent && sentBefore === requestsSent) sendBlindIfRefused(error);
  }
}

let refusedLooks = 0;
const MOST_REFUSED_LOOKS = 3;

/** A backend that answers, but never to the question, must not keep the SOS from being sent: two are better than none. */
function sendBlindIfRefused(error: unknown) {
  const status = Number(fieldsOf(error).status);
  refusedLooks = status >= 400 && status < 500 ? refusedLooks + 1 : 0;
  if (refusedLooks < MOST_REFUSED_LOOKS) return;
  refusedLooks = 0;
  dispatch(sosActions.changeUnsentSos({ wasSent: false }));
}

/** Takes the next step, and goes on by itself. The location task calls it too, since timers rest in the background. */
export function driveSos() {
  clearTimeout(timer);
  const { unsent } = sos();
  const step = sosStep(sos(), attempt, Date.now());
  if (step === 'done') return resetAttempt();
  if (step === 'send' && unsent) void send(unsent);
  if (step === 'look') void look();
  if (step === 'giveUp') {
    request?.abort();
    endRequest();
    requestsGivenUp++;
    void look();
  }
  timer = setTimeout(driveSos, TICK_MS);
}

function resetAttempt() {
  attempt = freshAttempt();
  request = undefined;
  requestsGivenUp = 0;
  refusedLooks = 0;
}

/** Raises the rider's SOS, unless one is running. It returns at once; the slice tells how far it has come. */
export function requestSos(flow: SosFlow, ride: SosRide, { sharesLocation = false } = {}) {
  if (sosStep(sos(), attempt, Date.now()) === 'done') resetAttempt();
  dispatch(sosActions.setSosRide(ride));
  const { rideId, safetyFlow, foreignIds } = sos();
  const sharing = selectLocationSharingContext(store.getState());
  const canEscalate = sharesLocation && !rideId && !!sharing?.timestamp && !!sharing.duration;
  dispatch(
    sosActions.sosRequested({
      flow,
      sharesLocation,
      triggerApiList: [sharesLocation && safetyFlow === 'POLICE' ? 'POLICE' : 'KAPTURE'],
      sharingId: canEscalate && !foreignIds.includes(sharing.sosId) ? sharing.sosId : undefined,
    }),
  );
  if (sharesLocation && sos().sosId) shareUnderSos();
  warmUpPosition();
  driveSos();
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
