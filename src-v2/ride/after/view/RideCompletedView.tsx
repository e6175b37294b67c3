import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated';
import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { RideAPIEntity } from '@/api/entities/rides';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatCurrencyWithSymbol } from '@/i18n/money';
import { formatDistance } from '@/i18n/short-distance';
import { getTranslationString } from '@/i18n/translate';
import { TripRoute } from '../../trip/details/TripRoute';
import { FareLines } from '../fare/FareLines';

const spring = { mass: 1, damping: 12, stiffness: 160 };

/** "5.2 km · 14 min" */
function tripFacts(
  { rideStartTime, rideEndTime }: BookingAPIEntity,
  { chargeableRideDistance }: RideAPIEntity,
) {
  const seconds =
    rideStartTime && rideEndTime ? (Date.parse(rideEndTime) - Date.parse(rideStartTime)) / 1000 : 0;
  const facts = [
    chargeableRideDistance && formatDistance(chargeableRideDistance),
    seconds > 0 && getTranslationString('InMinutes', [Math.max(1, Math.round(seconds / 60))]),
  ];
  return facts.filter(Boolean).join(' · ');
}

/** A tick that pops up. */
function Tick() {
  const scale = useSharedValue(0);
  useEffect(() => {
    scale.set(withDelay(200, withSpring(1, spring)));
  }, [scale]);
  const popping = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View
      style={[tailwind.style('w-16 h-16 rounded-full bg-green700 items-center justify-center'), popping]}
    >
      <LineIcon name="check" size={36} color={colors.white} strokeWidth={2.6} />
    </Animated.View>
  );
}

interface RideCompletedViewProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
}

/** The ride is over: where it ended, and what there is to pay. */
export function RideCompletedView({ booking, ride }: RideCompletedViewProps) {
  const fare = ride.computedPriceWithCurrency ?? booking.estimatedFareWithCurrency;
  const isCash = (booking.paymentInstrument?.instrumentType ?? 'Cash') === 'Cash';
  return (
    <View style={tailwind.style('items-center px-6 gap-1')}>
      <Tick />
      <Text textKey="RideIsOver" type="subhead-700" accessibilityRole="header" style={{ marginTop: 12 }} />
      <Text
        testID="final-fare"
        textWithoutTranslation={formatCurrencyWithSymbol(fare.amount, fare.currency)}
        style={[
          tailwind.style('font-extrabold text-neutral900'),
          { fontSize: 48, lineHeight: 60, marginTop: 12 },
        ]}
      />
      <Text
        textKey={isCash ? 'PayInCash' : 'PaidInApp'}
        type="subhead-4"
        style={{ color: colors.neutral700, marginBottom: 8 }}
      />
      <FareLines booking={booking} ride={ride} />
      <View
        style={tailwind.style('self-stretch mt-5 p-4 gap-3 rounded-3xl bg-white border border-neutral400')}
      >
        <TripRoute bookingId={booking.id} />
        <Text
          textWithoutTranslation={tripFacts(booking, ride)}
          type="body-4"
          style={{ color: colors.neutral700, paddingLeft: 28 }}
        />
      </View>
    </View>
  );
}
