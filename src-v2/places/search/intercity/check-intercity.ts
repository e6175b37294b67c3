import { deadline } from '@/app/async/deadline';
import { answerOf } from '@/app/http/answer-of';
import { isNetworkError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { tellFailure } from '@/design/toast/tell-failure';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { checkForInterCityLegacy } from '../../addresses/location-transforms';
import { ANSWER_KEPT_S, intercityApi } from './intercity-endpoint';

type Places = readonly (LocationObject | null)[];

/** The answer by the cities that the places name, in editions that decide by them. */
function localAnswer(source: LocationObject | null, stops: Places): boolean | undefined {
  const { appType, uiConfig } = selectAppConfig(store.getState());
  if (!uiConfig.enableLegacyIntercityCheck) return undefined;
  const verdict = checkForInterCityLegacy(source, stops);
  return verdict === 'Unknown' && appType !== 'multimodal' ? undefined : verdict === 'Intercity';
}

async function isOutOfTown(pickupLatLong: LatLong, mbDropLatLong: LatLong) {
  const { initiate } = intercityApi.endpoints.serviceabilityIsInterCityPost;
  const request = dispatch(initiate({ pickupLatLong, mbDropLatLong }, { forceRefetch: ANSWER_KEPT_S }));
  const found = await answerOf(request);
  return found.isInterCity && !found.isCrossCity;
}

const SHORT_TRIP_METRES = 20_000;
const LONGEST_WAIT_MS = 4000;

/**
 * Without the backend's answer, a short way or one between places of the same city counts as within the
 * city.
 */
const isLikelyWithinCity = (
  before: LocationObject | null,
  place: LocationObject,
  from: LatLong,
  to: LatLong,
) =>
  checkForInterCityLegacy(before, [place]) === 'WithinCity' || distanceMetres(from, to) <= SHORT_TRIP_METRES;

/**
 * Whether a trip leaves its city. Fails when the backend couldn't be asked and the places themselves don't
 * tell either. `isWanted` is asked before each call: when it says no, the answer is of no use.
 */
export async function leavesCity(
  source: LocationObject | null,
  stops: Places,
  isWanted = () => true,
): Promise<boolean> {
  const known = localAnswer(source, stops);
  if (known !== undefined) return known;
  const places = [source, ...stops].filter(place => place !== null);
  let failure: unknown;
  for (const [i, place] of places.entries()) {
    const before = places[i - 1] ?? null;
    const [from, to] = [latLongOf(before), latLongOf(place)];
    if (!from || !to) continue;
    if (!isWanted()) return false;
    const isLikelyWithin = isLikelyWithinCity(before, place, from, to);
    const ask = () => isOutOfTown(from, to);
    try {
      if (await (isLikelyWithin ? deadline(LONGEST_WAIT_MS, ask) : ask())) return true;
    } catch (error) {
      logger.info('IS_INTERCITY_REQ_ERROR', error);
      if (!isLikelyWithin) failure = error;
    }
  }
  if (failure) throw failure;
  return false;
}

/**
 * Asks before the trip's last place is known but for its point, so that the answer
 * is there when the trip is whole.
 */
export function askAhead(source: LocationObject | null, stops: Places) {
  // The places' cities decide first, and aren't known yet.
  if (selectAppConfig(store.getState()).uiConfig.enableLegacyIntercityCheck) return;
  leavesCity(source, stops).catch(() => undefined);
}

/**
 * Whether the trip that the rider has just put together leaves its city. If it doesn't, it is no longer
 * booked as intercity. Undefined when nobody could tell: then the rider has been told to try again, and the
 * trip must not go on.
 */
export async function checkInterCity(
  source: LocationObject | null,
  stops: Places,
): Promise<boolean | undefined> {
  let isInterCity: boolean;
  try {
    isInterCity = await leavesCity(source, stops);
  } catch (error) {
    tellFailure(
      isNetworkError(error) ? 'UnableToConnectCheckInternetTryAgain' : 'SomethingWentWrongPleaseTryAgain',
    );
    return undefined;
  }
  if (!isInterCity && store.getState().session.fareProductType === 'INTERCITY') {
    const { enableScheduledRides } = selectAppConfig(store.getState()).uiConfig;
    dispatch(sessionActions.setFareProductType(null));
    dispatch(sessionActions.setDropTime(null));
    // The pickup time stays where the search shows it. Elsewhere rides within the city are for now only.
    if (!enableScheduledRides) dispatch(sessionActions.clearPickupTime());
  }
  return isInterCity;
}
