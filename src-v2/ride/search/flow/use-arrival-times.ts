/*
 * Polls for drivers near the searched pickup and returns a function that gives the minutes for a
 * tier. Without a pickup, or with the feature off, no request is made and that function returns
 * undefined.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useCatchUp } from '@/app/http/use-catch-up';
import { selectSearchedSource } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { useGetNearbyDriversQuery } from '@/maps/nearby/nearby-drivers-endpoint';
import { minutesAway } from '../options/arrival-time';

const REFRESH_MS = 30_000;

/** How far away the nearest driver of each tier is. */
export function useArrivalTimes(): (tier?: string) => number | undefined {
  const { enabled = true, radius, refreshInterval = REFRESH_MS } = useAppSelector(selectNearbyDriversConfig);
  const { lat, lng } = useAppSelector(selectSearchedSource) ?? {};
  // Compares with undefined because 0 is a valid latitude or longitude.
  const pickup = lat !== undefined && lng !== undefined ? { lat, lon: lng } : undefined;
  const isVisible = useIsVisible();
  const answer = useGetNearbyDriversQuery(
    enabled && pickup ? { location: pickup, radius, travelMode: 'Taxi' } : skipToken,
    { pollingInterval: isVisible ? refreshInterval : 0 },
  );
  useCatchUp(answer, refreshInterval);
  // `currentData` is empty while a new pickup loads, so minutes never come from the previous
  // pickup's drivers.
  const { currentData: nearby } = answer;
  return tier => (nearby && pickup ? minutesAway(nearby, pickup, tier) : undefined);
}
