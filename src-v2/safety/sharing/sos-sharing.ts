import { logEvent } from '@/app/analytics/log-event';
import { wasRefused } from '@/app/http/api-error';
import type { PushMessage } from '@/app/push/push-message';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { LocationSharingContext } from '@/app/session/session-state';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { type ChatRequest, startChat } from '@/chat/start-chat';
import { sharingKeyOf } from '../contacts/shares-now';
import { sosCalls, untracked } from '../sos/sos-endpoints';
import { positionOfSos } from '../sos/sos-position';
import { selectSos, sosActions } from '../sos/sos-slice';
import { endAtBackend, keepSharing, selectSharingConfig } from './sharing-driver';
import { endOf } from './sharing-step';

/**
 * The chats that belong to an SOS or a sharing. Whoever follows a ride reads only what is written there, so
 * an SOS in a ride has no chats of its own.
 */
export const selectSosChat = ({ sos }: AppState, sosId: string): Pick<ChatRequest, 'kind' | 'subjectId'> =>
  sos.sosId === sosId && sos.rideId
    ? { kind: 'contactInAlarm', subjectId: sos.rideId }
    : { kind: 'sosSharer', subjectId: sosId };

function startSosChat(sosId: string, partnerId: string, channelId?: string) {
  const state = store.getState();
  const chat = selectSosChat(state, sosId);
  // Outside a ride there is none that could have started.
  const hasRideStarted = selectRideDetailsWithId(state, chat.subjectId)?.status === 'INPROGRESS';
  return startChat({ ...chat, partnerId, hasRideStarted, channelId });
}

/** Opens a chat with each contact who has the app. Asking again changes nothing. */
export function initializeChatSessions(sosId: string) {
  const sessions = selectEmergencyContacts(store.getState()).flatMap(({ contactPersonId }) => {
    if (!contactPersonId) return [];
    const sessionId = startSosChat(sosId, contactPersonId);
    return [[contactPersonId, { sessionId, channelId: sessionId, contactPersonId }]];
  });
  dispatch(
    sessionActions.initializeNoRideChatSessions({ sosId, contactSessions: Object.fromEntries(sessions) }),
  );
}

/**
 * During an SOS, goes on with a contact where they write: one who was told of the SOS alone doesn't know its
 * ride's channel. Their message names the channel.
 */
export function answerWhereWritten({ kind, channelId, sosId, ride }: PushMessage) {
  const state = store.getState();
  const sos = selectSos(state);
  const isAboutSos = sosId ? sosId === sos.sosId : !!ride && ride === sos.rideId;
  const writer = selectEmergencyContacts(state).find(
    ({ contactPersonId }) => !!contactPersonId && channelId?.endsWith(`$${contactPersonId}`),
  );
  if (kind === 'CONTACT_CHAT' && sos.sosId && isAboutSos && writer?.contactPersonId)
    startSosChat(sos.sosId, writer.contactPersonId, channelId);
}

/** An attempt without an answer keeps the next one waiting only so long: in a pocket, no timer ends it. */
const PATIENCE_MS = 10_000;
let askedAt = 0;

/**
 * Of a sharing only those have heard who were picked for it, if anybody. The SOS that it becomes is told to
 * all contacts, at the next step of `driveSos` if this fails.
 */
export async function tellContacts() {
  const state = store.getState();
  const { sosId, hasUntoldContacts } = selectSos(state);
  const contacts = selectEmergencyContacts(state).flatMap(({ mobileNumber }) => mobileNumber || []);
  if (!sosId || !hasUntoldContacts || contacts.length === 0) return;
  if (Math.abs(Date.now() - askedAt) < PATIENCE_MS) return;
  askedAt = Date.now();
  const durationInMinutes = Math.ceil((selectLocationSharingContext(state)?.duration ?? 0) / 60);
  const body = { sosId, contacts, durationInMinutes, customerLocation: positionOfSos() };
  const { error } = await dispatch(sosCalls.sosStartTrackingPost.initiate({ body }, untracked));
  askedAt = 0;
  const isDone = !error || wasRefused(error);
  if (isDone && selectSos(store.getState()).sosId === sosId) dispatch(sosActions.setHasUntoldContacts(false));
}

/** The sharing that an SOS has taken over, which goes on beside the next one. */
const sharingUnder = (sharing: LocationSharingContext) =>
  sharing.sosOrigin === 'LIVE_TRACKING' ? { ...sharing, sosOrigin: null } : sharing.earlier;

/** Shares the position under the rider's SOS, until the rider is safe. */
export function shareUnderSos() {
  const state = store.getState();
  const { sosId, rideId, triggerSource, foreignIds } = selectSos(state);
  const before = selectLocationSharingContext(state);
  // What went on beneath the SOS that this one replaces goes on, or becomes the SOS again.
  const under = before?.sosOrigin ? sharingUnder(before) : undefined;
  const escalated = [before, under].find(sharing => sharing?.sosId === sosId);
  if (!sosId || escalated?.sosOrigin) return;

  const secondsLeft = escalated ? Math.floor((endOf(escalated) - serverNow()) / 1000) : 0;
  // An SOS outside a ride takes over the id of a running sharing. An SOS with another id keeps that sharing
  // as `earlier`, so that its followers don't lose the rider.
  const isFollowed = !escalated && !!before && !before.sosOrigin && !foreignIds.includes(before.sosId);
  // What went on after the last SOS has this one in its place. Its followers would
  // look at where the rider was then.
  if (before && !before.sosOrigin && !escalated && !isFollowed) void endAtBackend(before);
  const duration = Math.max(secondsLeft, selectSharingConfig(state).sosTriggerDurationInSeconds);
  dispatch(
    sessionActions.setLocationSharingContext({
      sosId,
      duration,
      timestamp: serverNow(),
      trackingUrl: escalated?.trackingUrl ?? '',
      sosOrigin: escalated ? 'LIVE_TRACKING' : 'SOS',
      earlier: isFollowed ? before : escalated ? undefined : under,
    }),
  );
  // Outside a ride all who were told follow the rider for a while longer, and the rider sees who does.
  if (!rideId && !isFollowed) {
    const followers = selectEmergencyContacts(state).map(sharingKeyOf).filter(Boolean);
    dispatch(sessionActions.setNoRideLocationSharedContacts(followers));
  }
  if (escalated) dispatch(sosActions.setHasUntoldContacts(true));
  void keepSharing();
  logEvent('VR_USER_LIVE_LOCATION_SHARED', {
    duration_seconds: duration,
    trigger_source: triggerSource,
    share_mode: 'sos_auto',
  });
}
