import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { inOrder } from '@/app/async/in-order';
import { latestRun } from '@/app/async/latest-only';
import { wasRefused } from '@/app/http/api-error';
import { atMost } from '@/app/http/connection/line';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsInUse } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getStringItem, setStringItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { getCityFromCode } from '@/config/cities';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { placeAt } from '@/places/resolve/place-at';
import { checkPtServiceable } from '@/places/resolve/transport-hours';
import type { LocationObjectAndServiceability } from '@/places/resolve/with-serviceability';
import {
  confirmPickupAnew,
  isGateLeftBehind,
  isPickupLeftBehind,
  isPickupOfRider,
} from '@/places/search/steps/pickup-of-rider';
import { prepareCity } from './prepare-city';

const RESOLVE_AFTER_METRES = 20;
/**
 * A failed look-up is tried again after this time, since a rider who stands still sends no new position. Each
 * further try waits twice as long.
 */
const FIRST_RETRY_MS = 4000;
const LONGEST_RETRY_MS = 60_000;

const NO_FAILURE: { times: number; retryAt: number; error?: unknown } = { times: 0, retryAt: 0 };
const restAfter = (times: number) => atMost(Math.min(FIRST_RETRY_MS * 2 ** times, LONGEST_RETRY_MS));

/** Logged once for each entry into a special zone, also across restarts. */
function noteSpecialZone({ specialLocation }: LocationObject) {
  const entered = getStringItem('SPECIAL_ZONE_ENTERED_ID');
  if (!specialLocation) {
    if (entered) deleteItem('SPECIAL_ZONE_ENTERED_ID');
  } else if (specialLocation.id !== entered) {
    logEvent('VR_SPECIAL_LOCATION_ENTERED', { id: specialLocation.id });
    setStringItem('SPECIAL_ZONE_ENTERED_ID', specialLocation.id);
  }
}

/** Stages in which the rider still chooses the pickup and the destination. */
const placeStages: readonly BottomSheetStage[] = [BottomSheetStage.Search, BottomSheetStage.UniversalSearch];

/** Stages that go on from both places. A few steps of the rider change nothing there. */
const tripStages: readonly BottomSheetStage[] = [
  BottomSheetStage.ConfirmPickup,
  BottomSheetStage.IntercitySearchDetails,
  BottomSheetStage.ChooseRide,
];

/**
 * Whether the pickup has yet to be where the rider is: nobody has chosen or confirmed the one that is set.
 */
function isPickupOpen(state: AppState, found: LocationObject): boolean {
  const { session } = state;
  const { bottomSheetStage: stage, searchedSource, isPickup } = session;
  if (!searchedSource) return true;
  // One that was confirmed, perhaps a street away, stays until the rider has left it.
  if (placeStages.includes(stage))
    return session.sourceSetUsingPin ? isPickupLeftBehind(session) : isPickupOfRider(session);
  const isSettled = session.sourceSetUsingPin || session.skipConfirmPickup;
  if (!tripStages.includes(stage) || isSettled) return false;
  // While the destination is confirmed the pickup is out of sight, so it can go along. A pickup's own
  // pin follows the rider by itself.
  if (stage === BottomSheetStage.ConfirmPickup) return !isPickup && isPickupOfRider(session);
  return isPickupLeftBehind(session) || isGateLeftBehind(session, found);
}

