import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds, selectRideSearch } from '@/app/rider/user-selectors';
import type { TripWishes } from '@/app/session/trip-wishes';
import type { AppState } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import {
  endOf,
  firstLiveRide,
  hasStartCode,
  isDriverAtPickupByArrival,
  isFarOff,
  isUpcomingBooking,
  plannedEndOf,
  statusOf,
} from './booking-kind';
import type { BookingRecord } from './store/booking-record';
import { selectAllBooking, selectBookingDetailsWithId } from './store/booking-selectors';
import { calledOffAt, rideLeft } from './store/booking-slice';
import { isOwnRide } from './who-rides';

type RideKind = 'plain' | 'rental' | 'intercity' | 'ambulance' | 'delivery';

const kindOfProduct: Partial<Record<string, RideKind>> = {
  RENTAL: 'rental',
  INTER_CITY: 'intercity',
  AMBULANCE: 'ambulance',
  DELIVERY: 'delivery',
};
const kindOfTag: Partial<Record<string, RideKind>> = {
  Rental: 'rental',
  InterCity: 'intercity',
  Ambulance: 'ambulance',
  Delivery: 'delivery',
};

/** What the rider has booked. An ambulance that was found among cabs is told by its vehicle alone. */
export function kindOf({ bookingDetails, tripCategory, vehicleServiceTierType }: BookingAPIEntity): RideKind {
  if (vehicleServiceTierType?.startsWith('AMBULANCE')) return 'ambulance';
  return kindOfProduct[bookingDetails.fareProductType] ?? kindOfTag[tripCategory?.tag ?? ''] ?? 'plain';
}

/**
 * How near a ride is, the nearest first: the rider sits in it, its driver waits or comes, any car of
 * the zone takes the rider with a code, it is over without or with its stars, its driver is looked for,
 * it is booked for later, it is off.
 */
const STAGES = [
  'riding',
  'waiting',
  'coming',
  'boarding',
  'ended',
  'rated',
  'searched',
  'ahead',
  'cancelled',
] as const;
type RideStage = (typeof STAGES)[number];

export function stageOf(booking: BookingAPIEntity, now = serverNow()): RideStage {
  const status = statusOf(booking);
  const ride = firstLiveRide(booking);
  if (status === 'CANCELLED' || status === 'REALLOCATED') return 'cancelled';
  if (status === 'COMPLETED') return ride?.rideRating ? 'rated' : 'ended';
  if (ride?.status === 'INPROGRESS') return 'riding';
  if (isUpcomingBooking(booking, now)) return 'ahead';
  if (ride && isDriverAtPickupByArrival(ride)) return 'waiting';
  if (ride || status === 'TRIP_ASSIGNED') return 'coming';
  return hasStartCode(booking) ? 'boarding' : 'searched';
}

interface StagedRide {
  bookingId: string;
  stage: RideStage;
  booking?: BookingAPIEntity;
}

const startOf = ({ booking }: StagedRide) =>
  Date.parse(booking?.rideScheduledTime ?? booking?.createdAt ?? '') || 0;

/**
 * Whether a driver has accepted who was looked for here, as a push may tell, and the booking
 * that names them has yet to come. The same for the code of a ride that is boarded with one.
 */
export function selectIsDriverUnnamed(state: AppState, bookingId: string): boolean {
  const booking = selectBookingDetailsWithId(state, bookingId);
  const isNameless = !booking || (stageOf(booking) === 'searched' && booking.rideList.length === 0);
  return isNameless && !!selectRideSearch(state, bookingId)?.wishes;
}

/** All rides that the rider has, the nearest first. */
function ridesOf(state: AppState): StagedRide[] {
  const now = serverNow();
  return selectActiveBookingIds(state)
    .flatMap(bookingId => {
      const booking = selectBookingDetailsWithId(state, bookingId);
      if (selectIsDriverUnnamed(state, bookingId)) return { bookingId, stage: 'coming' as const, booking };
      return booking ? { bookingId, stage: stageOf(booking, now), booking } : [];
    })
    .sort((a, b) => STAGES.indexOf(a.stage) - STAGES.indexOf(b.stage) || startOf(a) - startOf(b));
}

const OVER: readonly RideStage[] = ['ended', 'rated', 'cancelled'];
const isUnderWay = ({ stage }: StagedRide) => STAGES.indexOf(stage) < STAGES.indexOf('ended');

/**
 * The rides that have a driver, or a code with which the rider boards any car of the zone, the nearest first.
 */
export const selectRidesUnderWay = (state: AppState): string[] =>
  ridesOf(state)
    .filter(isUnderWay)
    .map(({ bookingId }) => bookingId);

/** The rides whose drivers wait at the pickup. Nothing matters more to the rider. */
export const selectWaitingRides = (state: AppState): string[] =>
  ridesOf(state).flatMap(({ stage, bookingId }) => (stage === 'waiting' ? bookingId : []));

/** Whether a ride for later has no driver, or has lost them. Only its ticket tells how it stands. */
const hasNobodyToShow = (booking: BookingAPIEntity | undefined) =>
  !!booking && stageOf(booking) === 'ahead' && !firstLiveRide(booking);

