import { useSyncExternalStore } from 'react';
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { getJsonItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import { serverNow } from '@/app/time/each-second';
import { busExtrasOf, transitLegsOf } from '../legs/leg-extras';
import { asFollowed } from './data/followed-legs';
import {
  getLegTicketStatus,
  getTicketStatus,
  isTicketGood,
  isTicketOver,
  ticketEndOf,
} from './ticket-status';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const KEY = 'cached_journeys';

type Form = readonly [tag: string, contents: string];
const IN_APP: Form = ['tag', 'contents'];
/** Lists that earlier versions left on the device have this form. */
const ON_DEVICE: Form = ['TAG', '_0'];

/** The journey with the unions of its legs in another form. */
function reshaped(journey: unknown, from: Form, to: Form) {
  const union = (value: unknown) => ({
    [to[0]]: fieldsOf(value)[from[0]],
    [to[1]]: fieldsOf(value)[from[1]] ?? {},
  });
  const { legs } = fieldsOf(journey);
  return {
    ...fieldsOf(journey),
    legs: (Array.isArray(legs) ? legs.map(fieldsOf) : []).map(leg => ({
      ...leg,
      legExtraInfo: union(leg.legExtraInfo),
      bookingStatus: union(leg.bookingStatus),
    })),
  };
}

const journeysIn = (stored: string | undefined) =>
  itemsOf(safeJsonParse<unknown>(stored, [], 'offline-journeys')).map(
    journey => reshaped(journey, ON_DEVICE, IN_APP) as JourneyInfoResp,
  );

const readText = () => getStringItem(KEY);
const readAll = () => journeysIn(readText());

/** A ticket without an end counts for a day only: after that, its stored state may be out of date. */
function mayStillHold({ createdAt, legs }: JourneyInfoResp) {
  // A seat may be bought days ahead, so the day counts from the trip.
  const trips = legs.flatMap(leg => busExtrasOf(leg)?.tripStartTime ?? []);
  return (
    legs.some(leg => ticketEndOf(leg) !== undefined) ||
    [createdAt, ...trips].some(time => serverNow() - Date.parse(time) < DAY_MS)
  );
}

function isLive(journey: JourneyInfoResp): boolean {
  try {
    return !!journey.journeyStatus && isTicketGood(getTicketStatus(journey)) && mayStillHold(journey);
  } catch {
    // An earlier release has stored less of it than this one needs. The backend's list brings it again.
    return false;
  }
}

/** One that ran out long ago, while the app was closed, isn't news. */
const wasGoodLately = (leg: LegInfo, { createdAt }: JourneyInfoResp) =>
  serverNow() - (ticketEndOf(leg) ?? Date.parse(createdAt) + DAY_MS) < HOUR_MS;

/** When this phone has first heard that the ticket for a ride is over, by journey and ride. */
const overSince = () => getJsonItem<Record<string, number>>('TICKETS_OVER_SINCE', {});
const keyOf = (journeyId: string, { order }: LegInfo) => `${journeyId}/${order}`;

/**
 * Whether the ticket for a ride, which is over by now, was good within the last hour as far as this phone
 * knows. Others who travel on it may still be on the way.
 */
export function isTicketJustOver(journeyId: string, leg: LegInfo) {
  const since = overSince()[keyOf(journeyId, leg)];
  if (since !== undefined) return serverNow() - since < HOUR_MS;
  return readAll().some(journey => journey.journeyId === journeyId && wasGoodLately(leg, journey));
}

function noteOver(journeys: readonly JourneyInfoResp[]) {
  const isOver = (leg: LegInfo, { journeyId, journeyStatus }: JourneyInfoResp) =>
    isTicketOver(getLegTicketStatus(asFollowed(leg, journeyId), journeyStatus));
  const news = readAll().flatMap(old => {
    const kept = journeys.find(({ journeyId }) => journeyId === old.journeyId);
    const journey = kept ?? old;
    return transitLegsOf(journey.legs)
      .filter(leg => wasGoodLately(leg, journey) && (!kept || isOver(leg, kept)))
      .map(leg => [keyOf(journey.journeyId, leg), serverNow()] as const);
  });
  if (news.length === 0) return;
  const known = Object.entries(overSince()).filter(([, since]) => serverNow() - since < DAY_MS);
  setJsonItem('TICKETS_OVER_SINCE', Object.fromEntries([...news, ...known]));
}

const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function writeAll(journeys: readonly JourneyInfoResp[]) {
  noteOver(journeys);
  setJsonItem(
    KEY,
    journeys.map(journey => reshaped(journey, IN_APP, ON_DEVICE)),
  );
  for (const listener of listeners) listener();
}

/** The journeys whose tickets can be shown without a network, the oldest first. */
export const getCachedJourneyInfoFromMMKV = () => readAll().filter(isLive);

/** Whether a gate or a conductor may ask for a ticket now. */
export const hasLiveTicket = () =>
  getCachedJourneyInfoFromMMKV().some(journey => getTicketStatus(journey) === 'live');

/** Adds a journey or puts it in the place of its older copy. Those that are no longer live go. */
export function addJourneyToMMKV(journey: JourneyInfoResp) {
  const live = getCachedJourneyInfoFromMMKV();
  const isSame = ({ journeyId }: JourneyInfoResp) => journeyId === journey.journeyId;
  writeAll(live.some(isSame) ? live.map(each => (isSame(each) ? journey : each)) : [...live, journey]);
}

export const removeJourneyFromMMKV = (id: string) =>
  writeAll(readAll().filter(({ journeyId }) => journeyId !== id));

/** Takes over what the backend lists: the live journeys are kept, and those that have ended elsewhere go. */
export function keepOfflineTickets(listed: readonly JourneyInfoResp[]) {
  if (listed.length === 0) return;
  const byId = new Map([...readAll(), ...listed].map(journey => [journey.journeyId, journey]));
  writeAll([...byId.values()].filter(isLive));
}

const useStoredJourneys = () => journeysIn(useSyncExternalStore(subscribe, readText));

/**
 * The device's copy of a journey. One that has just ended or was cancelled is there until the next change.
 */
export const useStoredJourney = (id: string) => useStoredJourneys().find(({ journeyId }) => journeyId === id);

/** The live journeys on the device, the newest first. */
export function useOfflineTickets() {
  const cachedJourneys = useStoredJourneys()
    .filter(isLive)
    .sort((a, b) => (b.createdAt ?? '').localeCompare(a.createdAt ?? ''));
  return { cachedJourneys };
}
