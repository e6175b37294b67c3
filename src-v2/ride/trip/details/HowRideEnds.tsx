/*
 * Explains, in place of cancelling, how a ride under way comes to its end. The booking's kind
 * decides the wording: a rental has its own title, and rentals and intercity trips also learn the
 * booked fare and the included time. The hint about an end code appears only if the ride has one,
 * while help is offered in every case.
 */
import { View } from 'react-native';
import { kindOf } from '@/booking/rides';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { openHelpHome } from '@/support/open-help';
import { bookedFareText } from '../../fares/payment-text';
import { detailsTexts as texts } from '../../shared/details/details-texts';
import { closeRideSheet } from '../../shared/open-sheet';
import { IncludedTime } from '../forms/IncludedTime';
import { LaterCode } from '../header/LaterCode';

/**
 * Closes the cancel sheet first, so it isn't left open once help is shown.
 */
function getHelp() {
  closeRideSheet('cancel');
  openHelpHome();
}

/** Tells who wants to cancel a ride that has begun how it ends otherwise, and what they owe then. */
export function HowRideEnds({ bookingId }: { bookingId: string }) {
  const { booking, ride } = useRide(bookingId);
  // Undefined until the booking is there; the general trip title is shown then, without the fare.
  const kind = booking && kindOf(booking);
  return (
    <View testID="how-to-end" style={tailwind.style('gap-3')}>
      <Text
        textKey={kind === 'rental' ? texts.RentalIsUnderWay : texts.TripIsUnderWay}
        type="title-3"
        accessibilityRole="header"
      />
      {!!ride?.endOtp && <Text textKey={texts.EndWithCode} type="body-2" />}
      <LaterCode bookingId={bookingId} isToEnd />
      {booking && (kind === 'rental' || kind === 'intercity') && (
        <>
          <Text textKey={texts.YouThenPay} args={[bookedFareText(booking)]} type="body-1" />
          <IncludedTime bookingId={bookingId} />
        </>
      )}
      {/* The driver may be gone without having ended it. */}
      <Button type="link" size="md" textKey="Help" testID="how-to-end-help" onPress={getHelp} />
    </View>
  );
}
