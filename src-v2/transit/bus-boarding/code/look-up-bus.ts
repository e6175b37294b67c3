/*
 * Asks the backend for the bus with a typed code, logs how that went, and turns the answer or the
 * error into a road for the caller. For roads that go on with this bus, the data is put into the
 * `busOtp` state under its code. The rider's position follows later from a task that nobody waits
 * for, so a slow location doesn't hold up the lookup. A failed request is returned as a value with
 * `error` set and does not reject.
 */
import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { transitLookupApi } from '@/app/endpoints/transit-lookup';
import { answerOf } from '@/app/http/answer-of';
import { selectValidBusOtpLastClickLocation } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { getBestPossibleLocation } from '@/places/location/current-position';
import { busOtpActions } from './bus-otp-slice';
import { type BusRoad, roadOf } from './bus-road';

const { publicTransportVehicleDataVehicleTypeVehicleNumberGet: vehicleData } = transitLookupApi.endpoints;

/** Where the rider is, asked for once. The stops show meanwhile. */
async function placeRider(otp: string) {
  // A location that is still valid in the session spares asking the device for one.
  const known = selectValidBusOtpLastClickLocation(store.getState());
  const position = known ?? (await quietly('The rider’s stop is unknown:', getBestPossibleLocation))?.coords;
  // Read again after the wait, because the entry of this code may have gone meanwhile; the
  // position is then dropped.
  const isStillOnBus = !!store.getState().busOtp[otp];
  if (position && isStillOnBus)
    dispatch(busOtpActions.setRiderPosition({ otp, payload: fromLatLng(position) }));
}

/**
 * The data must be stored first: `placeRider` writes a position only if `busOtp` already has an
 * entry for this code.
 */
function keepBus(otp: string, data: PublicTransportData) {
  dispatch(busOtpActions.setBusOtpData({ otp, payload: data }));
  void placeRider(otp);
}

interface FoundBus {
  road: BusRoad;
  data?: PublicTransportData;
  /** Why there is no data. */
  error?: unknown;
}

/**
 * Asks for the bus with this code, keeps what the next screens show of it, and tells where the rider goes on.
 */
export async function lookUpBus(otp: string): Promise<FoundBus> {
  const request = {
    vehicleType: 'BUS',
    vehicleNumber: otp,
    newServiceTiers: ['PREMIUM', 'SHUTTLE'],
  } as const;
  try {
    // `forceRefetch` goes past a cached answer, so typing the same code again asks the backend
    // again. The tiers are copied because `as const` made the list readonly.
    const data = await answerOf(
      dispatch(
        vehicleData.initiate(
          { ...request, newServiceTiers: [...request.newServiceTiers] },
          { forceRefetch: true },
        ),
      ),
    );
    logPrefixEvent('VR_BUS_OTP_BOOK', 'success', { otp });
    const road = roadOf({ data });
    // For the other roads nothing is stored and the rider isn't located, though the data is still
    // returned.
    if (road.to === 'stops' || road.to === 'historicRoute' || road.to === 'touristPass') keepBus(otp, data);
    return { road, data };
  } catch (error) {
    // Also reached when a step after the answer throws, such as `roadOf`; such a lookup then has
    // both a success and a failure in the log.
    logPrefixEvent('VR_BUS_OTP_BOOK', 'failure', { otp });
    const road = roadOf({ error });
    if (road.to === 'routeSearch') logEvent('VR_WRONG_BUS_OTP_FALLBACK');
    return { road, error };
  }
}
