import { useState } from 'react';
import { latestOnly } from '@/app/async/latest-only';
import type { LocationObject } from '@/app/session/places';
import { isMapsLink, noteMapsLink, readLocationInput } from '../maps-links/read-location-input';
import { recentSearches } from '../memory/recent-searches';
import { findPlaces, type PlaceSearch, placeInLink } from './find-places';

/** What a list of found places is at. */
export const LocationSearchOptions = {
  LOADING: 0,
  /** No text, and nothing that was used before. */
  EMPTY_INPUT: 1,
  RECENTS: 2,
  LOCATIONS_FOUND: 3,
  LOCATIONS_NOT_FOUND: 4,
  /** The backend didn't answer. The list has at most what a pasted link says itself. */
  FAILED: 5,
} as const;
export type LocationSearchOptions = (typeof LocationSearchOptions)[keyof typeof LocationSearchOptions];

interface PredictionList {
  data: LocationObject[];
  locationSearchStatus: LocationSearchOptions;
  /** Why the search has failed. */
  error?: unknown;
  /** A pasted link is being read. */
  isResolvingLink: boolean;
  /** The pasted link leads to no place. */
  isLinkUnreadable: boolean;
}

const { LOADING, EMPTY_INPUT, RECENTS, LOCATIONS_FOUND, LOCATIONS_NOT_FOUND, FAILED } = LocationSearchOptions;

const blank: PredictionList = {
  data: [],
  locationSearchStatus: LOADING,
  isResolvingLink: false,
  isLinkUnreadable: false,
};

const finder = () =>
  latestOnly(async (search: PlaceSearch) => {
    const input = await readLocationInput(search.input);
    try {
      return { input, data: await findPlaces(search, input) };
    } catch (error) {
      return { input, data: isMapsLink(search.input) ? placeInLink(input) : [], failure: { error } };
    }
  });

/**
 * The places that a text could mean, and the function that asks for them. Only
 * the latest question is answered.
 */
export function useLocationPredictions() {
  const [find] = useState(finder);
  const [list, setList] = useState(blank);

  const fetchPredictions = async (search: PlaceSearch) => {
    const isLink = isMapsLink(search.input);
    const emptyStatus = recentSearches() ? RECENTS : EMPTY_INPUT;
    const isEmpty = !search.input.trim();
    if (isEmpty) setList({ ...blank, locationSearchStatus: emptyStatus });
    else if (isLink) setList({ ...blank, isResolvingLink: true });
    // What was found last stays in sight until there is an answer.
    else setList(({ data }) => ({ ...blank, data }));

    try {
      const found = await find(search);
      if (!found) return;
      const { data, input, failure } = found;
      if (failure) return setList({ ...blank, data, locationSearchStatus: FAILED, ...failure });
      const isFound = data.length > 0;
      const foundStatus = isFound ? LOCATIONS_FOUND : LOCATIONS_NOT_FOUND;
      const isLinkUnreadable = isLink && !noteMapsLink(input, isFound);
      setList({
        ...blank,
        data,
        locationSearchStatus: isEmpty ? emptyStatus : foundStatus,
        isLinkUnreadable,
      });
    } catch (error) {
      setList({ ...blank, locationSearchStatus: FAILED, error });
    }
  };
  return [fetchPredictions, list] as const;
}

/** What has become of a pasted link, while it shows no place. */
export type LinkState = 'resolving' | 'unreadable';

export function linkStateOf({ isResolvingLink, isLinkUnreadable }: PredictionList): LinkState | undefined {
  if (isResolvingLink) return 'resolving';
  return isLinkUnreadable ? 'unreadable' : undefined;
}
