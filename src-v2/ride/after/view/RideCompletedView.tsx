import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { formatDistance } from '@/i18n/formats/short-distance';
import { useGlimraTranslation } from '@/i18n/translate';
import { paymentTextOf } from '../../trip/details/payment-text';
import { TripRoute } from '../../trip/details/TripRoute';
import { rideSeconds } from '../fare/compute-fare-breakdown';
import { FareLines } from '../fare/FareLines';
import { CompletedTick } from './CompletedTick';

interface RideCompletedViewProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
}

/** The ride is over: where it ended, and what there is to pay. */
export function RideCompletedView({ booking, ride }: RideCompletedViewProps) {
  const theme = useTheme();
  const fare = ride.computedPriceWithCurrency ?? booking.estimatedFareWithCurrency;
  const minutes = rideSeconds(booking) / 60;
  const duration = useGlimraTranslation('InMinutes', [Math.max(1, Math.round(minutes))]);
  const facts = [
    ride.chargeableRideDistance && formatDistance(ride.chargeableRideDistance),
    minutes > 0 && duration,
  ];
  return (
    <View style={theme.style('items-center px-6 gap-1')}>
      <CompletedTick />
      <Text textKey="RideIsOver" type="subhead-700" accessibilityRole="header" style={{ marginTop: 12 }} />
      <Text
        testID="final-fare"
        textWithoutTranslation={formatCurrencyWithSymbol(fare.amount, fare.currency)}
        style={[theme.style('font-extrabold'), { fontSize: 48, lineHeight: 60, marginTop: 12 }]}
      />
      <Text textKey={paymentTextOf(booking)} type="subhead-4" tone="muted" style={{ marginBottom: 8 }} />
      <FareLines booking={booking} ride={ride} />
      <View style={theme.style('self-stretch mt-5 p-4 gap-3 rounded-3xl bg-surface border border-line')}>
        <TripRoute bookingId={booking.id} />
        <Text
          textWithoutTranslation={facts.filter(Boolean).join(' · ')}
          type="body-4"
          tone="muted"
          style={{ paddingLeft: 28 }}
        />
      </View>
    </View>
  );
}
