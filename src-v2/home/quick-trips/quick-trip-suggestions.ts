/*
 * Chooses from the booking history the trips to suggest for a given moment and position. The
 * history is narrowed to the variant of the hour and to nearby cells; then entries are joined by
 * destination, rare ones dropped, and the rest sorted by score and cut to length. This runs first
 * on the cells where the rider stood when booking, and on those of the departure stops only if
 * nothing came of it.
 */
import { habitScore } from '@/app/rider/habit-score';
import { hourInCity } from '@/app/time/city-clock';
import type { AppConfig } from '@/config/editions/app-config';
import { encodeGeoHash, getSmartNeighbours } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION } from '@/places/memory/place-record';
import { getVariantForHour, type QuickTripEntry } from '@/transit/booking/recents/quick-trips';

export interface QuickTripSuggestion
  extends Pick<QuickTripEntry, 'variant' | 'destination' | 'source' | 'directBooking' | 'lastBookedAt'> {
  /** What lies near the rider: where they stood at the bookings, or else where the trips begin. */
  matchCategory: 'userLocation' | 'sourceLocation';
}

type QuickTripConfig = AppConfig['uiConfig']['quickTripConfig'];
type Position = Partial<Record<'lat' | 'lng', number>> | null | undefined;

/**
 * An unreadable date gives NaN, which becomes 0, so the entry counts as the oldest and comparisons
 * still work.
 */
const bookedMs = ({ lastBookedAt }: QuickTripEntry) => Date.parse(lastBookedAt) || 0;

/** One entry for each destination, whichever stop the rider has set out from. */
function joined(entries: readonly QuickTripEntry[]) {
  const byDestination = new Map<string, QuickTripEntry>();
  for (const entry of entries) {
    // The later booking supplies the details, and at equal times the one already known stays.
    // Frequencies add up: 1 and 1 from two stops make 2, which can reach a minimum that neither
    // reaches alone, so joining has to come before that filter.
    const known = byDestination.get(entry.destKey);
    const latest = known && bookedMs(known) >= bookedMs(entry) ? known : entry;
    byDestination.set(entry.destKey, {
      ...latest,
      destination: entry.destination,
      freq: entry.freq + (known?.freq ?? 0),
    });
  }
  return [...byDestination.values()];
}

/** The trips that the rider books around this time from around here, the most habitual first. */
export function getQuickTripSuggestions(
  position: Position,
  now: Date,
  history: readonly QuickTripEntry[],
  config: QuickTripConfig,
): QuickTripSuggestion[] {
  const variant = getVariantForHour(hourInCity(now.getTime()), config);
  if (!position?.lat || !position.lng || !variant) return [];
  // A cell longer than the stored hashes could never equal their beginnings, so a configured 12 is
  // capped.
  const precision = Math.min(config.geohashPrecision, PLACE_GEOHASH_PRECISION);
  const cell = encodeGeoHash(position.lat, position.lng, precision);
  // Neighbouring cells count too, since a rider near an edge may have booked from just across it.
  const cells = [cell, ...getSmartNeighbours(position.lng, cell)];
  const isNear = (geoHash: string | undefined) => !!geoHash && cells.includes(geoHash.slice(0, precision));
  // The age goes in as seconds, and as a distance, so it is never negative.
  const score = (entry: QuickTripEntry) =>
    habitScore(entry.freq, Math.abs(now.getTime() - bookedMs(entry)) / 1000);

  const ofNow = history.filter(entry => entry.variant === variant);
  const habitsAmong = (entries: readonly QuickTripEntry[]) =>
    joined(entries)
      .filter(({ freq }) => freq >= config.minRepeatCount)
      .sort((a, b) => score(b) - score(a))
      .slice(0, config.maxSuggestions);

  const fromHere = habitsAmong(ofNow.filter(entry => isNear(entry.userGeoHash)));
  const chosen =
    fromHere.length > 0 ? fromHere : habitsAmong(ofNow.filter(entry => isNear(entry.srcGeoHash)));
  const matchCategory = fromHere.length > 0 ? 'userLocation' : 'sourceLocation';
  return chosen.map(({ destination, source, directBooking, lastBookedAt }) => ({
    variant,
    destination,
    source,
    directBooking,
    lastBookedAt,
    matchCategory,
  }));
}
