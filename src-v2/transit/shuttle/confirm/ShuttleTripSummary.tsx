import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { rupees } from '../../booking/passengers/totals';
import { dayText } from '../../booking/premium/premium-times';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { ConfirmSelection } from './use-confirm-selection';

interface Status {
  textKey: DefinedTextKey;
  args?: string[];
  isWarning?: boolean;
}

/** What the rider has to know of the trip first. */
function statusOf(trip: ConfirmSelection): Status | undefined {
  const { arrival, scheduledTime, scheduledDateLabel } = trip;
  if (trip.isPassed) return { textKey: texts.ShuttlePassedPickup, isWarning: true };
  if (trip.isSoldOut) return { textKey: texts.NoSeatsLeft, isWarning: true };
  if (trip.insufficientSeats) return { textKey: texts.NotEnoughSeatsForBooking, isWarning: true };
  if (arrival?.isLive) return { textKey: texts.ShuttleAwayFromPickup, args: [arrival.eta] };
  if (!scheduledTime) return undefined;
  return scheduledDateLabel
    ? { textKey: texts.ShuttleScheduledOn, args: [dayText(scheduledDateLabel), scheduledTime] }
    : { textKey: texts.ShuttleScheduledAt, args: [scheduledTime] };
}

interface ShuttleTripSummaryProps {
  trip: ConfirmSelection;
  /** For one seat; absent where nothing is sold. */
  price?: { fare?: number; isLoading: boolean };
}

/** How long the chosen trip takes, when it leaves, and what a seat costs. */
export function ShuttleTripSummary({ trip, price }: ShuttleTripSummaryProps) {
  const theme = useTheme();
  const status = statusOf(trip);
  return (
    <View style={theme.style('flex-row items-center justify-between gap-3')}>
      <View aria-live="polite" style={theme.style('flex-1 gap-0.5')}>
        <Text textKey={texts.TripDurationValue} args={[trip.tripDuration ?? '']} type="body" tone="muted" />
        {status && (
          <Text
            testID="shuttle-trip-status"
            textKey={status.textKey}
            args={status.args}
            type="subhead-3"
            tone={status.isWarning ? 'danger' : 'text'}
          />
        )}
      </View>
      {price && (
        <View style={theme.style('items-end gap-0.5')}>
          <Text textKey={texts.TripPriceTitle} type="body" tone="muted" />
          {price.fare === undefined ? (
            price.isLoading && <Shimmer width={64} height={24} borderRadius={8} />
          ) : (
            <Text textWithoutTranslation={rupees(price.fare)} type="subhead-800" />
          )}
        </View>
      )}
    </View>
  );
}
