import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import type { LatLong } from '@/app/session/places';
import { store } from '@/app/store/store';
import { askCarPosition, knownCarPosition } from '@/booking/car-position';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { endOfRide } from '@/booking/who-rides';
import { getCurrentLocation } from '@/places/location/current-position';
import { standInPosition } from '@/places/location/mock-position';
import { type DevicePosition, devicePosition } from '@/platform/location/device-position';
import type { SosCreateBody } from './sos-endpoints';
import { type SosFlow, type SosRide, selectSos, type UnsentSos } from './sos-slice';

let newest: DevicePosition | undefined;

export function notePosition(position: DevicePosition | undefined) {
  if (position && position.timestamp >= (newest?.timestamp ?? 0)) newest = position;
}

/**
 * Asks where the car is in which somebody sits for whom the rider has booked it. Once they were let out, it drives on
 * without them.
 */
export async function lookForCar({ rideId, isForOther }: SosRide) {
  const status = selectRideDetailsWithId(store.getState(), rideId)?.status;
  if (!rideId || !isForOther || status === 'NEW' || status === 'COMPLETED') return;
  await quietly('The car’s position is not known:', () => askCarPosition(rideId));
}

/** Asks for the position ahead of time, as when a countdown begins: an SOS never waits for one. */
export function warmUpPosition() {
  for (const asked of [devicePosition.lastKnown(), getCurrentLocation()]) asked.then(notePosition, () => {});
  void lookForCar(selectSos(store.getState()));
}

/**
 * Where somebody is for whom the rider has booked a ride: at its pickup until it begins, and then where the car was last
 * seen. After a restart that isn't known, and the ride may have ended meanwhile.
 */
function passengerPosition({ bookingId, rideId }: SosRide): LatLong | undefined {
  const state = store.getState();
  const { fromLocation } = selectBookingDetailsWithId(state, bookingId) ?? {};
  const status = selectRideDetailsWithId(state, rideId)?.status;
  const pickup = fromLocation && { lat: fromLocation.lat, lon: fromLocation.lon };
  if (status === 'NEW') return pickup;
  const end = status === 'COMPLETED' ? endOfRide(state, bookingId) : undefined;
  return knownCarPosition(rideId) ?? end ?? pickup;
}

/** The newest position that has come, else the last one the app knew; nothing when it never knew one. */
export function knownPosition(): LatLong | undefined {
  const standIn = standInPosition();
  if (standIn) return standIn;
  if (newest) return { lat: newest.coords.latitude, lon: newest.coords.longitude };
  const { currentLocation, lastKnownLocation } = store.getState().session;
  const { lat, lng } = currentLocation ?? lastKnownLocation ?? {};
  return typeof lat === 'number' && typeof lng === 'number' ? { lat, lon: lng } : undefined;
}

/** Where help is needed: with the rider, or with whom the SOS is about. */
const positionFor = (ride: SosRide) => (ride.isForOther ? passengerPosition(ride) : knownPosition());
export const positionOfSos = () => positionFor(selectSos(store.getState()));

/** How long the address of a car that hasn't been seen yet waits for its position. */
const CAR_MS = 4000;

/** The same, but a car that hasn't been seen since the start is asked for first. */
export async function findPositionFor(ride: SosRide) {
  if (!knownCarPosition(ride.rideId)) await Promise.race([lookForCar(ride), wait(CAR_MS)]);
  return positionFor(ride);
}

export const getSafetyCreatePostBody = (
  rideId: string | undefined,
  flow: SosFlow,
  triggerApiList: UnsentSos['triggerApiList'],
): SosCreateBody => ({
  customerLocation: knownPosition(),
  flow,
  isRideEnded: false,
  notifyAllContacts: false,
  rideId,
  triggerApiList,
});
