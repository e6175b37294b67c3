import { logEvent } from '@/app/analytics/log-event';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { type ChatRequest, startChat } from '@/chat/start-chat';
import { contactsSharingNow, sharingKeyOf } from '../contacts/shares-now';
import { selectSos } from '../sos/sos-slice';
import { endAtBackend, keepSharing, selectSharingConfig } from './sharing-driver';
import { endOf } from './sharing-step';

/**
 * The chats that belong to an SOS or a sharing. Whoever follows a ride reads only what is written there, so an SOS in a
 * ride has no chats of its own.
 */
export const selectSosChat = ({ sos }: AppState, sosId: string): Pick<ChatRequest, 'kind' | 'subjectId'> =>
  sos.sosId === sosId && sos.rideId
    ? { kind: 'contactInAlarm', subjectId: sos.rideId }
    : { kind: 'sosSharer', subjectId: sosId };

/** Opens a chat with each contact who has the app. Asking again changes nothing. */
export function initializeChatSessions(sosId: string) {
  const state = store.getState();
  const chat = selectSosChat(state, sosId);
  // Outside a ride there is none that could have started.
  const hasRideStarted = selectRideDetailsWithId(state, chat.subjectId)?.status === 'INPROGRESS';
  const sessions = selectEmergencyContacts(state).flatMap(({ contactPersonId }) => {
    if (!contactPersonId) return [];
    const sessionId = startChat({ ...chat, partnerId: contactPersonId, hasRideStarted });
    return [[contactPersonId, { sessionId, channelId: sessionId, contactPersonId }]];
  });
  dispatch(
    sessionActions.initializeNoRideChatSessions({ sosId, contactSessions: Object.fromEntries(sessions) }),
  );
}

/** Shares the position under the rider's SOS, until the rider is safe. */
export function shareUnderSos() {
  const state = store.getState();
  const { sosId, rideId, triggerSource, foreignIds } = selectSos(state);
  const before = selectLocationSharingContext(state);
  const escalated = before?.sosId === sosId ? before : null;
  if (!sosId || escalated?.sosOrigin) return;

  const secondsLeft = escalated ? Math.floor((endOf(escalated) - serverNow()) / 1000) : 0;
  // An SOS outside a ride takes over the id of a running sharing. An SOS with another id keeps that sharing
  // as `earlier`, so that its followers don't lose the rider.
  const isFollowed = !escalated && !!before && !before.sosOrigin && !foreignIds.includes(before.sosId);
  // What went on after the last SOS has this one in its place. Its followers would look at where the rider was then.
  if (before && !escalated && !isFollowed) void endAtBackend(before);
  const duration = Math.max(secondsLeft, selectSharingConfig(state).sosTriggerDurationInSeconds);
  dispatch(
    sessionActions.setLocationSharingContext({
      sosId,
      duration,
      timestamp: serverNow(),
      trackingUrl: escalated?.trackingUrl ?? '',
      sosOrigin: escalated ? 'LIVE_TRACKING' : 'SOS',
      earlier: isFollowed ? before : undefined,
    }),
  );
  if (!rideId)
    dispatch(sessionActions.setNoRideLocationSharedContacts(contactsSharingNow(state).map(sharingKeyOf)));
  void keepSharing();
  logEvent('VR_USER_LIVE_LOCATION_SHARED', {
    duration_seconds: duration,
    trigger_source: triggerSource,
    share_mode: 'sos_auto',
  });
}
