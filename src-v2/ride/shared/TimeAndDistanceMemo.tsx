/*
 * Shows a trip's distance and duration as one muted line, with a dot between them, and gives
 * screen readers the same two values as a single phrase.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistance } from '@/i18n/formats/distance';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';

interface TimeAndDistanceProps {
  /** Metres. */
  distance: number;
  /** Seconds. */
  duration?: number;
}

/**
 * Returns a fragment, so the icon and the text become items of the parent's row and take its gap.
 */
function TimeViewMemo({ duration }: { duration: number }) {
  const theme = useTheme();
  return (
    <>
      <LineIcon name="clock" size={14} color={theme.muted} />
      <Text textWithoutTranslation={formatTimeFromSeconds(duration, true)} type="body-5" tone="muted" />
    </>
  );
}

/** How long the trip is, in both ways. */
export function TimeAndDistanceMemo({ distance, duration }: TimeAndDistanceProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Only a missing duration hides the line, and the distance goes with it. A duration of 0 is
  // still shown.
  if (duration === undefined) return null;
  // These arguments match those in TimeViewMemo; change both together, or the spoken time will
  // differ from the visible one.
  const [length, time] = [formatDistance(distance), formatTimeFromSeconds(duration, true)];
  return (
    <View
      accessible
      accessibilityLabel={t(rideLabels.TravelDistanceAndTime, [length, time])}
      style={theme.style('flex-row items-center gap-1.5')}
    >
      <LineIcon name="navigation" size={14} color={theme.muted} />
      <Text textWithoutTranslation={length} type="body-5" tone="muted" />
      <View style={theme.style('w-1 h-1 rounded-full bg-faint')} />
      <TimeViewMemo duration={duration} />
    </View>
  );
}
