/*
 * Draws the top card of the details: the status, the head of the entry, refunds, deposit, dues,
 * and the fare and rating. A completed booking yields the ride on which the due, the fare
 * breakdown and the stars depend, while a journey is rated by its own status. The state of the
 * refund window is held here: a pill opens it, and the modal at the end of the card shows it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { rideThatCounts } from '@/booking/booking-kind';
import { selectFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { useDueOfRide } from '@/payments/dues/use-clear-dues';
import { RefundStatusModal } from '@/payments/refunds/RefundStatusModal';
import { useRefundModal } from '@/payments/refunds/use-refund-modal';
import { usePaidElsewhere } from '@/ride/after/use-paid-elsewhere';
import { depositRowsOf } from '@/ride/fares/bill/deposit-bill';
import { moneyText } from '@/ride/fares/fare-lines';
import { EntryHead } from '../EntryHead';
import { type BookingDetailCardProps, RideHistoryStatus } from '../entries/history-entry';
import { RideActive } from '../list/BookingDetailCard';
import { hasRefund, RefundPills } from '../RefundPills';
import { AmountRow, CostData } from '../receipt/AmountRow';
import { DueSum } from '../receipt/DueSum';
import { fareRowsOf } from '../receipt/fare-rows';
import { pastRideTexts } from './details-texts';
import { JourneyRating } from './JourneyRating';
import { RideRating } from './RideRating';

/**
 * A journey can be rated in these states only; in others its stars stay away.
 */
const RATABLE: readonly JourneyInfoResp['journeyStatus'][] = ['COMPLETED', 'FEEDBACK_PENDING'];

/**
 * The fare's rows, folded away until the heading is pressed. Whether they are unfolded is kept in
 * this component alone, so it is forgotten when the card goes.
 */
function FareBreakup({ booking }: { booking: BookingAPIEntity }) {
  const theme = useTheme();
  const appName = useAppSelector(state => state.session.appName);
  const t = useTranslate();
  // The estimate needs both this flag and the unfolded state. It stands below the rows as a line
  // of its own and isn't one of them.
  const showEstimate = useAppSelector(state => selectFeatureFlags(state).myRidesDetails.showEstimate);
  const [isExpanded, setIsExpanded] = useState(false);
  // `usePaidElsewhere` is a hook although it sits among the arguments, so this line can't move
  // below the early return.
  const rows = fareRowsOf(booking, appName, usePaidElsewhere(booking));
  // With no rows the heading goes too, and with it the estimate.
  if (rows.length === 0) return null;
  return (
    <View style={theme.style('gap-2 border-t border-fill')}>
      <Pressable
        testID="fare-breakup"
        eventName="fare-breakup"
        accessibilityRole="button"
        aria-expanded={isExpanded}
        onPress={() => setIsExpanded(!isExpanded)}
        style={theme.style('flex-row items-center justify-between pt-3')}
      >
        <Text textKey={pastRideTexts.ShowFareBreakup} type="body-1" />
        <View style={isExpanded && { transform: [{ rotate: '180deg' }] }}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </View>
      </Pressable>
      {isExpanded && <CostData rows={rows} />}
      {isExpanded && showEstimate && (
        <AmountRow
          label={t(pastRideTexts.EstimatedFareOfRide)}
          value={moneyText(booking.estimatedFareWithCurrency)}
        />
      )}
    </View>
  );
}

/** What a ride or a journey was and cost, with its refunds, and once it is completed its fare and stars. */
export function BookingDetailTopCardTeravin({
  entry,
  journey,
}: {
  entry: BookingDetailCardProps;
  /**
   * Decides only on the journey's rating. The head and the refund pills read the journey that is
   * part of the entry.
   */
  journey?: JourneyInfoResp;
}) {
  const theme = useTheme();
  const { bookingDetail: booking, rideStatus } = entry;
  // Stays undefined for an entry that isn't completed or has no booking, such as a journey. The
  // fare breakdown and the stars are then left out.
  const ride = rideStatus === RideHistoryStatus.Completed && booking ? rideThatCounts(booking) : undefined;
  // Called even without a ride, with an undefined id, because a hook can't be skipped.
  const due = useDueOfRide(ride?.id);
  const refund = useRefundModal();
  // The deposit rows hang on the booking alone, so a ride that was never completed gets them as
  // well. The row of pills needs both refund tracking and a refund to show; otherwise an empty
  // view would add a gap.
  return (
    <View style={theme.style('rounded-3xl bg-surface overflow-hidden')}>
      <RideActive rideStatus={rideStatus} />
      <View style={theme.style('gap-3 p-4')}>
        <EntryHead entry={entry} />
        {refund.isRefundTrackingAvailable && hasRefund(entry) && (
          <View style={theme.style('flex-row flex-wrap gap-2')}>
            <RefundPills entry={entry} onOpen={refund.openModal} />
          </View>
        )}
        {booking && (
          <>
            <CostData rows={depositRowsOf(booking)} />
            <DueSum due={due} currency={booking.estimatedFareWithCurrency.currency} />
          </>
        )}
        {journey && RATABLE.includes(journey.journeyStatus) && <JourneyRating journey={journey} />}
        {booking && ride && (
          <>
            <FareBreakup booking={booking} />
            <RideRating booking={booking} ride={ride} />
          </>
        )}
      </View>
      <RefundStatusModal {...refund} />
    </View>
  );
}
