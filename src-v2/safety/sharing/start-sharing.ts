import { isUnanswered, mayGetThroughLater } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { orFind } from '@/payments/lost-answers/until-answered';
import { isGpsEnabled } from '@/places/location/location-permission';
import { contactsSharingNow, sharingKeyOf } from '../contacts/shares-now';
import { safetyTexts } from '../safety-texts';
import { askForPendingSos } from '../sos/sos-details';
import { sosCalls, untracked } from '../sos/sos-endpoints';
import { positionOfSos, recentPosition } from '../sos/sos-position';
import { type EndedSharing, keepSharing } from './sharing-driver';
import { endOf } from './sharing-step';

/** Who gets the location: the contacts who are set to get it now, one contact, or whoever has the link. */
export type Audience = { mode: 'all' | 'link' } | { mode: 'contact'; contact: EmergencyContact };

const running = () => selectLocationSharingContext(store.getState());

const contactsOf = (audience: Audience) =>
  ({
    all: contactsSharingNow(store.getState()),
    contact: 'contact' in audience ? [audience.contact] : [],
    link: [],
  })[audience.mode];

/** How long an added contact follows: until the end of the running sharing, which an SOS hasn't. */
function secondsLeft(duration: number) {
  const context = running();
  return context && !context.sosOrigin ? Math.max(1, (endOf(context) - serverNow()) / 1000) : duration;
}

let stops = 0;
onAction(sessionActions.clearLocationSharingSession, () => {
  if (running()) stops++;
});
/** Tells later whether a sharing has ended since: what was asked for until then isn't wanted any more. */
export function watchStops() {
  const before = stops;
  return () => stops > before;
}

let wasAnswerLost = false;

/**
 * The sharing that an earlier try has begun although its answer was lost. Its contacts have the link already.
 */
async function findLostSharing() {
  const { data, error } = await askForPendingSos();
  // A second sharing would take its place. That is better than none, if the backend won't ever tell.
  if (mayGetThroughLater(error)) throw error;
  return data?.sos?.sosState === 'LiveTracking' ? data.sos.id : undefined;
}

async function startTracking(contacts: readonly EmergencyContact[], duration: number) {
  const { sosId: runningId, sosOrigin } = running() ?? {};
  const body = {
    contacts: contacts.map(({ mobileNumber }) => mobileNumber).filter(Boolean),
    durationInMinutes: Math.ceil(secondsLeft(duration) / 60),
    customerLocation: sosOrigin ? positionOfSos() : recentPosition(),
    sosId: runningId ?? (wasAnswerLost ? await findLostSharing() : undefined),
  };
  const { data, error } = await dispatch(sosCalls.sosStartTrackingPost.initiate({ body }, untracked));
  wasAnswerLost = !!error && isUnanswered(error);
  if (!data) throw error;
  const { sosId, trackingUrl } = data;

  // A sharing that ran, or an SOS that came meanwhile, keeps its period.
  const context = running();
  if (!context && runningId) throw new Error('The sharing has ended meanwhile');
  if (!context) {
    const period = { timestamp: serverNow(), duration };
    dispatch(sessionActions.setLocationSharingContext({ ...period, sosId, trackingUrl, sosOrigin: null }));
  } else if (context.sosId === sosId && !context.trackingUrl.trim()) {
    dispatch(sessionActions.setLocationSharingContext({ ...context, trackingUrl }));
  }
  dispatch(sessionActions.setNoRideLocationSharedContacts(contacts.map(sharingKeyOf).filter(Boolean)));
}

/** Shares the location anew with those who saw it before, until the time that the rider had chosen. */
export async function goOnSharing({ until, followers }: EndedSharing) {
  const lead = beginLead();
  const duration = Math.max(60, Math.ceil((until - serverNow()) / 1000));
  const contacts = selectEmergencyContacts(store.getState()).filter(contact =>
    followers.includes(sharingKeyOf(contact)),
  );
  try {
    if (contacts.length === 0) await startLocationSharing({ mode: 'link', duration });
    for (const contact of contacts) await startLocationSharing({ mode: 'contact', contact, duration });
  } catch {
    tellFailure(safetyTexts.SosLocationNotShared, 5000);
  }
  // A link leads to the sharing that has ended. The screen has the new one.
  if (contacts.length === 0 && running())
    lead(() => navigate('liveLocationSharing'), safetyTexts.SharingYourLiveLocation);
}

/**
 * Shares the live location for `duration` seconds, or adds to the running
 * sharing, which a failure leaves alone.
 */
export async function startLocationSharing({ duration, ...audience }: Audience & { duration: number }) {
  try {
    if (!(await isGpsEnabled())) throw new Error('GPS is disabled');
    const hasLink = audience.mode === 'link' && !!running()?.trackingUrl.trim();
    const start = () => startTracking(contactsOf(audience), duration).then(() => true);
    if (!hasLink) await orFind(start, start, watchStops());
    await keepSharing();
    const context = running();
    if (!context) throw new Error('Failed to start native location service');
    return { sosId: context.sosId, trackingUrl: context.trackingUrl };
  } catch (error) {
    logger.warn('Failed to start location sharing:', error);
    throw error;
  }
}
