import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { classifyApiError, isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import type { LatLong, LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import type { BookingRecord } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { getTranslationString } from '@/i18n/translate';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { fetchDetails } from '../../lifecycle/updates/fetch-details';
import type { EditLocation } from './change-endpoints';

interface RunningCall<Answer> {
  unwrap(): Promise<Answer>;
  abort(): void;
}

interface TripChange {
  bookingId: string;
  /** What is changed. A later change of the same replaces this one. */
  what: 'pickup' | 'destination' | 'stop' | 'tier';
  send(): RunningCall<unknown>;
  /** Whether a booking shows the change. */
  isMade(booking: BookingRecord): boolean;
}

export type ChangeResult = { isDone: true } | { isDone: false; error: unknown };

export const CHANGE_LIMIT_MS = 15_000;
/** The backend may round the point that it was sent. */
const SAME_PLACE_METRES = 2;

/** The answer of a call that is aborted when it takes too long. */
export async function answerInTime<Answer>(call: RunningCall<Answer>): Promise<Answer> {
  const timer = setTimeout(() => call.abort(), CHANGE_LIMIT_MS);
  try {
    return await call.unwrap();
  } finally {
    clearTimeout(timer);
  }
}

/** Fetches the booking. Where that fails, the ride screen's poll goes on trying. */
export async function refreshBooking(bookingId: string) {
  try {
    await fetchDetails(bookingId, DetailsFetchTrigger.UpdateRequired);
  } catch (error) {
    logger.error('Failed to fetch booking details:', error);
    dispatch(bookingActions.setIsUpdateRequired({ id: bookingId, payload: true }));
  }
}

/** The error of a change that has no answer. */
const OUTCOME_UNKNOWN = { name: 'OutcomeUnknown' };

export const notDone = (error: unknown): ChangeResult => ({
  isDone: false,
  error: isUnanswered(error) ? OUTCOME_UNKNOWN : error,
});

async function make(
  { bookingId, send, isMade }: TripChange,
  replacement: () => Promise<ChangeResult> | undefined,
): Promise<ChangeResult> {
  const change = async () => {
    try {
      await answerInTime(send());
    } catch (error) {
      await refreshBooking(bookingId);
      if (!isUnanswered(error) || !isMade(selectBookingWithId(store.getState(), bookingId))) throw error;
    }
  };
  try {
    await untilAnswered(change, () => !!replacement());
  } catch (error) {
    return replacement() ?? notDone(error);
  }
  await refreshBooking(bookingId);
  return { isDone: true };
}

/** The last change of each kind, by booking. */
const latest = new Map<string, Promise<ChangeResult>>();

/**
 * Makes a change of a booked trip, and fetches the booking whatever came of it. When the answer is lost, the
 * booking may show the change already; otherwise the same change is sent again, unless the rider has chosen
 * something else meanwhile. Then it ends as that later change does.
 */
export function changeTrip(change: TripChange): Promise<ChangeResult> {
  const key = `${change.bookingId} ${change.what}`;
  const result: Promise<ChangeResult> = make(change, () => {
    const last = latest.get(key);
    return last === result ? undefined : last;
  });
  latest.set(key, result);
  return result;
}

export const isAt = (place: LocationObject | undefined, point: LatLong) =>
  place?.lat !== undefined &&
  place.lng !== undefined &&
  distanceMetres({ lat: place.lat, lon: place.lng }, point) <= SAME_PLACE_METRES;

/** A place as the backend takes it. One without an address goes by its name. */
export function editLocationOf({
  lat,
  lng,
  title,
  addressComponents,
}: LocationObject): EditLocation | undefined {
  return lat && lng ? { address: { title, ...addressComponents }, gps: { lat, lon: lng } } : undefined;
}

/** What the rider is told of a change that failed. */
export function failureTextOf(error: unknown): string {
  if (error === OUTCOME_UNKNOWN) return getTranslationString('NotKnownWhetherItWentThrough');
  const sorted = classifyApiError(error);
  if (sorted.kind === 'business') return sorted.message;
  return getTranslationString(
    sorted.kind === 'network' ? 'networkIssueDesc' : 'SomethingWentWrongPleaseTryAgain',
  );
}
