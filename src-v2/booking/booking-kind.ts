import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import type { BackendTripCategory } from '@/api/entities/rides/trip-category';
import { isNews } from '@/app/http/heard';
import { serverNow } from '@/app/time/each-second';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';

const SHOWN_AHEAD_MS = SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60_000;

/** Whether a ride's time is so far off that nobody waits for its driver yet. */
export const isFarOff = (time?: string, now = serverNow()) =>
  !(Date.parse(time ?? '') - now <= SHOWN_AHEAD_MS);

/** A ride without a driver of its own: the rider boards the next car of the zone with a start code. */
export const isRideOtpForBooking = (category?: BackendTripCategory) =>
  ['OneWayRideOtp', 'RideOtp'].includes(category?.contents ?? '');

/** A ride for later whose pickup is still far off, or which has neither a driver nor a start code yet. */
export function isUpcomingBooking(booking: BookingAPIEntity, now = serverNow()): boolean {
  const { isScheduled, rideScheduledTime, rideList } = booking;
  const isUnderWay = rideList.some(({ status }) => status === 'INPROGRESS' || status === 'COMPLETED');
  if (!isScheduled || isUnderWay) return false;
  return (
    !(firstLiveRide(booking) || hasStartCode(booking)) ||
    Date.parse(rideScheduledTime ?? '') - now > SHOWN_AHEAD_MS
  );
}

/**
 * A ride has its driver, and nobody sits in it yet. Of a ride for later, the driver may have yet to set out.
 */
export const isYetToBegin = (ride: Pick<RideAPIEntity, 'status'> | undefined) =>
  ride?.status === 'UPCOMING' || ride?.status === 'NEW';

/** A ride for later has its driver, who hasn't set out for the pickup yet. */
export const isDriverYetToSetOut = (booking: BookingAPIEntity) =>
  !!booking.isScheduled && firstLiveRide(booking)?.status === 'UPCOMING';

/**
 * When a round trip is back. Other rides have an expected end too, but it isn't a return. Only the phone that
 * has booked the ride knows `isRoundTrip`; others tell it by the code for the way back.
 */
export const returnTimeOf = ({ estimatedEndTimeRange, rideList }: BookingAPIEntity, isRoundTrip = false) =>
  isRoundTrip || rideList.some(({ returnOtp }) => returnOtp) ? estimatedEndTimeRange?.end : undefined;

/** By then a ride for later has its driver, or its rider had better take another one. */
export const DRIVER_DUE_MS = 20 * 60_000;

/** As far as this phone knows nobody has taken a ride for later, and its time is near or past. */
export const isDriverOverdue = (booking: BookingAPIEntity, now = serverNow()) =>
  !isBookingOver(booking.status) &&
  isUpcomingBooking(booking, now) &&
  !firstLiveRide(booking) &&
  Date.parse(booking.rideScheduledTime ?? '') - now <= DRIVER_DUE_MS;

/**
 * Nobody has taken such a ride, as the backend has just said. It may still get a driver, but nobody can count
 * on that. Without that news it may have had one for hours.
 */
export const isWaitInVain = (booking: BookingAPIEntity, now = serverNow()) =>
  isDriverOverdue(booking, now) && isNews(`booking ${booking.id}`);

const INACTIVE_BOOKING_STATUSES: readonly (string | undefined)[] = ['COMPLETED', 'CANCELLED', 'REALLOCATED'];

/** Whether the booking has ended: completed, cancelled or reallocated to another driver. */
export const isBookingOver = (status?: string) => INACTIVE_BOOKING_STATUSES.includes(status);

export const isBookingReallocated = (status?: string) => status === 'REALLOCATED';

/** A ride booked on the spot in a pickup zone. */
export const isOnSpotOtpRide = (booking?: BookingAPIEntity) =>
  booking?.tripCategory?.contents === 'OneWayRideOtp';

export const isRental = (booking?: BookingAPIEntity) => booking?.bookingDetails.fareProductType === 'RENTAL';

/** The driver has said that they are at the pickup, or their phone has. */
export const isDriverAtPickupByArrival = ({ driverArrivalTime, driverArrivalStatus }: RideAPIEntity) =>
  !!driverArrivalTime || driverArrivalStatus === 'DRIVER_REACHED';

