/*
 * Works out one stage from a booking, its ride, its stops and a given moment, without a clock or
 * state of its own, so equal input gives an equal stage. `rideStage` first settles bookings that
 * are over or have no ride, then goes by the ride's status. It leaves the wait at the pickup and
 * the way past the stops to helpers, which compare seconds passed with the free minutes. The order
 * of the checks matters, as the first that fits decides.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { isBookingOver, isDriverAtPickupByArrival, isRideOtpForBooking } from '@/booking/booking-kind';
import { type StopCondition, StopStatus } from '@/booking/ride-record';
import { usualTerms, type WaitingTerms } from '../fares/waiting-terms';
import { RideStatus } from './ride-status';

export interface StopsOfRide {
  /** The places to which the ride goes, its destination among them. */
  count: number;
  condition?: StopCondition;
}

const JUST_HAPPENED_SECONDS = 10;
const JUST_ARRIVED_SECONDS = 30;

/**
 * A missing time counts as endlessly long ago, so nothing undated passes for just happened. A time
 * still ahead counts as 0 seconds rather than a negative wait.
 */
const secondsSince = (time: string | undefined, now: number) =>
  time === undefined ? Number.POSITIVE_INFINITY : Math.max(0, (now - Date.parse(time)) / 1000);

/**
 * Since when a driver at the pickup waits for the rider: one who comes early to a
 * booked ride, from its time on.
 */
export function waitingSince(booking?: BookingAPIEntity, ride?: RideAPIEntity): string | undefined {
  const [arrival, booked] = [ride?.driverArrivalTime, booking?.rideScheduledTime];
  return arrival && booked && Date.parse(booked) > Date.parse(arrival) ? booked : arrival;
}

function stageAtPickup(booking: BookingAPIEntity, ride: RideAPIEntity, now: number, waiting: WaitingTerms) {
  const { driverArrivalTime: arrival } = ride;
  // Measured from the arrival itself, not from the booked time. A driver can be known to be there
  // without an arrival time; unchecked, that would count as an endless wait and end in charges.
  if (!arrival || secondsSince(arrival, now) <= JUST_ARRIVED_SECONDS) return RideStatus.CAB_HAS_ARRIVED;
  const waited = secondsSince(waitingSince(booking, ride), now);
  if (waited <= waiting.freeMinutes * 60) return RideStatus.CAB_IS_WAITING_FOR_YOU;
  return waiting.ratePerMinute > 0 ? RideStatus.WAITING_CHARGES_APPLY_NOW : RideStatus.CAB_IS_LEAVING_SOON;
}

function stageAtStop(start: string | undefined, now: number, waiting: WaitingTerms): RideStatus {
  // A stop without a start time counts as just reached, since `secondsSince` would make it an
  // endless wait.
  const waited = start === undefined ? 0 : secondsSince(start, now);
  if (waited <= JUST_ARRIVED_SECONDS) return RideStatus.STOP_ARRIVED;
  const isCharged = waiting.ratePerMinute > 0 && waited > waiting.freeMinutes * 60;
  return isCharged ? RideStatus.STOP_WAITING_CHARGE_APPLY_NOW : RideStatus.WAITING_AT_STOP;
}

function stageUnderWay(
  ride: RideAPIEntity,
  { count, condition }: StopsOfRide,
  now: number,
  waiting: WaitingTerms,
) {
  // Stops count from 0 and the last place is the destination. With a count of 2, stop 0 is ahead
  // (0 < 1) and stop 1 is not, so waiting at the destination gives no stop stage. Without a
  // condition, the first place is taken as next.
  const isStopAhead = (condition?.stop ?? 0) < count - 1;
  if (isStopAhead && condition?.status === StopStatus.OnStop) {
    return stageAtStop(condition.waitingTimeStart, now, waiting);
  }
  if (isStopAhead) return RideStatus.WAY_TO_STOP;
  const hasJustStarted = secondsSince(ride.rideStartTime, now) <= JUST_HAPPENED_SECONDS;
  return hasJustStarted ? RideStatus.RIDE_STARTED : RideStatus.BRIDGE_TO_DESTINATION;
}

/** How far a ride is for the rider at a moment of the server's time. */
export function rideStage(
  booking: BookingAPIEntity | undefined,
  ride: RideAPIEntity | undefined,
  stops: StopsOfRide,
  now: number,
  waiting: WaitingTerms = usualTerms,
): RideStatus {
  if (!booking || isBookingOver(booking.status)) return RideStatus.NONE;
  // Has to come before the switch, where a booking without a ride would pass for one with an
  // assigned ride.
  if (!ride && isRideOtpForBooking(booking.tripCategory)) return RideStatus.OTP_RIDE_ASSIGNED;
  switch (ride?.status) {
    case undefined:
    case 'UPCOMING':
      return RideStatus.YOUR_RIDE_IS_ASSIGNED;
    case 'NEW':
      if (isDriverAtPickupByArrival(ride)) return stageAtPickup(booking, ride, now, waiting);
      if (ride.driverArrivalStatus === 'DRIVER_REACHING') return RideStatus.CAB_IS_ARRIVING;
      return secondsSince(ride.createdAt, now) <= JUST_HAPPENED_SECONDS
        ? RideStatus.IS_YOUR_DRIVER
        : RideStatus.IS_ON_THE_WAY;
    case 'INPROGRESS':
      // Asked before the kind of ride, so a rental that has turned back is on its way home rather
      // than RENTAL.
      if (ride.returnStartedAt) return RideStatus.ON_THE_WAY_HOME;
      if (booking.bookingDetails.fareProductType === 'RENTAL') return RideStatus.RENTAL;
      if (booking.bookingDetails.fareProductType === 'INTER_CITY') return RideStatus.INTER_CITY;
      return stageUnderWay(ride, stops, now, waiting);
    default:
      return RideStatus.NONE;
  }
}
