/*
 * Reminds the rider of a cash fare at the end of a journey. The selector goes from the legs to the
 * last ride's booking in the store, and the component draws nothing unless that booking passes
 * every test.
 */
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { wayToPay } from '@/booking/booking-kind';
import { selectRidesJustLeft } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { paidFareText } from '@/ride/fares/bill/compute-fare-breakdown';
import { paymentTextOf } from '@/ride/fares/payment-text';
import { completionTexts } from './completion-texts';

/** The ride with which the journey has just ended, if its driver waits for the fare. */
function selectRideToPay(state: AppState, legs: readonly LegInfo[]) {
  // Walks at the end don't count: after Taxi, Walk the taxi is still the last leg. After Taxi, Bus
  // the last one is the bus, so no booking is looked up.
  const last = legs.findLast(({ travelMode }) => travelMode !== 'Walk')?.legExtraInfo;
  const bookingId = last?.tag === 'Taxi' ? last.contents.bookingId : undefined;
  // A taxi leg without a booking stops here, as does one whose booking isn't among the rides just
  // left.
  if (!bookingId || !selectRidesJustLeft(state).includes(bookingId)) return undefined;
  const booking = selectBookingDetailsWithId(state, bookingId);
  // A ride in another status or paid in another way gives undefined, which hides the reminder.
  return booking?.status === 'COMPLETED' && wayToPay(booking) === 'cash' ? booking : undefined;
}

/** Tells a rider who is being thanked for the journey what its last driver still gets. */
export function PayDriver({ legs }: { legs: readonly LegInfo[] }) {
  const theme = useTheme();
  const booking = useAppSelector(state => selectRideToPay(state, legs));
  if (!booking) return null;
  return (
    <View
      testID="pay-driver"
      accessible
      role="status"
      style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-surface border border-line')}
    >
      <LineIcon name="cash" size={28} color={theme.success} />
      <View style={theme.style('flex-1')}>
        <Text textKey={completionTexts.PayYourDriver} args={[paidFareText(booking)]} type="title-3" />
        <Text textKey={paymentTextOf(booking)} type="body-2" tone="muted" />
      </View>
    </View>
  );
}
