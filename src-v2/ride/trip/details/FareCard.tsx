import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { createRideSlot } from '../create-ride-slot';
import { useRide } from '../use-ride';
import { paymentTextOf } from './payment-text';

interface FareCardProps {
  /** With its currency. */
  fare: string;
  paymentKey: ReturnType<typeof paymentTextOf>;
  /** Missing once the rider is on board. */
  onCancelRide?(): void;
}

const CancelButton = ({ onCancelRide }: Pick<FareCardProps, 'onCancelRide'>) =>
  onCancelRide && (
    <Button
      type="secondary-danger"
      textKey="CancelSearch"
      testID="cancel-ride"
      eventName="cancel-ride"
      onPress={onCancelRide}
    />
  );

const Payment = ({ paymentKey }: Pick<FareCardProps, 'paymentKey'>) => (
  <Text textKey={paymentKey} type="body-subtext" tone="muted" />
);

const ClassicFareCard = ({ fare, paymentKey, onCancelRide }: FareCardProps) => (
  <View style={tailwind.style('gap-3')}>
    <View style={tailwind.style('flex-row items-center justify-between')}>
      <View>
        <Text textKey="RideFare" type="subhead-3" />
        <Payment paymentKey={paymentKey} />
      </View>
      <Text textWithoutTranslation={fare} type="title-2" />
    </View>
    <CancelButton onCancelRide={onCancelRide} />
  </View>
);

const ModernFareCard = ({ fare, paymentKey, onCancelRide }: FareCardProps) => {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-3')}>
      <View style={theme.style('flex-row items-center gap-3 rounded-3xl bg-page p-4')}>
        <View style={theme.style('w-11 h-11 rounded-full bg-surface items-center justify-center')}>
          <LineIcon name="pass" size={22} />
        </View>
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={fare} type="title-3" />
          <Payment paymentKey={paymentKey} />
        </View>
      </View>
      <CancelButton onCancelRide={onCancelRide} />
    </View>
  );
};

const FareCardSlot = createRideSlot('fareCard', { classic: ClassicFareCard, modern: ModernFareCard });

interface BookedFareProps extends Pick<FareCardProps, 'onCancelRide'> {
  bookingId: string;
}

/** What the ride costs and how it is paid. */
export function FareCard({ bookingId, onCancelRide }: BookedFareProps) {
  const { booking } = useRide(bookingId);
  if (!booking) return null;
  const { amount, currency } = booking.estimatedTotalFareWithCurrency ?? booking.estimatedFareWithCurrency;
  return (
    <FareCardSlot
      fare={formatCurrencyWithSymbol(amount, currency)}
      paymentKey={paymentTextOf(booking)}
      onCancelRide={onCancelRide}
    />
  );
}
