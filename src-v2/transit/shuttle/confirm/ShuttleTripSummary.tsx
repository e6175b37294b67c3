/*
 * Shows the chosen trip's duration and one status line, with the price of a seat beside them when
 * `showPrice` is set. The selection comes in as `trip`, `statusOf` reduces it to at most one
 * message, and the component paints that message in the danger tone if it is a warning. While the
 * fare loads, duration and status stay blank and shimmers stand in for duration and price, so the
 * figures of a trip appear together.
 */
import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { amountText } from '@/i18n/formats/money';
import { dayText } from '../../buses/premium/premium-times';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { ShuttleConfirmSelection } from './use-shuttle-confirm-selection';

interface Status {
  textKey: DefinedTextKey;
  args?: string[];
  /**
   * Left out counts as false, which gives the plain text tone.
   */
  isWarning?: boolean;
}

/** What the rider has to know of the trip first. */
function statusOf(trip: ShuttleConfirmSelection): Status | undefined {
  // The first match wins, so the order is the rule. With 0 seats for a party of 1, both
  // `isSoldOut` and `insufficientSeats` are true, and only the earlier test says that nothing is
  // left. A live shuttle is told of after all warnings, since its arrival is of no use to a rider
  // who cannot board.
  const { scheduledTime, scheduledDateLabel } = trip;
  if (trip.isBookedTrip) return { textKey: texts.ShuttleBookedTrip };
  if (trip.isSelectedPassed) return { textKey: texts.ShuttlePassedPickup, isWarning: true };
  if (trip.isSoldOut) return { textKey: texts.NoSeatsLeft, isWarning: true };
  if (trip.insufficientSeats) return { textKey: texts.NotEnoughSeatsForBooking, isWarning: true };
  if (trip.isLive) return { textKey: texts.ShuttleAwayFromPickup, args: [trip.shuttleEta ?? ''] };
  // Without a clock time there is nothing to say, and the status line stays empty at its fixed
  // height.
  if (!scheduledTime) return undefined;
  return scheduledDateLabel
    ? { textKey: texts.ShuttleScheduledOn, args: [dayText(scheduledDateLabel), scheduledTime] }
    : { textKey: texts.ShuttleScheduledAt, args: [scheduledTime] };
}

interface ShuttleTripSummaryProps {
  trip: ShuttleConfirmSelection;
  /** Off where nothing is sold. */
  showPrice: boolean;
  /** For one seat, in rupees. */
  footerFare?: number;
  /** While the trip's fare is asked for. */
  footerLoading: boolean;
}

/** How long the chosen trip takes, when it leaves, and what a seat costs. */
export function ShuttleTripSummary({ trip, showPrice, footerFare, footerLoading }: ShuttleTripSummaryProps) {
  const theme = useTheme();
  // An undefined status empties the live region, so the message is put there only once the fare
  // has loaded.
  const status = footerLoading ? undefined : statusOf(trip);
  return (
    <View style={theme.style('flex-row items-center justify-between gap-3')}>
      <View aria-live="polite" style={theme.style('flex-1 gap-0.5')}>
        <View style={theme.style('h-5 flex-row items-center')}>
          <Text
            textKey={texts.TripDurationValue}
            args={[footerLoading ? '' : (trip.tripDuration ?? '')]}
            type="body"
            tone="muted"
          />
          {footerLoading && <Shimmer width={54} height={14} />}
        </View>
        {/* Keeps its height, or the sheet would jump. */}
        <Text
          testID="shuttle-trip-status"
          textKey={status?.textKey}
          args={status?.args}
          type="subhead-3"
          tone={status?.isWarning ? 'danger' : 'text'}
          style={theme.style('min-h-[22px]')}
        />
      </View>
      {showPrice && (
        <View style={theme.style('items-end gap-0.5')}>
          <Text textKey={texts.TripPriceTitle} type="body" tone="muted" />
          {footerLoading || footerFare === undefined ? (
            <Shimmer width={64} height={24} borderRadius={8} />
          ) : (
            <Text textWithoutTranslation={amountText(footerFare)} type="subhead-800" />
          )}
        </View>
      )}
    </View>
  );
}
