/*
 * Draws one entry of the ride history as a card: a band for its status, the route, the rating,
 * deposits, a note and any refunds. `BookingDetailCard` collects these from the entry and from the
 * dues of the ride, and leaves out parts that have nothing to say. Pressing the card calls
 * `onPress`, while the refund row below has its own handler.
 */
import { View } from 'react-native';
import { rideThatCounts } from '@/booking/booking-kind';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { duesTexts } from '@/payments/dues/dues-texts';
import { useDueOfRide } from '@/payments/dues/use-clear-dues';
import type { RefundData } from '@/payments/refunds/refund-data';
import { getPlaceArea } from '@/places/addresses/location-transforms';
import { StarRating } from '@/ride/after/stars/StarRating';
import { depositTextsOf } from '@/ride/fares/bill/deposit-bill';
import { EntryHead } from '../EntryHead';
import { type BookingDetailCardProps, RideHistoryStatus } from '../entries/history-entry';
import { historyTexts as texts } from '../history-texts';
import { hasRefund, RefundPills } from '../RefundPills';

const { Active, Upcoming, Cancelled, Completed, Failed } = RideHistoryStatus;

/**
 * `ground` ends up in the class name `bg-…`, so it has to be a colour of the theme. A new status
 * needs an entry here, since `RideActive` reads its band without a fallback.
 */
const bands = {
  [Active]: { textKey: texts.ActiveRide, ground: 'success' },
  [Upcoming]: { textKey: texts.Upcoming, ground: 'info' },
  [Completed]: { textKey: texts.PastRide, ground: 'muted' },
  [Cancelled]: { textKey: texts.Cancelled, ground: 'danger' },
  [Failed]: { textKey: texts.Failed, ground: 'danger' },
} as const;

/** The band across the top of a card. */
export function RideActive({ rideStatus = Completed }: { rideStatus?: RideHistoryStatus }) {
  const theme = useTheme();
  const { textKey, ground } = bands[rideStatus];
  return (
    <View style={theme.style(`h-6 items-center justify-center bg-${ground}`)}>
      <Text textKey={textKey} args={['']} type="body-7" tone="onInverse" numberOfLines={1} />
    </View>
  );
}

const StartDot = () => <View style={useTheme().style('w-[5px] h-[5px] rounded-full bg-text')} />;

/**
 * An undefined `to` is told as having no fixed destination. An empty string isn't undefined and
 * would leave the line blank.
 */
function Route({ from, to }: Pick<BookingDetailCardProps, 'from' | 'to'>) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center gap-1 pt-2 pb-1')}>
        <StartDot />
        <View style={theme.style('flex-1 w-px bg-faint')} />
        <View style={theme.style('w-3 h-3 rounded-full border-[3px] border-info')} />
      </View>
      <View style={theme.style('flex-1 gap-2')}>
        <Text textWithoutTranslation={from} type="body" tone="muted" numberOfLines={1} />
        <Text
          textKey={to === undefined ? texts.NoFixedDestination : undefined}
          textWithoutTranslation={to}
          type="body-1"
          numberOfLines={1}
        />
      </View>
    </View>
  );
}

/** Where a rental was to end. Its rider may have chosen a place, or none. */
function endOfRental({ bookingDetail }: BookingDetailCardProps) {
  const details = bookingDetail?.bookingDetails;
  // The check on the product type has to come first, as it is what tells that `contents` has a
  // `stopLocation`. Other bookings, and a rental without a stop, give undefined, which `Route`
  // puts into words.
  const end = details?.fareProductType === 'RENTAL' ? details.contents.stopLocation : undefined;
  return end && getPlaceArea(end);
}

/**
 * Picks at most one note, and the order decides which. A failed journey that is also unpaid says
 * that it wasn't booked, and an unpaid ride doesn't mention its closer driver.
 */
function noteOf(
  { rideStatus, journeyId, closerDriverAssigned, isForHelp }: Omit<CardProps, 'onPress'>,
  isUnpaid: boolean,
) {
  // In a list for help a press doesn't open the ride, so the invitation to track it is left out.
  // The entry then goes on to the checks below and may still show that it is unpaid.
  if (rideStatus === Active && !isForHelp)
    return { textKey: journeyId ? texts.ShowLiveTicket : texts.TrackYourRide, tone: 'success' } as const;
  if (rideStatus === Failed) return { textKey: texts.JourneyNotBooked, tone: 'danger' } as const;
  if (isUnpaid) return { textKey: duesTexts.NotPaidYet, tone: 'danger' } as const;
  return closerDriverAssigned ? ({ textKey: texts.CloserDriverAssigned, tone: 'muted' } as const) : undefined;
}

interface CardProps extends BookingDetailCardProps {
  onPress(): void;
  /** A press asks for help with it, rather than open it. */
  isForHelp?: boolean;
  /** Missing where the edition doesn't track refunds. */
  onOpenRefund?(refund: RefundData): void;
}

export function BookingDetailCard({ onPress, onOpenRefund, ...entry }: CardProps) {
  const theme = useTheme();
  // `useDueOfRide` is a hook, so it is called for any entry, whatever its status; `noteOf` then
  // decides whether the due is worth telling.
  const note = noteOf(entry, useDueOfRide(entry.rideId) > 0);
  // An entry without a booking, as a journey may be, has no deposits. The texts serve as React
  // keys below, so two equal ones would clash.
  const depositTexts = entry.bookingDetail ? depositTextsOf(entry.bookingDetail) : [];
  // May be undefined or 0. It is turned into a boolean before it is drawn, since React Native
  // can't render a bare 0 outside a text.
  const rating = entry.bookingDetail && rideThatCounts(entry.bookingDetail)?.rideRating;
  // Needs both a refund and a handler to open it. The pills stand beside the pressable part and
  // not within it, so a press on one doesn't open the ride as well.
  const showsRefund = !!onOpenRefund && hasRefund(entry);
  return (
    <View testID="ride-card" style={theme.style('mb-3 rounded-2xl bg-surface overflow-hidden')}>
      <Pressable
        testID={`ride-card-${entry.journeyId ?? entry.bookingDetail?.id}`}
        eventName="my_rides_card"
        accessibilityRole="button"
        onPress={onPress}
      >
        <RideActive rideStatus={entry.rideStatus} />
        <View style={theme.style('gap-3 p-4')}>
          <EntryHead entry={entry} />
          <View style={theme.style('flex-row items-end gap-3')}>
            <View style={theme.style('flex-1')}>
              <Route from={entry.from} to={entry.to ?? endOfRental(entry)} />
            </View>
            {!!rating && <StarRating rating={rating} size={14} />}
          </View>
          {depositTexts.map(text => (
            <Text key={text} textWithoutTranslation={text} type="body-5" />
          ))}
          {note && (
            <View style={theme.style('pt-3 border-t border-fill')}>
              <Text {...note} type="body-5" />
            </View>
          )}
        </View>
      </Pressable>
      {showsRefund && (
        <View style={theme.style('flex-row flex-wrap items-center gap-2 mx-4 py-3 border-t border-fill')}>
          <RefundPills entry={entry} onOpen={onOpenRefund} />
        </View>
      )}
    </View>
  );
}
