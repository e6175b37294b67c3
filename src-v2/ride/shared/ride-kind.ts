import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { kindOf } from '@/booking/rides';
import type { rideUi } from '@/config/editions/defaults/ride-ui';

/** The kinds of ride for later. */
export const ScheduledRideType = { Rental: 0, Intercity: 1, OneWay: 2 } as const;
export type ScheduledRideType = (typeof ScheduledRideType)[keyof typeof ScheduledRideType];

/** Each kind as the edition's support line lists it. */
const supportNames: Record<ScheduledRideType, string> = {
  [ScheduledRideType.Rental]: 'RENTAL',
  [ScheduledRideType.Intercity]: 'INTER_CITY',
  [ScheduledRideType.OneWay]: 'ONE_WAY',
};

export function rideTypeOf(booking: BookingAPIEntity): ScheduledRideType {
  const kind = kindOf(booking);
  if (kind === 'rental') return ScheduledRideType.Rental;
  return kind === 'intercity' ? ScheduledRideType.Intercity : ScheduledRideType.OneWay;
}

type SupportCalls = Partial<typeof rideUi.supportCallFareProducts>;

/** Whether riders may call support for a ride of this kind that is booked ahead. */
export const hasSupportAhead = (type: ScheduledRideType, { scheduled = [] }: SupportCalls) =>
  scheduled.includes(supportNames[type]);

/** Whether the rider of this booking may call support. */
export function isSupportCallEligible(booking: BookingAPIEntity, { scheduled, instant }: SupportCalls) {
  const products = booking.isScheduled ? scheduled : instant;
  return !!products?.includes(supportNames[rideTypeOf(booking)]);
}
