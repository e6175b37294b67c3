/*
 * Fetches a route chosen by name and stores it under the key of a bus code, so that it can be read
 * like a bus that was found by its code. Given no route, it looks up the bus itself, which may
 * lead on to another screen. Loads run when the inputs change or on refetch; one that has been
 * overtaken writes nothing. Stored transport data fills in what the fetched route leaves out.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { PublicTransportData, TransportRoute } from '@/api/entities/transit/public-transport-data';
import type { FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import { latestRun } from '@/app/async/latest-only';
import { logger } from '@/app/log/logger';
import { goBack, replace } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import {
  selectCurrentLocationCoords,
  selectOperatingCity,
  selectValidBusOtpLastClickLocation,
} from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { busOtpActions, isFoundLately } from '../../bus-boarding/code/bus-otp-slice';
import { codeTexts } from '../../bus-boarding/code/code-texts';
import { lookUpBus } from '../../bus-boarding/code/look-up-bus';
import { openPremiumBus } from '../../bus-boarding/code/onward';
import { getFrfsRouteWithCache } from '../../network/leg-route';
import { findRouteByCode } from '../../network/network-lookups';
import { convertFrfsStationToTransportStation } from '../../network/stop-conversions';
import { mapCityToFrfsCityType } from '../../network/transit-city';
import { getTransportData, whenTransportDataIsThere } from '../../network/transport-data-store';

interface RouteToLoad {
  routeCode: string | undefined;
  otp: string;
  vehicleType?: 'BUS';
  /** Used while the operating city isn't known. */
  city?: string;
  skip?: boolean;
}

/**
 * Builds a small network of one route. The order of the fetched stops becomes their sequence,
 * counted from 1, so three stops get 1, 2 and 3.
 */
function asBusData(
  { code, shortName, longName, stops }: FRFSRouteAPI,
  vehicleType: string,
): PublicTransportData {
  // Caught in load, where it becomes the error state.
  if (!Array.isArray(stops)) throw new Error('Invalid route data: missing or invalid stops array');
  // The fetched route has no such fields as reverseRoute, so they are kept from the stored route.
  // What was fetched is spread after them and wins.
  const known: Partial<TransportRoute> | undefined = findRouteByCode(code, getTransportData()?.routes ?? []);
  return {
    publicTransportConfigVersion: '',
    routes: [{ ...known, code, shortName, longName, vehicleType }],
    stations: stops.map(stop => convertFrfsStationToTransportStation(stop, vehicleType)),
    routeStopMappings: stops.map((stop, at) => ({
      routeCode: code,
      stopCode: stop.code,
      sequenceNum: at + 1,
    })),
  };
}

function positionOf() {
  const state = store.getState();
  // The place of a still valid click goes before the current position. With neither, the stored
  // rider position is undefined.
  const at = selectValidBusOtpLastClickLocation(state) ?? selectCurrentLocationCoords(state)?.coords;
  return at ? { lat: at.latitude, lon: at.longitude } : undefined;
}

/**
 * Loads a route that the rider has chosen by name, as if a bus on it had been found by its code. Without a
 * route, it loads the bus with that code, unless it was found just now.
 */
export function useFrfsRouteDataForBusOtp({
  routeCode,
  otp,
  vehicleType = 'BUS',
  city = 'Chennai',
  skip = false,
}: RouteToLoad) {
  const [state, setState] = useState<{ isLoading: boolean; error: unknown; isSuccess: boolean }>({
    isLoading: false,
    error: null,
    isSuccess: false,
  });
  // latestRun is passed as the initializer, so it runs once and all loads of this component are
  // compared with each other.
  const [beginLoading] = useState(latestRun);
  const isStillHere = useStillHere();

  async function load() {
    // Asked again after each wait, because a newer load may have begun meanwhile and the older
    // answer must not overwrite it.
    const isLatest = beginLoading();
    // A bus found lately stops only a load without a route. A chosen route is fetched even where
    // its key already holds data.
    if (skip || (!routeCode && (!otp || isFoundLately(store.getState().busOtp[otp])))) return;
    setState({ isLoading: true, error: null, isSuccess: false });
    if (!routeCode) {
      const { data, road, error } = await lookUpBus(otp);
      if (!isLatest()) return;
      // Only a link or a banner leads here with the code of such a bus.
      if (road.to === 'premiumBus' && isStillHere()) return openPremiumBus(road.route, otp, data, replace);
      // Going back is right only while the rider is still on this screen; otherwise it would close
      // another one. In that case the load just ends with its result below.
      if (road.to === 'scheduledTrip' && isStillHere()) {
        showToast(codeTexts.BusOnScheduledTrip, { durationMs: 5000 });
        return goBack();
      }
      return setState({ isLoading: false, error: error ?? null, isSuccess: !!data });
    }
    const { data, error } = await getFrfsRouteWithCache({
      routeCode,
      platformType: 'MULTIMODAL',
      city: mapCityToFrfsCityType(selectOperatingCity(store.getState()) || city),
      vehicleType,
    });
    // asBusData reads the stored routes, so they must be there first. The check for a newer load
    // comes after this wait too.
    await whenTransportDataIsThere();
    if (!isLatest()) return;
    if (!data) {
      logger.error('FRFS route API error:', error);
      return setState({ isLoading: false, error, isSuccess: false });
    }
    try {
      const payload = asBusData(data, vehicleType);
      dispatch(busOtpActions.setBusOtpData({ otp, payload }));
      // Stored beside the route under the same key, as the position at the time of loading.
      dispatch(busOtpActions.setRiderPosition({ otp, payload: positionOf() }));
      setState({ isLoading: false, error: null, isSuccess: true });
    } catch (problem) {
      logger.error('Error processing FRFS route data:', problem);
      setState({ isLoading: false, error: problem, isSuccess: false });
    }
  }

  // Lets the effect call the newest load without depending on it, as load is a new function on
  // every render.
  const start = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these makes it another route
  useEffect(() => void start(), [routeCode, otp, vehicleType, city, skip]);
  // A refetch passes the same checks as the first load, so without a route it does nothing for a
  // bus found lately.
  return { ...state, refetch: load };
}
