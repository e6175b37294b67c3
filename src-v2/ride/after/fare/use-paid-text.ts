import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { rideThatCounts } from '@/booking/booking-kind';
import { duesTexts } from '@/payments/dues/dues-texts';
import { useDueOfRide } from '@/payments/dues/use-clear-dues';
import { usePaymentText } from '../../fares/payment-text';

/**
 * The key of what a rider reads under the fare of a ride that is over: how it is paid,
 * or that the charge has failed.
 */
export function usePaidText(booking: BookingAPIEntity) {
  const due = useDueOfRide(rideThatCounts(booking)?.id);
  const paymentText = usePaymentText(booking);
  return due > 0 ? duesTexts.NotPaidYet : paymentText;
}