/** The ride with the driver who comes or has driven; nothing while a booking lacks one. */
export const firstLiveRide = ({ rideList }: BookingAPIEntity) =>
  rideList.find(({ status }) => status !== 'CANCELLED');

/**
 * How a booking stands. It has no status here where only newer apps know it: then its
 * ride tells whether it is over.
 */
export const statusOf = (booking: BookingAPIEntity) =>
  booking.status ?? (firstLiveRide(booking)?.status === 'COMPLETED' ? 'COMPLETED' : undefined);

/**
 * The ride that a booking is about. One whose driver has cancelled counts only as long as there is no other.
 */
export const rideThatCounts = (booking: BookingAPIEntity) => firstLiveRide(booking) ?? booking.rideList[0];

/** What a cancelled ride costs the rider, as when its driver has waited in vain. */
export function cancellationFeeOf(booking: BookingAPIEntity): number {
  const ride = rideThatCounts(booking);
  return ride?.cancellationFeeStatus === 'WAIVED' ? 0 : (ride?.cancellationChargesOnCancel ?? 0);
}

/**
 * Whether a ride that was called off costs the rider something: a fee, or the deposit that was paid for it.
 */
export const isCancelledAtCost = (booking: BookingAPIEntity) =>
  cancellationFeeOf(booking) > 0 || booking.depositInfo?.status === 'FORFEITED';

/**
 * How a ride is paid: to the driver, which is so where the booking names no other way, in the
 * app, or as only newer apps know.
 */
export function wayToPay({ paymentInstrument }: BookingAPIEntity): 'cash' | 'inApp' | 'notKnown' {
  const type = paymentInstrument?.instrumentType ?? 'Cash';
  if (type === 'NotKnown') return 'notKnown';
  return type === 'Cash' ? 'cash' : 'inApp';
}

const isCashRide = (booking: BookingAPIEntity) => wayToPay(booking) === 'cash';

/**
 * Nobody pays cash for a ride that doesn't take place: its fee comes on top of the next one, unless it
 * is kept of what was paid ahead.
 */
export const isFeeOnNextRide = (booking: BookingAPIEntity) =>
  isCashRide(booking) && !booking.depositInfo && !booking.refunds?.length;

/** When a ride was over at its destination; nothing for one that was called off. */
export function endOf(booking: BookingAPIEntity): number | undefined {
  const end = Date.parse(booking.rideEndTime ?? rideThatCounts(booking)?.rideEndTime ?? '');
  return Number.isNaN(end) ? undefined : end;
}

const timeOf = (time = '') => Date.parse(time) || 0;

/** When the ride has begun, or was to begin; 0 for a booking without times. */
export const plannedStartOf = ({ rideStartTime, rideScheduledTime, createdAt }: BookingAPIEntity): number =>
  timeOf(rideStartTime ?? rideScheduledTime ?? createdAt);

/** When the rider is to be there, or back from a round trip; 0 for a booking without times. */
export function plannedEndOf(booking: BookingAPIEntity): number {
  const { estimatedDuration = 0, estimatedEndTimeRange } = booking;
  const start = plannedStartOf(booking);
  return start && Math.max(start + estimatedDuration * 1000, timeOf(estimatedEndTimeRange?.end));
}

/** The rider boards any car of the zone with this code. */
export const hasStartCode = ({ bookingDetails: { contents } }: BookingAPIEntity) =>
  'otpCode' in contents && !!contents.otpCode;

/** What follows a ride's destination once its way back has begun: a round trip ends where it began. */
export const wayBackOf = <Place>(
  ride: RideAPIEntity | undefined,
  pickup: Place | null | undefined,
): Place[] => (ride?.returnStartedAt && pickup ? [pickup] : []);

/** The way back of a round trip is still to come. It starts with a code of its own. */
export const isReturnLegPending = (booking?: BookingAPIEntity, ride?: RideAPIEntity) =>
  !isBookingOver(booking?.status) &&
  ride?.status === 'INPROGRESS' &&
  !!ride.returnOtp &&
  !ride.returnStartedAt;
