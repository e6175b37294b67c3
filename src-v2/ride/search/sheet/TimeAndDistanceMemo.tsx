import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatDistance } from '@/i18n/formats/short-distance';
import { formatTimeFromSeconds } from '@/i18n/formats/times';

const detail = { color: colors.neutral700 };

interface TimeAndDistanceProps {
  /** Metres. */
  distance: number;
  /** Seconds. */
  duration?: number;
}

/** How long the trip is, in both ways. */
export function TimeAndDistanceMemo({ distance, duration }: TimeAndDistanceProps) {
  if (duration === undefined) return null;
  const [length, time] = [formatDistance(distance), formatTimeFromSeconds(duration, true)];
  return (
    <View
      accessible
      accessibilityLabel={`Travel Distance ${length} and Travel Time duration ${time}`}
      style={tailwind.style('flex-row items-center gap-1.5')}
    >
      <LineIcon name="navigation" size={14} color={colors.neutral700} />
      <Text textWithoutTranslation={length} type="body-5" style={detail} />
      <View style={tailwind.style('w-1 h-1 rounded-full bg-neutral500')} />
      <LineIcon name="clock" size={14} color={colors.neutral700} />
      <Text textWithoutTranslation={time} type="body-5" style={detail} />
    </View>
  );
}
