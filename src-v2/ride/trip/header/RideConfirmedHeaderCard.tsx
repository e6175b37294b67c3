/*
 * Sorts booking, ride and stage into one of four situations and takes from `words` what the header
 * says in each. Title and place stand beside a countdown or a live figure, and the codes follow
 * below. Which code shows depends on whether the ride has begun and whether the rider is in a
 * zone. StartCode, LaterCode and HeaderFigure can still draw nothing by their own checks, so this
 * card only decides where they may appear.
 */
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useEachSecond } from '@/app/time/use-each-second';
import { isYetToBegin } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';
import type { AnyTextKey } from '@/i18n/translate';
import { usePaymentText } from '../../fares/payment-text';
import { codeStartOf } from '../../stage/code-expiry';
import { useOldNewsTime } from '../../stage/last-heard';
import { RideStatus } from '../../stage/ride-status';
import { isEndUnheardAt, mapToModernRideStatus } from '../../stage/stage-table';
import { useIsInZone } from '../zone/use-on-spot-ride-route';
import { VehicleOtpPill } from '../zone/VehicleOtpPill';
import { CodeTimeLeft } from './CodeTimeLeft';
import { HeaderFigure } from './HeaderFigure';
import { headingStyles } from './heading-styles';
import { LaterCode } from './LaterCode';
import { StartCode } from './StartCode';
import { useRideHeaderTitleText } from './use-ride-header-title-text';

const texts = defineTexts({
  AsOfTime: 'As of {0}',
  WeWillCheckHowItEnded: 'We’ll check how it ended once you’re online.',
});

/** Offered on board, so never beside the start code. */
const ShareWithContacts = lazyHelper<{ bookingId: string }>(
  'The ride can’t be shared from its head:',
  async () => (await import('../../safety/sharing/ShareWithContacts')).ShareWithContacts,
);

/**
 * What the header tells: where the rider is to meet the driver, where they are going, that nobody has heard
 * how the ride ended, or that it is over.
 */
type Situation = 'toMeet' | 'onBoard' | 'unheard' | 'over';

interface Words {
  /** Stands in the place of the stage. */
  title?: AnyTextKey;
  /** Below the title, with the place in its gap; else there is only the place. */
  line?: AnyTextKey;
  /** Says how soon the car is there, and from when that is. */
  isLive?: boolean;
}

/**
 * A situation without `isLive` gets neither the figure nor the "As of" line. The Record type makes
 * a new situation fail to compile until it has an entry here.
 */
const words: Record<Situation, Words> = {
  toMeet: { line: 'MeetAt', isLive: true },
  onBoard: { isLive: true },
  unheard: { line: texts.WeWillCheckHowItEnded },
  over: { title: 'RideIsOver' },
};

/**
 * A booking without a ride counts as not yet begun, so it falls under `toMeet` and can show its
 * start code.
 */
const isBeforeStart = (ride?: RideAPIEntity) => !ride || isYetToBegin(ride);

/**
 * The order matters. A completed booking is over even if the stage still says that the end is
 * unheard. An unheard end has to be caught before the last line, which knows only before and after
 * the start.
 */
function situationOf(stage: RideStatus, booking?: BookingAPIEntity, ride?: RideAPIEntity): Situation {
  if (booking?.status === 'COMPLETED') return 'over';
  if (isEndUnheardAt(stage)) return 'unheard';
  return isBeforeStart(ride) ? 'toMeet' : 'onBoard';
}

/** Where the ride stands, and the code that the driver wants to hear next. */
export function RideConfirmedHeaderCard({ bookingId }: { bookingId: string }) {
  const { booking, ride, rideId, source, headsFor, stopCondition, startCode } = useRide(bookingId);
  const { stage, titleText, etaMinutes } = useRideHeaderTitleText(bookingId);
  const situation = situationOf(stage, booking, ride);
  // Without a title of its own the situation leaves `titleText` to stand.
  const { title, line, isLive } = words[situation];
  const oldNewsTime = useOldNewsTime(bookingId);
  // Stays empty while there is no old news, which keeps the "As of" line away.
  const asOf = useEachSecond(() => oldNewsTime && formatClockOfDay(new Date(oldNewsTime)));
  const isInZone = useIsInZone(bookingId);
  const codeStart = booking && codeStartOf(booking);
  // Without a stop condition the first place is taken. If the index lies past the end, say 2 in a
  // list of two, the last place steps in; an empty list gives no place at all.
  const place = situation === 'toMeet' ? source : (headsFor[stopCondition?.stop ?? 0] ?? headsFor.at(-1));
  // Who has booked ahead looks for the time, above all before their driver sets out.
  const pickupTime = situation === 'toMeet' && booking?.isScheduled ? booking.rideScheduledTime : undefined;
  // Empty unless the ride was booked ahead and the rider is still to meet the driver.
  const bookedTime = useEachSecond(() => pickupTime && formatClockOfDay(new Date(pickupTime)));
  const isPaidInCashOnly = usePaymentText(booking) === 'PayInCash';
  // "North Gate" and 9:30 become "North Gate, 9:30". If one is missing, the other stands without a
  // comma; if both are, the line is empty.
  const meeting = [place?.title, bookedTime].filter(Boolean).join(', ');
  // The live region has screen readers speak up when title or place changes, while the figure
  // beside it stays outside and doesn't interrupt each time the car moves. The countdown takes the
  // figure's place only at OTP_RIDE_ASSIGNED with a known start. `isInZone` keeps the pill and the
  // start code from showing together. The test for `over` is needed as well, since a completed
  // booking without a ride would still pass as not begun.
  return (
    <View style={tailwind.style('gap-3')}>
      <View style={headingStyles.headingContainer}>
        <View style={headingStyles.titleContainer} accessibilityLiveRegion="polite">
          <OpeningText
            testID="ride-title"
            textKey={title}
            textWithoutTranslation={titleText}
            type="title-3"
            accessibilityRole="header"
            level={1}
          />
          <Text
            textKey={line}
            args={[meeting]}
            textWithoutTranslation={meeting}
            numberOfLines={bookedTime || situation === 'unheard' ? 2 : 1}
            type="body-2"
            tone="muted"
          />
          {isPaidInCashOnly && <Text testID="only-cash" textKey="PayInCash" type="body-2" tone="muted" />}
          {!!asOf && isLive && (
            <Text testID="as-of" textKey={texts.AsOfTime} args={[asOf]} type="body-2" tone="muted" />
          )}
        </View>
        {stage === RideStatus.OTP_RIDE_ASSIGNED && codeStart ? (
          <CodeTimeLeft bookingId={bookingId} start={codeStart} />
        ) : (
          isLive && <HeaderFigure rideId={rideId} stage={stage} etaMinutesForHeaderText={etaMinutes} />
        )}
      </View>
      {isInZone && (
        <VehicleOtpPill
          otp={startCode}
          vehicleName={booking?.serviceTierName}
          seatingCapacity={booking?.vehicleServiceTierSeatingCapacity}
        />
      )}
      {situation !== 'over' && isBeforeStart(ride) && !isInZone && (
        <StartCode otp={startCode} rideStatus={mapToModernRideStatus(stage)} />
      )}
      <LaterCode bookingId={bookingId} />
      <ShareWithContacts bookingId={bookingId} />
    </View>
  );
}
