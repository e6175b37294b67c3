/*
 * Gives the extra fields of rentals, intercity rides, round trips, insured or upgraded rides and
 * zone pickups, one set for the ride and one for its booking. A field that doesn't apply is
 * undefined or left out, so a plain trip gains next to nothing.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { driverOf } from './mock-drivers';
import type { MockBooking } from './mock-trip';
import { metres } from './route-info';

/**
 * Stands in for a rental that names no package of its own: 7200 seconds and 20,000 metres.
 */
const RENTAL = { duration: 2 * 3600, distance: 20_000 };
const INSURED_RUPEES = '500000';

/**
 * Borrows a driver's start code by asking with the ride's id and one more digit: 1 for the end, 2
 * for the return, 3 for the zone. A new purpose needs its own digit, or it would ask with the same
 * id as another.
 */
const codeOf = (purpose: number, { state }: MockBooking) =>
  driverOf(`${state.rideId}${purpose}`, undefined).startCode;

/** What a ride's record holds beyond that of a plain ride. */
export function specialRideFields(booking: MockBooking) {
  const { kind, form, isRoundTrip } = booking.trip;
  return {
    assignedServiceTierName: form === 'upgraded' ? 'SUV' : undefined,
    endOtp: kind === 'RENTAL' || kind === 'INTER_CITY' ? codeOf(1, booking) : undefined,
    returnOtp: isRoundTrip ? codeOf(2, booking) : undefined,
    returnStartedAt: booking.trip.returnStartedAt,
  };
}

/** The same for its booking. `way` is the plain booking's distance and places. */
export function specialBookingFields(booking: MockBooking, way: object, isOver: boolean) {
  const { kind, form, rental = RENTAL, returnTime, startTime } = booking.trip;
  // Later spreads win, so a return time overrides a rental's estimates. From 10:00 to 14:30 gives
  // 16,200 seconds, a missing start time gives 0, and the way's distance is doubled for the way
  // back.
  return {
    supersededByBookingId: booking.supersededBy,
    insuredAmount: form === 'insured' || isOver ? INSURED_RUPEES : undefined,
    ...(kind === 'RENTAL' && {
      estimatedDuration: rental.duration,
      estimatedDistance: rental.distance,
      estimatedDistanceWithUnit: metres(rental.distance),
    }),
    ...(returnTime && {
      estimatedDuration: (Date.parse(returnTime) - Date.parse(startTime ?? returnTime)) / 1000,
      estimatedEndTimeRange: { start: returnTime, end: returnTime },
      estimatedDistance: 2 * Number(fieldsOf(way).estimatedDistance),
      estimatedDistanceWithUnit: metres(2 * Number(fieldsOf(way).estimatedDistance)),
    }),
    ...(form === 'zone' && {
      bookingDetails: {
        fareProductType: 'OneWaySpecialZoneAPIDetails',
        contents: { ...way, otpCode: codeOf(3, booking) },
      },
      specialLocationSupportNumber: '08068724011',
      tripCategory: { tag: 'OneWay', contents: 'OneWayRideOtp' },
    }),
  };
}
