/*
 * Tells until what time of day a running ride is paid for and, where the fare lines give a price,
 * what each further minute costs. The end is worked out from the booking and the ride's start, the
 * price from the fare lines. Nothing is drawn without an end or while the ride is not in progress.
 */
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { plannedEndOf } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';
import { extraCharges } from '../../fares/extra-charges';
import { fareLinesOf, selectBookedOption } from '../../fares/waiting-terms';

const texts = defineTexts({
  IncludedUntil: 'Included until {0}',
  IncludedUntilThen: 'Included until {0}, then {1} per minute',
});

/** Until when a rental or a trip out of town is paid for, and what it costs to be late. */
export function IncludedTime({ bookingId }: { bookingId: string }) {
  const { booking, ride } = useRide(bookingId);
  const perMinute = useAppSelector(state => {
    // The fare lines of the booked option come first; those of the booking itself serve when the
    // option or its breakup is absent.
    const lines = selectBookedOption(state, booking)?.fareBreakup ?? fareLinesOf(booking);
    return extraCharges(lines, CURRENCY_SYMBOL.value).extraPerMinute;
  });
  // The start told by the ride wins over the one on the booking, since the planned end is worked
  // out from it. Without a booking, 0 stands for no end.
  const end = booking
    ? plannedEndOf({ ...booking, rideStartTime: ride?.rideStartTime ?? booking.rideStartTime })
    : 0;
  const time = useEachSecond(() => formatClockOfDay(end));
  if (!end || ride?.status !== 'INPROGRESS') return null;
  return (
    <Text
      testID="included-time"
      textKey={perMinute ? texts.IncludedUntilThen : texts.IncludedUntil}
      args={perMinute ? [time, perMinute] : [time]}
      type="body-1"
    />
  );
}