/** Puts what is known of the rider's place into the session. A pickup that the rider chose stays as it is. */
export function applyRiderPlace(found: LocationObjectAndServiceability & { location: LocationObject }) {
  const { location, ptRestrictedHours } = found;
  const city = getCityFromCode(location.serviceabilityCity ?? '');
  // The city comes first: `checkPtServiceable` compares the closing hours with its clock.
  dispatch(sessionActions.setOperatingCity(city));
  const openNow = checkPtServiceable(ptRestrictedHours);
  const isServed = location.serviceable ?? true;
  const isMetroServiceable = openNow?.isMetroServiceable ?? found.isMetroServiceable ?? true;
  const isSubwayServiceable = openNow?.isSubwayServiceable ?? found.isSubwayServiceable ?? true;
  const { bottomSheetStage, searchedSource: pickup } = store.getState().session;
  const isHome = bottomSheetStage === BottomSheetStage.Home;

  if (isHome || isPickupOpen(store.getState(), location)) {
    dispatch(
      sessionActions.sourceLocationResolved({
        city,
        location,
        isServiceable: isServed,
        isMetroServiceable,
        isSubwayServiceable,
        ptRestrictedHours,
        isCurrentLocationServiceable: isServed,
      }),
    );
    if (pickup && bottomSheetStage === BottomSheetStage.ChooseRide) confirmPickupAnew();
  } else {
    for (const action of [
      sessionActions.setCurrentLocation(location),
      sessionActions.setIsMetroServiceable(isMetroServiceable),
      sessionActions.setIsSubwayServiceable(isSubwayServiceable),
      sessionActions.setPtRestrictedHours(ptRestrictedHours),
      sessionActions.setIsCurrentLocationServiceable(isServed),
    ]) {
      dispatch(action);
    }
  }
  setStringItem('OPERATING_CITY', city.charAt(0).toUpperCase() + city.slice(1));
  void cleverTapAnalytics.setProfile({ 'Customer Location': city });
  if (isHome) noteSpecialZone(location);
}

/**
 * What was found counts until something newer has: on a slow line, a rider in a bus moves on before each
 * answer. While a city's network is fetched, they may also be back in the one before.
 */
function resolvePoint() {
  const [beginRun, beginRequest] = [latestRun(), inOrder()];
  return async (point: LatLngV2) => {
    const [isLatest, isNewer] = [beginRun(), beginRequest()];
    try {
      const found = await placeAt(fromLatLng(point), 'source');
      const arrive = await prepareCity(getCityFromCode(found.location.serviceabilityCity ?? ''));
      return isNewer('place') ? { found, arrive } : undefined;
    } catch (error) {
      if (isLatest()) throw error;
      return undefined;
    }
  };
}

/** Shared by all homes, of which two can lie over each other, so that only one of them looks up a place. */
const asked: { at?: LatLngV2; homes: number } = { homes: 0 };

/**
 * Learns the place of the given position, its city and what is served there, anew whenever that has moved on.
 */
export function useWhereRiderStands(coords: LatLngV2 | undefined) {
  const [resolve] = useState(resolvePoint);
  const [failure, setFailure] = useState(NO_FAILURE);
  const isInUse = useAppSelector(selectIsInUse);
  const isResting = failure.times > 0 && !isInUse;

  const look = useEffectEvent(async (point: LatLngV2) => {
    const last = asked.at;
    if (last && distanceMetres(fromLatLng(last), fromLatLng(point)) < RESOLVE_AFTER_METRES) return;
    asked.at = point;
    try {
      const resolved = await resolve(point);
      if (!resolved) return;
      applyRiderPlace(resolved.found);
      resolved.arrive();
      setFailure(NO_FAILURE);
    } catch (error) {
      if (wasRefused(error)) return;
      asked.at = undefined;
      setFailure(({ times }) => ({ times: times + 1, retryAt: Date.now() + restAfter(times), error }));
    }
  });
  useEffect(() => {
    asked.homes++;
    return () => {
      asked.homes--;
      if (asked.homes === 0) asked.at = undefined;
    };
  }, []);
  useEffect(() => {
    // A place that was forgotten is looked up anew, also where the rider hasn't moved.
    if (!coords) asked.at = undefined;
    if (!coords || isResting) return undefined;
    const timer = setTimeout(() => void look(coords), Math.max(0, failure.retryAt - Date.now()));
    return () => clearTimeout(timer);
  }, [coords, failure, isResting]);
  useRetryUnanswered(failure.error, () => coords && look(coords));
}
