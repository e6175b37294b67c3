import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { ageOfFix } from '@/app/session/fix-age';
import type { LatLong } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import type { PositionFix } from '@/app/session/session-state';
import { store } from '@/app/store/store';
import { isYetToBegin } from '@/booking/booking-kind';
import { askCarPosition, knownCarPosition } from '@/booking/car-position';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectBookingDetailsWithId, selectBookingIdOfRide } from '@/booking/store/booking-selectors';
import { endOfRide } from '@/booking/who-rides';
import { getCurrentLocation, positionAt } from '@/places/location/current-position';
import { standInPosition } from '@/places/location/mock-position';
import { isExact, isVaguerThan } from '@/places/location/vague-position';
import { type DevicePosition, devicePosition } from '@/platform/location/device-position';
import type { SosCreateBody } from './sos-endpoints';
import { type SosFlow, type SosRide, selectSos, type UnsentSos } from './sos-slice';

let newest: DevicePosition | undefined;
/** An earlier one, for which the newest is too vague to be news. */
let better: DevicePosition | undefined;

export function notePosition(position: DevicePosition | undefined) {
  if (!position || position.timestamp < (newest?.timestamp ?? 0)) return;
  better = [better, newest].find(known => known && holdsAgainst(known, position));
  newest = position;
}

type AboutRide = Omit<SosRide, 'isRideEnded'>;

/**
 * Neither help nor friends are sent to where the phone was longer ago, as before its
 * location was turned off or refused.
 */
const OLDEST_MS = 30 * 60_000;
/** A car has driven on since then. */
const OLDEST_IN_CAR_MS = 2 * 60_000;
/** Whoever was found exactly longer ago may have gone on since, within what a vague position covers. */
const HOLDS_MS = 5 * 60_000;

const holdsAgainst = (known: PositionFix, newer: PositionFix) =>
  ageOfFix(known) < HOLDS_MS && isVaguerThan(newer, known);

function recentFix(oldestMs = OLDEST_MS): PositionFix | undefined {
  const standIn = standInPosition();
  if (standIn) return positionAt(standIn);
  const [latest, ...others] = [newest, better, selectCurrentLocationCoords(store.getState())]
    .filter(fix => !!fix)
    .filter(fix => ageOfFix(fix) < oldestMs)
    .sort((a, b) => ageOfFix(a) - ageOfFix(b));
  return latest && (others.find(other => holdsAgainst(other, latest)) ?? latest);
}

/** Where this phone is, unless it was found too long ago. */
export function recentPosition(oldestMs?: number): LatLong | undefined {
  const { coords } = recentFix(oldestMs) ?? {};
  return coords && { lat: coords.latitude, lon: coords.longitude };
}

/**
 * Whether help is needed where the ride's car is: the rider has booked it for somebody who sits in it, or
 * sits in it with a phone that can't tell where it is. Whoever was let out isn't there any more.
 */
function isInCar({ rideId, passenger }: AboutRide) {
  const ride = selectRideDetailsWithId(store.getState(), rideId);
  if (passenger === 'other') return !isYetToBegin(ride) && ride?.status !== 'COMPLETED';
  return ride?.status === 'INPROGRESS' && !recentPosition(OLDEST_IN_CAR_MS);
}

/** Asks where the car is, if help is needed there. */
export async function lookForCar(ride: AboutRide) {
  const { rideId } = ride;
  if (rideId && isInCar(ride))
    await quietly('The car’s position is not known:', () => askCarPosition(rideId));
}

/** Asks for the position ahead of time, as when a countdown begins: an SOS never waits for one. */
export function warmUpPosition() {
  for (const asked of [devicePosition.lastKnown(), getCurrentLocation()]) asked.then(notePosition, () => {});
  void lookForCar(selectSos(store.getState()));
}

/**
 * Where somebody is for whom the rider has booked a ride: at its pickup until it begins, and then where the
 * car was last seen. After a restart that isn't known, and the ride may have ended meanwhile.
 */
function passengerPosition({ bookingId, rideId }: AboutRide): LatLong | undefined {
  const state = store.getState();
  const { fromLocation } = selectBookingDetailsWithId(state, bookingId) ?? {};
  const ride = selectRideDetailsWithId(state, rideId);
  const pickup = fromLocation && { lat: fromLocation.lat, lon: fromLocation.lon };
  if (isYetToBegin(ride)) return pickup;
  const end = ride?.status === 'COMPLETED' ? endOfRide(state, bookingId) : undefined;
  return knownCarPosition(rideId) ?? end ?? pickup;
}

/**
 * Where help is needed: with the rider, or with whom the SOS is about. Nothing is
 * better than a place from hours ago.
 */
function positionFor(ride: AboutRide) {
  if (ride.passenger === 'other') return passengerPosition(ride);
  const state = store.getState();
  const hasLeftCar = selectRideDetailsWithId(state, ride.rideId)?.status === 'COMPLETED';
  return (
    (isInCar(ride) ? knownCarPosition(ride.rideId) : undefined) ??
    recentPosition() ??
    (hasLeftCar ? endOfRide(state, ride.bookingId) : undefined)
  );
}
export const positionOfSos = () => positionFor(selectSos(store.getState()));

/** How long the address of a car that hasn't been seen yet waits for its position. */
const CAR_MS = 4000;

/**
 * The same for an address that is read out to whoever comes: a car that hasn't been seen since the start is
 * waited for, and a vague position of the phone would name a wrong street.
 */
export async function findPositionFor(ride: SosRide) {
  const isFound = lookForCar(ride);
  if (!knownCarPosition(ride.rideId)) await Promise.race([isFound, wait(CAR_MS)]);
  const [place, phone, fix] = [positionFor(ride), recentPosition(), recentFix()];
  const isPhones = place?.lat === phone?.lat && place?.lon === phone?.lon;
  return isPhones && fix && !isExact(fix) ? undefined : place;
}

export const getSafetyCreatePostBody = (
  rideId: string | undefined,
  flow: SosFlow,
  triggerApiList: UnsentSos['triggerApiList'],
): SosCreateBody => ({
  customerLocation: positionFor({
    rideId,
    bookingId: selectBookingIdOfRide(store.getState(), rideId),
    passenger: 'unknown',
  }),
  flow,
  isRideEnded: false,
  notifyAllContacts: false,
  rideId,
  triggerApiList,
});
