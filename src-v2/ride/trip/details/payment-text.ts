import type { BookingAPIEntity } from '@/api/entities/rides/bookings';

/** The key of what a rider reads about how a ride is paid. */
export const paymentTextOf = ({ paymentInstrument }: BookingAPIEntity) =>
  (paymentInstrument?.instrumentType ?? 'Cash') === 'Cash' ? 'PayInCash' : 'PaidInApp';
