/*
 * Sets distance and time side by side, each with its estimate in small print where there is one.
 * The trip category picks labels and values, so that a rental or intercity trip shows what was
 * booked.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { pastRideTexts as texts } from './details-texts';

interface Figures {
  /** Its tag. */
  tripCategory?: string;
  /**
   * Distances arrive as finished text with their unit; only the durations are formatted here.
   */
  actualDistance?: string;
  estimatedDistance?: string;
  /**
   * Zero, a negative number or NaN is allowed and shown as not available.
   */
  rideSeconds: number;
  /** In seconds. */
  estimatedDuration?: number;
}

function Column({ labelKey, value, estimate }: { labelKey: AnyTextKey; value?: string; estimate?: string }) {
  const t = useTranslate();
  return (
    <View style={{ flex: 1 }}>
      <Text textKey={labelKey} type="body" tone="muted" />
      {!!value && <Text textWithoutTranslation={value} type="callout" />}
      {!!estimate && (
        <Text
          textKey={texts.EstimatedParenthetical}
          args={[t(texts.Estimated), estimate]}
          type="body-6"
          tone="muted"
        />
      )}
    </View>
  );
}

/**
 * For the two booked categories the estimate moves up to be the main value, and the actual
 * distance isn't shown.
 */
function RideDistanceAndTimeCol1({ tripCategory, actualDistance, estimatedDistance }: Figures) {
  const isBooked = tripCategory === 'Rental' || tripCategory === 'InterCity';
  return isBooked ? (
    <Column labelKey={texts.BookedDistance} value={estimatedDistance} />
  ) : (
    <Column labelKey={texts.RideDistance} value={actualDistance} estimate={estimatedDistance} />
  );
}

/**
 * Categories not listed here, and a missing one, get the plain ride time label.
 */
const timeLabels: Partial<Record<string, AnyTextKey>> = {
  Rental: texts.ActualTimeAndDistance,
  InterCity: texts.ActualRideDistance,
};

/**
 * Unlike the distance, the time column keeps a value when it is unknown. An estimate of 0 is
 * dropped, while 2700 is formatted from seconds.
 */
function RideDistanceAndTimeCol2({ tripCategory = '', rideSeconds, estimatedDuration }: Figures) {
  const t = useTranslate();
  return (
    <Column
      labelKey={timeLabels[tripCategory] ?? texts.RideTime}
      value={rideSeconds > 0 ? formatTimeFromSeconds(rideSeconds, true) : t(texts.NotAvailableShort)}
      estimate={estimatedDuration ? formatTimeFromSeconds(estimatedDuration, true) : undefined}
    />
  );
}

export const RideDistanceAndTime = (figures: Figures) => (
  <View style={useTheme().style('flex-row gap-4 pt-3 border-t border-fill')}>
    <RideDistanceAndTimeCol1 {...figures} />
    <RideDistanceAndTimeCol2 {...figures} />
  </View>
);