/** The ride to show: the first of `wantedIds` that the rider still has, else the nearest one. */
export function selectRideToShow(state: AppState, ...wantedIds: (string | null | undefined)[]) {
  const active = selectActiveBookingIds(state);
  const canShow = (id: string) =>
    active.includes(id) && !hasNobodyToShow(selectBookingDetailsWithId(state, id));
  return wantedIds.find(id => id && canShow(id)) ?? selectRidesUnderWay(state)[0];
}

/** Whether a ride is booked whose driver has yet to come, now or at its time. */
export const isYetToCome = (booking: BookingAPIEntity) =>
  ['coming', 'boarding', 'ahead'].includes(stageOf(booking));

/**
 * Whether a ride has yet to begin, and its driver hasn't come. One that isn't known yet is taken to be so.
 */
export function selectIsAwaited(state: AppState, bookingId: string) {
  const booking = selectBookingDetailsWithId(state, bookingId);
  return !booking || (!isDriverHere(booking) && !OVER.includes(stageOf(booking)));
}

/** Whether the rider sits in the ride, or its driver waits for them. */
export const isDriverHere = (booking: BookingAPIEntity) => ['riding', 'waiting'].includes(stageOf(booking));

/** Whether a ride is booked for a time that is still far off. Only home's card asks about it until then. */
export const isFarAhead = (booking: BookingAPIEntity) =>
  stageOf(booking) === 'ahead' && isFarOff(booking.rideScheduledTime);

/** Whether a ride for later begins within the next half hour, and has yet to get its driver. */
export const isSoon = (booking: BookingAPIEntity | undefined) =>
  !!booking && stageOf(booking) === 'ahead' && !isFarAhead(booking);

/** For so long after a ride, its driver may still be the one whom the rider needs help with. */
const JUST_LEFT_MS = 15 * 60_000;

/**
 * The rides that ended or were called off a short while ago, the last one first. They
 * may be rated, or forgotten else.
 */
export function selectRidesJustLeft(state: AppState): string[] {
  const active = selectActiveBookingIds(state);
  const leftAt = (bookingId: string, booking: BookingRecord) => {
    const { bookingDetails: details } = booking;
    const isStillShown = active.includes(bookingId) && details && OVER.includes(stageOf(details));
    return (isStillShown ? rideLeft(booking) : booking.left)?.at ?? 0;
  };
  return Object.entries(selectAllBooking(state))
    .map(([bookingId, booking]) => ({ bookingId, at: leftAt(bookingId, booking) }))
    .filter(({ at }) => serverNow() - at <= JUST_LEFT_MS)
    .sort((a, b) => b.at - a.at)
    .map(({ bookingId }) => bookingId);
}

/** Whether a ride ended so long ago that the rider may have the next one by now. */
export const isLongEnded = (booking: BookingAPIEntity) =>
  serverNow() - (endOf(booking) ?? serverNow()) > JUST_LEFT_MS;

/** Whether a ride was called off so long ago that the rider wants another trip by now, as after a night. */
export const isLongCalledOff = (booking: BookingAPIEntity) =>
  serverNow() - calledOffAt(booking) > JUST_LEFT_MS;

const DAY_MS = 24 * 60 * 60_000;

/** A ride of an earlier day whose end this phone has never heard of, as it had no connection since. */
export function isLongOver(booking: BookingAPIEntity | undefined, now = serverNow()): boolean {
  if (!booking || STAGES.indexOf(stageOf(booking, now)) >= STAGES.indexOf('ended')) return false;
  const end = plannedEndOf(booking);
  return !!end && now - end > DAY_MS;
}

const isOwn = (state: AppState) => (bookingId: string) =>
  !isLongOver(selectBookingDetailsWithId(state, bookingId)) && isOwnRide(state, bookingId);

/** Of the rides under way those that the rider takes themselves, the nearest first. */
export const selectOwnRides = (state: AppState): string[] => selectRidesUnderWay(state).filter(isOwn(state));

/**
 * The rides that the rider has now, the nearest first: they sit in it, or it comes for them; or they have
 * just left it, and no other is on. Whatever ride they are looking at has no say in this.
 */
export function selectPresentRides(state: AppState): string[] {
  if (selectRidesUnderWay(state).length > 0) return selectOwnRides(state);
  return selectRidesJustLeft(state).filter(isOwn(state));
}

/** The ride that the rider sits in. Of two, it is the one they are looking at. */
export function selectRideInside(state: AppState, wished?: string): string | undefined {
  const inside = ridesOf(state).flatMap(({ stage, bookingId }) => (stage === 'riding' ? bookingId : []));
  return inside.find(id => id === wished) ?? inside.find(isOwn(state));
}

const productOf = {
  plain: null,
  delivery: null,
  rental: 'RENTAL',
  intercity: 'INTERCITY',
  ambulance: 'AMBULANCE',
};

/** What a search for the same kind of ride needs beside the places. */
export function wishesOf(booking: BookingAPIEntity) {
  const kind = kindOf(booking);
  const { isPetRide = false, estimatedDuration: duration, estimatedDistance: distance } = booking;
  const wishes = {
    fareProductType: productOf[kind],
    ambulanceServiceClicked: kind === 'ambulance',
    isPetRide,
    ...(kind === 'rental' && duration && { rentalDuration: duration }),
    ...(kind === 'rental' && distance && { rentalDistance: distance }),
  };
  return wishes satisfies Partial<TripWishes>;
}
