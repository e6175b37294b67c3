import { View } from 'react-native';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useEachSecond } from '@/app/time/use-each-second';
import { useRide } from '@/booking/use-ride';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';
import { paymentTextOf } from '../../fares/payment-text';
import { codeStartOf } from '../stage/code-expiry';
import { useOldNewsTime } from '../stage/last-heard';
import { RideStatus } from '../stage/ride-status';
import { isEndUnheardAt, isStageInGroup, mapToModernRideStatus, PICKUP_STAGES } from '../stage/stage-table';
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

/** Where the ride stands, and the code that the driver wants to hear next. */
export function RideConfirmedHeaderCard({ bookingId }: { bookingId: string }) {
  const { booking, ride, rideId, source, headsFor, stopCondition, startCode: startOtp } = useRide(bookingId);
  const { stage, titleText, etaMinutes } = useRideHeaderTitleText(bookingId);
  const isBeforeStart = !ride || ride.status === 'NEW' || isStageInGroup(stage, PICKUP_STAGES);
  const isUnheard = isEndUnheardAt(stage);
  const oldNewsTime = useOldNewsTime(bookingId);
  const asOf = useEachSecond(() => oldNewsTime && formatClockOfDay(new Date(oldNewsTime)));
  const isOver = booking?.status === 'COMPLETED';
  const nextStop = headsFor[stopCondition?.stop ?? 0] ?? headsFor.at(-1);
  const place = isBeforeStart ? source : nextStop;
  const isInZone = useIsInZone(bookingId);
  const codeStart = booking && codeStartOf(booking);
  // Who has booked ahead looks for the time, above all before their driver sets out.
  const pickupTime = isBeforeStart && booking?.isScheduled ? booking.rideScheduledTime : undefined;
  const bookedTime = useEachSecond(() => pickupTime && formatClockOfDay(new Date(pickupTime)));
  const meeting = [place?.title, bookedTime].filter(Boolean).join(', ');
  return (
    <View style={tailwind.style('gap-3')}>
      <View style={headingStyles.headingContainer}>
        <View style={headingStyles.titleContainer} accessibilityLiveRegion="polite">
          <OpeningText
            testID="ride-title"
            textKey={isOver ? 'RideIsOver' : undefined}
            textWithoutTranslation={titleText}
            type="title-3"
            accessibilityRole="header"
            level={1}
          />
          <Text
            textKey={isUnheard ? texts.WeWillCheckHowItEnded : isBeforeStart ? 'MeetAt' : undefined}
            args={[meeting]}
            textWithoutTranslation={meeting}
            numberOfLines={bookedTime || isUnheard ? 2 : 1}
            type="body-2"
            tone="muted"
          />
          {booking && paymentTextOf(booking) === 'PayInCash' && (
            <Text testID="only-cash" textKey="PayInCash" type="body-2" tone="muted" />
          )}
          {!!asOf && !isUnheard && !isOver && (
            <Text testID="as-of" textKey={texts.AsOfTime} args={[asOf]} type="body-2" tone="muted" />
          )}
        </View>
        {stage === RideStatus.OTP_RIDE_ASSIGNED && codeStart ? (
          <CodeTimeLeft bookingId={bookingId} start={codeStart} />
        ) : (
          !isOver &&
          !isUnheard && <HeaderFigure rideId={rideId} stage={stage} etaMinutesForHeaderText={etaMinutes} />
        )}
      </View>
      {isInZone && (
        <VehicleOtpPill
          otp={startOtp}
          vehicleName={booking?.serviceTierName}
          seatingCapacity={booking?.vehicleServiceTierSeatingCapacity}
        />
      )}
      {isBeforeStart && !isOver && !isInZone && (
        <StartCode otp={startOtp} rideStatus={mapToModernRideStatus(stage)} />
      )}
      <LaterCode bookingId={bookingId} />
      <ShareWithContacts bookingId={bookingId} />
    </View>
  );
}
