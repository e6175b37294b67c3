import { useEffect, useEffectEvent } from 'react';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { askCarPosition } from '@/booking/car-position';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectRideWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { passengerOf } from '@/booking/who-rides';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { getCurrentLocation } from '@/places/location/current-position';
import { rideOfSos, selectIsSosOfUnknown } from '@/safety/sos/sos-ride';
import { selectIsSosRunning, selectSos, sosActions } from '@/safety/sos/sos-slice';

const LOOK_EVERY_MS = 60_000;

/** Where the car and the phone are at the same moment, or nothing if the car's position is an old one. */
async function positionsOf(rideId: string) {
  const car = await askCarPosition(rideId);
  const carAt = Date.parse(car.lastUpdate);
  if (serverNow() - carAt > LOOK_EVERY_MS) return undefined;
  const phone = fromLatLng((await getCurrentLocation()).coords);
  return { car, phone, carAgeMs: Math.max(0, serverNow() - carAt) };
}

const subjectOf = (state: AppState, bookingId: string) =>
  rideOfSos(state, bookingId, selectSos(state).raisedAt);

/** Notes whether the phone goes along with the car of a ride that is on, until it has. */
export function useWhoRides(bookingId: string) {
  const rideId = useAppSelector(state => selectRideIdWithBookingId(state, bookingId));
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, bookingId));
  const passenger = useAppSelector(state => selectRideWithId(state, rideId).passenger);
  const isOn = !!booking && stageOf(booking) === 'riding';
  const isSosOfUnknown = useAppSelector(state => selectIsSosOfUnknown(state, rideId));
  const inNeed = useAppSelector(state =>
    isSosOfUnknown && booking && (!isOn || !!passenger) ? subjectOf(state, bookingId).passenger : 'unknown',
  );
  const noteSubject = () => {
    const state = store.getState();
    if (selectIsSosOfUnknown(state, rideId)) dispatch(sosActions.setSosSubject(subjectOf(state, bookingId)));
  };
  // Its driver may have left with the rider, and without starting the ride. Where the car is by now tells.
  const isCarWanted = inNeed === 'other' && !passenger;
  const canTell = inNeed !== 'unknown' && !isCarWanted;
  const onCanTell = useEffectEvent(noteSubject);
  useEffect(() => {
    if (canTell) onCanTell();
  }, [canTell]);
  usePolling({
    callApiFn: askCarPosition,
    params: rideId ?? '',
    pollingInterval: LOOK_EVERY_MS,
    postApiCall: noteSubject,
    enable: isCarWanted,
  });
  usePolling({
    callApiFn: positionsOf,
    params: rideId ?? '',
    pollingInterval: LOOK_EVERY_MS,
    // An SOS keeps whom it is about, and needs the line for itself.
    conditionToCall: () => isSosOfUnknown || !selectIsSosRunning(store.getState()),
    async postApiCall(found) {
      const payload = found && passengerOf(found.phone, found.car, booking?.fromLocation, found.carAgeMs);
      // While the phone was locked, the ride may have ended, and its car gone on.
      if (payload === 'other' && passenger !== 'other')
        await dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, { track: false }));
      const now = selectBookingDetailsWithId(store.getState(), bookingId);
      if (payload && now && stageOf(now) === 'riding')
        dispatch(rideActions.setPassenger({ id: rideId, payload }));
    },
    enable: !!rideId && isOn && passenger !== 'rider',
  });
}
