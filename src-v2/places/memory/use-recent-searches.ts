/*
 * Picks either the older stored list or the location memory as the source of recent places, and
 * joins the memory's two lists without repeats.
 */
import { useState } from 'react';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { fetchRecents } from './legacy-recents';
import { selectIsMemoryUsed, selectRecentSearches, selectTripDestinations } from './memory-selectors';

/** The places used last: those searched for, newest first, then the ends of earlier trips. */
export function useRecentSearches(): readonly LocationObject[] {
  // The initialiser runs on the first render only, so this list stays the same while the component
  // is mounted.
  const [stored] = useState(() => fetchRecents() ?? []);
  const isMemoryUsed = useAppSelector(state => selectIsMemoryUsed(state, 'recentSearches'));
  const searched = useAppSelector(selectRecentSearches);
  const travelled = useAppSelector(selectTripDestinations);
  if (!isMemoryUsed) return stored;
  // With A and B searched for and trips to B and C, the result is A, B, C: the searched entry wins
  // over the trip.
  return [...searched, ...travelled.filter(trip => !searched.some(place => isSamePlace(place, trip)))];
}
