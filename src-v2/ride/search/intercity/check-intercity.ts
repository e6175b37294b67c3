import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import type { LatLong, LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { checkForInterCityLegacy } from '@/places/addresses/location-transforms';
import { intercityApi } from './intercity-endpoint';

type Places = readonly (LocationObject | null)[];

/** The answer that the places' own cities give, where the edition goes by them. */
function localAnswer(source: LocationObject | null, stops: Places): boolean | undefined {
  const { appType, uiConfig } = selectAppConfig(store.getState());
  if (!uiConfig.enableLegacyIntercityCheck) return undefined;
  const verdict = checkForInterCityLegacy(source, stops);
  return verdict === 'Unknown' && appType !== 'multimodal' ? undefined : verdict === 'Intercity';
}

async function isOutOfTown(pickupLatLong: LatLong, mbDropLatLong: LatLong) {
  const { initiate } = intercityApi.endpoints.serviceabilityIsInterCityPost;
  try {
    const request = dispatch(initiate({ pickupLatLong, mbDropLatLong }, { forceRefetch: true }));
    const found = await answerOf(request);
    return found.isInterCity && !found.isCrossCity;
  } catch (error) {
    logger.info('IS_INTERCITY_REQ_ERROR', error);
    return false;
  }
}

const pointOf = (place: LocationObject): LatLong | undefined =>
  place.lat && place.lng ? { lat: place.lat, lon: place.lng } : undefined;

/** Whether a trip leaves its city. `isWanted` is asked before each call: when it says no, the answer is of no use. */
export async function leavesCity(
  source: LocationObject | null,
  stops: Places,
  isWanted = () => true,
): Promise<boolean> {
  const known = localAnswer(source, stops);
  if (known !== undefined) return known;
  const points = [source, ...stops].flatMap(place => (place ? [pointOf(place)] : []));
  for (const [i, to] of points.entries()) {
    const from = points[i - 1];
    if (!from || !to) continue;
    if (!isWanted()) return false;
    if (await isOutOfTown(from, to)) return true;
  }
  return false;
}

/** The same for the trip that the rider has just put together; one within the city is no longer one out of town. */
export async function checkInterCity(source: LocationObject | null, stops: Places): Promise<boolean> {
  const isInterCity = await leavesCity(source, stops);
  if (!isInterCity && store.getState().session.fareProductType === 'INTERCITY') {
    dispatch(sessionActions.setFareProductType(null));
    dispatch(sessionActions.clearScheduledTripTimes());
  }
  return isInterCity;
}
