/*
 * Ranks the destinations of the rider's recent bookings from one stop and offers them as a section
 * for the station picker. Bookings are narrowed to that stop, ordered, matched with the reachable
 * stations and cut to the limit from the app config.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { RecentBooking } from '../../booking/recents/recent-bookings';
import type { StationSection } from '../../bus-boarding/station-sections';

type Recent = Pick<RecentBooking, 'fromStopCode' | 'toStopCode' | 'frequency' | 'updatedAt'>;

/** Where the rider most often goes from a stop, among the stations that can be reached. */
export function frequentDestinations(
  recents: readonly Recent[],
  from: Pick<TransportStation, 'code'> | undefined,
  reachable: readonly TransportStation[],
  limit = Number.POSITIVE_INFINITY,
): TransportStation[] {
  // The filter makes a new array, so sorting leaves `recents` as it was. Equal frequencies are
  // settled by the later update.
  const booked = recents
    .filter(({ fromStopCode }) => fromStopCode === from?.code)
    .sort((a, b) => b.frequency - a.frequency || Date.parse(b.updatedAt) - Date.parse(a.updatedAt))
    .map(({ toStopCode }) => toStopCode);
  // The set keeps the first, best-ranked place of a repeated code. Unreachable codes drop out
  // before the cut: A, B, A, C with B unreachable and a limit of 2 gives A and C.
  return [...new Set(booked)]
    .flatMap(code => reachable.find(station => station.code === code) ?? [])
    .slice(0, limit);
}

/** The frequent destinations as a section of the station picker; empty when there are none. */
export const frequentSection = (
  recents: readonly Recent[],
  from: TransportStation | undefined,
  reachable: readonly TransportStation[],
): StationSection[] => {
  const limit = selectAppConfig(store.getState()).flowConfig.maxFrequentVisitedDestinations;
  const stations = frequentDestinations(recents, from, reachable, limit);
  return stations.length > 0
    ? [
        {
          title: 'Frequently Visited Destinations',
          stations,
          type: 'FrequentlyVisitedDestinations',
        },
      ]
    : [];
};
