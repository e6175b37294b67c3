import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatCurrencyWithSymbol } from '@/i18n/money';
import { useRide } from '../use-ride';

interface FareCardProps {
  bookingId: string;
  /** Missing once the rider is on board. */
  onCancelRide?(): void;
}

/** What the ride costs and how it is paid. */
export function FareCard({ bookingId, onCancelRide }: FareCardProps) {
  const { booking } = useRide(bookingId);
  const fare = booking?.estimatedTotalFareWithCurrency ?? booking?.estimatedFareWithCurrency;
  const isCash = (booking?.paymentInstrument?.instrumentType ?? 'Cash') === 'Cash';
  return (
    <View style={tailwind.style('gap-3')}>
      <View style={tailwind.style('flex-row items-center justify-between')}>
        <View>
          <Text textKey="RideFare" type="subhead-3" />
          <Text
            textKey={isCash ? 'PayInCash' : 'PaidInApp'}
            type="body-subtext"
            style={{ color: colors.neutral700 }}
          />
        </View>
        {fare && (
          <Text
            textWithoutTranslation={formatCurrencyWithSymbol(fare.amount, fare.currency)}
            type="title-2"
          />
        )}
      </View>
      {onCancelRide && (
        <Button
          type="secondary-danger"
          textKey="CancelSearch"
          testID="cancel-ride"
          eventName="cancel-ride"
          onPress={onCancelRide}
        />
      )}
    </View>
  );
}
