import { isRental } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { openHelpHome } from '@/support/open-help';
import { bookedFareText } from '../../fares/payment-text';
import { detailsTexts as texts } from '../../shared/details/details-texts';
import { IncludedTime } from '../forms/IncludedTime';
import { LaterCode } from '../header/LaterCode';

/** Tells who wants to cancel a rental or a trip out of town that has begun how it ends, and what they owe. */
export function HowToEndModal({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const { booking, ride } = useRide(bookingId);
  const getHelp = () => {
    onClose();
    openHelpHome();
  };
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame
        testID="how-to-end"
        titleKey={isRental(booking) ? texts.RentalIsUnderWay : texts.TripIsUnderWay}
      >
        {!!ride?.endOtp && <Text textKey={texts.EndWithCode} type="body-2" />}
        <LaterCode bookingId={bookingId} isToEnd />
        {booking && <Text textKey={texts.YouThenPay} args={[bookedFareText(booking)]} type="body-1" />}
        <IncludedTime bookingId={bookingId} />
        <Button textKey={texts.Gotit} testID="how-to-end-got-it" onPress={onClose} />
        {/* The driver may be gone without having ended it. */}
        <Button type="link" size="md" textKey="Help" testID="how-to-end-help" onPress={getHelp} />
      </SheetFrame>
    </ShownSheet>
  );
}
