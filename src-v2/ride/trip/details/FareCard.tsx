/*
 * Builds the card with a booking's fare and its buttons. FareCard gathers the fare, the payment
 * text and whether cancelling is allowed, and hands them to a slot made from a classic and a
 * modern look. The looks differ only in how they draw the fare; FareButtons serves both, and its
 * presses open the ride's sheets.
 */
import { View } from 'react-native';
import { isOnSpotOtpRide } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { fareOf, usePaymentText } from '../../fares/payment-text';
import { createRideSlot } from '../../shared/create-ride-slot';
import { detailsTexts as texts } from '../../shared/details/details-texts';
import { FareHeader, type FareProps } from '../../shared/details/FareHeader';
import { openRideSheet } from '../../shared/open-sheet';
import { useCanCancel } from '../../stage/use-can-cancel';

/**
 * Keeps the test id 'booked-fare' that FareHeader uses, so the fare is found under one id in
 * either look.
 */
function ModernFare({ fare, paymentKey }: FareProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3 rounded-3xl bg-page p-4')}>
      <View style={theme.style('w-11 h-11 rounded-full bg-surface items-center justify-center')}>
        <LineIcon name="pass" size={22} />
      </View>
      <View style={theme.style('flex-1')}>
        <Text testID="booked-fare" textWithoutTranslation={fare} type="title-3" />
        <Text textKey={paymentKey} type="body-subtext" />
      </View>
    </View>
  );
}

/**
 * Test ids and labels by situation. Each entry is spread straight onto a Button, so its keys have
 * to be props of that component.
 */
const buttons = {
  withDriver: {
    details: { testID: 'classic_edit_trip_btn', textKey: texts.ViewDetails },
    cancel: { testID: 'classic_cancel_trip_btn', textKey: 'CancelRide' as const },
  },
  inZone: {
    details: { testID: 'pickup_zone_edit_trip_btn', textKey: texts.ViewDetails },
    cancel: { testID: 'pickup_zone_cancel_trip_btn', textKey: texts.CancelTrip },
  },
};

interface FareCardProps extends FareProps {
  /**
   * Picks the set of buttons, nothing else on the card.
   */
  isInZone: boolean;
  onTripDetailsPress(): void;
  /** Missing while the ride can't be cancelled. */
  onCancelRide?(): void;
}

/**
 * Cancelling is shown by its handler: without onCancelRide there is no button at all, rather than
 * a disabled one.
 */
function FareButtons({ isInZone, onTripDetailsPress, onCancelRide }: FareCardProps) {
  const { details, cancel } = isInZone ? buttons.inZone : buttons.withDriver;
  return (
    <>
      <Button type="secondary" {...details} onPress={onTripDetailsPress} />
      {onCancelRide && <Button type="secondary-danger" {...cancel} onPress={onCancelRide} />}
    </>
  );
}

const ClassicFareCard = (card: FareCardProps) => (
  <View style={tailwind.style('gap-3')}>
    <FareHeader {...card} />
    <FareButtons {...card} />
  </View>
);

const ModernFareCard = (card: FareCardProps) => (
  <View style={tailwind.style('gap-3')}>
    <ModernFare {...card} />
    <FareButtons {...card} />
  </View>
);

/**
 * Both looks take the same FareCardProps, so FareCard needn't know which is drawn.
 */
const FareCardSlot = createRideSlot('fareCard', { classic: ClassicFareCard, modern: ModernFareCard });

/** What the ride costs and how it is paid, with the ways to its details and to cancelling it. */
export function FareCard({ bookingId }: { bookingId: string }) {
  // All hooks run before the return for a missing booking, as their order must stay the same
  // between renders.
  const { booking, ride } = useRide(bookingId);
  const canCancel = useCanCancel(bookingId);
  const paymentKey = usePaymentText(booking);
  if (!booking) return null;
  // The zone's buttons apply only while an on-the-spot code booking has no ride yet; once a ride
  // exists, the card changes to those for a ride with a driver.
  return (
    <FareCardSlot
      {...fareOf(booking, ride)}
      paymentKey={paymentKey}
      isInZone={!ride && isOnSpotOtpRide(booking)}
      onTripDetailsPress={() => openRideSheet('details')}
      onCancelRide={canCancel ? () => openRideSheet('cancel') : undefined}
    />
  );
}
