/*
 * Asks the ad server for the rider's ads, puts them into the store and hands the map ad's badge to
 * the shared vehicleAd. An effect repeats the checks when the user, the city, the location's
 * presence or a switch changes; once they pass, fetchAds sends the request and stores the answer.
 * What has to outlast a single mount, such as a request under way and the failures so far, lives
 * in the module's fetching object. A logout or a change of user raises its generation, which cuts
 * off requests already sent.
 */
import { useEffect, useEffectEvent } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { setAdConfigUrl } from '@/app/http/ad-urls';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { logOut } from '@/app/rider/auth-slice';
import { selectUserId, selectUserProfile } from '@/app/rider/user-selectors';
import { selectCurrentLocationCoords, selectOperatingCity } from '@/app/session/session-selectors';
import { onAction } from '@/app/store/device-writes';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { buildCustomerTags } from '@/config/app-icon/customer-tags';
import { getCityStdCode } from '@/config/cities';
import { selectPackageId } from '@/config/selectors';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { vehicleAd } from '@/maps/markers/vehicle-ad';
import { deviceInfo } from '@/platform/device/device-info';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { buildSetting } from '@/platform/settings/build-settings';
import {
  type AdPlacement,
  selectIsAdConfigLoaded,
  selectTopAdByPlacement,
  setAdConfig,
} from '../ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '../ad-units';
import { selectAdsConfig } from '../ads-config';
import { toMapVehicleAd } from '../map/map-vehicle-ad';
import { type AdConfigRequest, adConfigApi } from './ad-server';

/**
 * Counts failures in a row for one user; a success or a new start sets the count back to 0.
 */
const MOST_FAILURES = 3;
/**
 * Five characters name a cell about 5 km across, so the request carries an area and not the exact
 * coordinates.
 */
const GEOHASH_LENGTH = 5;

/** Shared by all that mount the hook. Answers to requests of an earlier `generation` are dropped. */
const fetching = { isInFlight: false, failures: 0, userId: null as string | null, generation: 0 };

/**
 * Clearing isInFlight lets the next user ask at once, while the raised generation keeps the old
 * request from writing its result.
 */
function startAnew(userId: string | null) {
  Object.assign(fetching, { isInFlight: false, failures: 0, userId });
  fetching.generation++;
}
const resetAdConfigFetchState = () => startAnew(null);
// The hook may be unmounted at logout, so the answer to a request that is still under way is dropped here.
onAction(logOut, resetAdConfigFetchState);

/**
 * All three keys must be there, so a bare placement that happens to have a data field is not
 * unwrapped.
 */
const isWrappedResponse = (value: unknown): value is { data: unknown } =>
  typeof value === 'object' && value !== null && ['success', 'data', 'statusCode'].every(key => key in value);

/** The answer's placements, which may come wrapped or as a single one. */
function placementsOf(answer: unknown): AdPlacement[] {
  const content = isWrappedResponse(answer) ? answer.data : answer;
  return Array.isArray(content) ? content : [content as AdPlacement];
}

async function fetchAds(request: AdConfigRequest) {
  // Remembered before the wait: if a request starts in generation 4 and a logout makes it 5, the
  // two differ when the answer comes and it is dropped.
  const { generation } = fetching;
  fetching.isInFlight = true;
  try {
    // Has to come before the dispatch, because the endpoint asks for the address when it builds
    // its request. An empty remote text falls back to the build's setting.
    setAdConfigUrl(remoteConfig.getText('ad_config_url') || buildSetting('AD_CONFIG_URL'));
    const query = adConfigApi.endpoints.getAdConfig.initiate(request, { forceRefetch: true });
    const answer = await answerOf(dispatch(query));
    if (generation !== fetching.generation) return;
    fetching.failures = 0;
    dispatch(setAdConfig(placementsOf(answer)));
  } catch (error) {
    if (generation !== fetching.generation) return;
    // No retry is scheduled here; the next attempt waits until the effect runs again.
    fetching.failures++;
    const reason = error instanceof Error ? error.message : JSON.stringify(error);
    logger.logError(`[AdConfig] Failed to fetch ad configuration: ${reason}`, 'AdConfig');
  } finally {
    // Without this test, an old request that ends late would clear the flag of a newer one and let
    // another start beside it.
    if (generation === fetching.generation) fetching.isInFlight = false;
  }
}

/** Asks the ad server once for the rider's ads, as soon as it is known who and where the rider is. */
function useAdConfigFetch({ requireLocation = true } = {}) {
  const city = useAppSelector(selectOperatingCity);
  const { enabled } = useAppSelector(selectAdsConfig);
  const isLoaded = useAppSelector(selectIsAdConfigLoaded);
  const hasLocation = useAppSelector(state => !!selectCurrentLocationCoords(state)?.coords);
  const userId = useAppSelector(selectUserId) ?? null;
  const location = useAppSelector(selectCurrentLocationCoords);
  const tags = useAppSelector(state => selectUserProfile(state)?.customerTags);

  const run = useEffectEvent(() => {
    // Has to come before fetching is read, or the new user would inherit the failures and the
    // pending request of the one before.
    if (userId !== fetching.userId) startAnew(userId);
    const { isInFlight: isFetching, failures: retries } = fetching;
    const known = { isAdConfigLoaded: isLoaded, city, hasUserId: userId !== null, enabled };
    logEvent('AD_CONFIG_STATE', { ...known, locationCoords: location, isFetching, retries });
    if (!userId || !city || city === 'default' || !enabled || isLoaded) return;
    if ((requireLocation && !hasLocation) || isFetching || retries >= MOST_FAILURES) return;

    const coords = location?.coords;
    const request: AdConfigRequest = {
      package_name: selectPackageId(store.getState()),
      city: getCityStdCode(city),
      os: 'android',
      app_version: deviceInfo.appVersion,
      customer_tags: tags ? buildCustomerTags(tags) : undefined,
      metadata: coords && {
        geohash: encodeGeoHash(coords.latitude, coords.longitude, GEOHASH_LENGTH),
      },
    };
    logEvent('AD_CONFIG_REQUEST', { requestBody: request });
    // The user's id is added only after the logging, so the logged request body does not hold it.
    void fetchAds({ ...request, user_id: userId });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may be what the request waited for
  useEffect(run, [city, enabled, isLoaded, hasLocation, requireLocation, userId]);
}

/** Fetches the ads beside the screens. The vehicles on all maps wear theirs. */
export function AdConfigFetch() {
  useAdConfigFetch();
  const item = useAppSelector(state => selectTopAdByPlacement(state, AD_VIEW_UNIT_IDS.MAP_VEHICLE_AD));
  useEffect(() => {
    // The badge is kept outside React, so the cleanup has to take it back when the item changes or
    // the component unmounts.
    vehicleAd.set(toMapVehicleAd(item)?.badge);
    return () => vehicleAd.set(undefined);
  }, [item]);
  return null;
}
