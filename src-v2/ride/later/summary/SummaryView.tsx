/*
 * Draws the last check of a ride before it is booked: the vehicle and times, the places, the fare,
 * the terms and a button at the foot. It decides nothing about booking and keeps no state of its
 * own beyond a check of the time each second. The caller hands in a ticket, flags for how far the
 * booking has come, and what each press does. Without a ticket it shows grey outlines and no
 * button.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/use-each-second';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Shimmer } from '@/design/loading/Shimmer';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { ticketTexts } from '../../lifecycle/booked/ticket-texts';
import { depositTexts } from '../../lifecycle/deposit/deposit-texts';
import { FREE_CANCELLATION_HOURS, isCancellationFree } from '../../lifecycle/deposit/free-cancellation';
import { PaymentRow } from '../../shared/PaymentRow';
import { ScheduledRideType } from '../../shared/ride-kind';
import { FareCards, PickupAndDropCard, ScheduleAheadBenefitsCard } from '../ticket/fare-cards';
import type { Ticket } from '../ticket/ticket';
import { dayAndClockTime } from '../ticket/ticket-times';
import { RideTypeBadge } from '../trip/TripTypeBadge';

/**
 * `{0}` is filled from the `args` of the Text or Button that uses the key. The main button passes
 * the fare for both of its texts, though only BookThisRide has a place for it.
 */
const texts = defineTexts({
  CheckYourRide: 'Check your ride',
  PickupNow: 'Pickup now',
  PickupOn: 'Pickup on {0}',
  ReturnOn: 'Back on {0}',
  OnlyOneWay: 'One way, without a ride back',
  BookThisRide: 'Book for {0}',
  OneRideAtATime: 'You can’t have another ride while this one lasts, not even for somebody else.',
  CancellingMayCost: 'Cancelling may cost a fee once a driver has accepted.',
  PayTheDeposit: 'Pay the deposit',
});

/**
 * The key and the time belong together: without a time no argument is passed, so the key must be
 * one without `{0}`, such as PickupNow. The icon then is a clock instead of a calendar.
 */
function TimeLine({ textKey, time }: { textKey: (typeof texts)[keyof typeof texts]; time?: string }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-2')}>
      <LineIcon name={time ? 'calendar' : 'clock'} size={18} color={theme.muted} />
      <Text textKey={textKey} args={time ? [dayAndClockTime(time)] : []} type="body-1" />
    </View>
  );
}

/** The vehicle, its fare and when it comes. */
function RideSummaryCardV2({ ticket }: { ticket: Ticket }) {
  const theme = useTheme();
  // A tier that has no drawn picture gets the sedan, so the row keeps its shape. The line about
  // having no ride back is for trips out of town without a return time; other kinds of ride don't
  // mention it.
  const { serviceTierType = '', vehicleName, fare, duration, pickupTime, returnTime } = ticket;
  return (
    <View testID="ride-summary" style={[theme.style('gap-4 p-4 rounded-2xl bg-surface'), cardShadow]}>
      <View style={theme.style('flex-row flex-wrap items-center gap-3')}>
        <DrawnImage
          name={findDrawnPicture(serviceTierType) ?? 'sedan'}
          style={{ width: 84, height: 52 }}
          accessible={false}
        />
        <View style={[theme.style('flex-1'), { minWidth: 80 }]}>
          <Text textWithoutTranslation={vehicleName} type="subhead-700" />
          <Text textWithoutTranslation={duration} type="body-subtext" />
          <RideTypeBadge rideType={ticket.rideType} />
        </View>
        <Text textWithoutTranslation={fare} type="title-3" />
      </View>
      <View style={theme.style('gap-2 pt-3 border-t border-line')}>
        <TimeLine textKey={pickupTime ? texts.PickupOn : texts.PickupNow} time={pickupTime} />
        {returnTime && <TimeLine textKey={texts.ReturnOn} time={returnTime} />}
        {ticket.rideType === ScheduledRideType.Intercity && !returnTime && (
          <Text textKey={texts.OnlyOneWay} type="body-1" />
        )}
      </View>
    </View>
  );
}

interface SummaryProps {
  /**
   * Missing while a booking is still being loaded. There is nothing to press at the foot until it
   * comes.
   */
  ticket?: Ticket;
  /**
   * Something is under way: the button shows it, and the payment row is told that a booking runs.
   */
  isBusy: boolean;
  /** No answer has come yet to the booking. */
  mayBeBooked: boolean;
  /** It is booked, but its deposit is still to be paid. */
  isUnpaid: boolean;
  /** The bank has yet to say whether the deposit is paid. */
  isProcessing: boolean;
  onBack(): void;
  /**
   * One button serves both booking and paying the deposit, so the caller must tell the two apart
   * by the same state that it gives as `isUnpaid`.
   */
  onConfirm(): void;
  onRateCardPress(): void;
  children: ReactNode;
}

/**
 * The children are drawn with or without a ticket, so sheets that the caller puts there work
 * during loading, too.
 */
export function SummaryView({
  ticket,
  isBusy,
  mayBeBooked,
  isUnpaid,
  isProcessing,
  onBack,
  onConfirm,
  onRateCardPress,
  children,
}: SummaryProps) {
  // The payment row leaves once the ride is booked and only the deposit is open. Before that, an
  // unanswered booking counts as a running one for the row, even when `isBusy` is false.
  const footer = ticket && (
    <>
      {!isUnpaid && <PaymentRow isBooking={isBusy || mayBeBooked} />}
      {isProcessing && (
        <Text
          textKey={depositTexts.DepositProcessing}
          type="body-2"
          tone="muted"
          style={{ textAlign: 'center' }}
        />
      )}
      <Button
        textKey={isUnpaid ? texts.PayTheDeposit : texts.BookThisRide}
        args={[ticket.fare]}
        isLoading={isBusy}
        testID="book-summary"
        onPress={onConfirm}
      />
    </>
  );
  // Asked again each second, because the time for cancelling free of charge can run out while the
  // rider reads. The terms then change without a press. It stands outside the ticket's branch, as
  // a hook must, and so has to take a missing pickup time.
  const canCancelFree = useEachSecond(() => isCancellationFree(ticket?.pickupTime));
  // The card about booking ahead depends on a pickup time, so a ride that starts now doesn't have
  // it.
  return (
    <Screen
      titleKey={texts.CheckYourRide}
      background="page"
      onBack={onBack}
      footer={footer}
      testID="ride-check"
    >
      {ticket ? (
        <View style={{ gap: 20, paddingBottom: 8 }}>
          <RideSummaryCardV2 ticket={ticket} />
          <PickupAndDropCard testID="summary_places" origin={ticket.origin} stops={ticket.stops} />
          <FareCards ticket={ticket} onRateCardPress={onRateCardPress} />
          {ticket.pickupTime && (
            <ScheduleAheadBenefitsCard testID="summary_benefits" rideType={ticket.rideType} />
          )}
          <View testID="summary_terms" style={{ gap: 4 }}>
            <Text textKey={texts.OneRideAtATime} type="body-2" />
            <Text
              textKey={
                canCancelFree ? ticketTexts.FreeCancellationHoursBeforePickup : texts.CancellingMayCost
              }
              args={canCancelFree ? [String(FREE_CANCELLATION_HOURS)] : []}
              type="body-2"
            />
          </View>
        </View>
      ) : (
        <View style={{ gap: 16 }}>
          <Shimmer height={130} borderRadius={16} />
          <Shimmer height={160} borderRadius={16} />
        </View>
      )}
      {children}
    </Screen>
  );
}
