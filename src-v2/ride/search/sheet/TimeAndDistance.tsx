import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatDistance } from '@/i18n/short-distance';
import { formatTimeFromSeconds } from '@/i18n/times';

const detail = { color: colors.neutral700 };

interface TimeAndDistanceProps {
  /** Metres. */
  distance: number;
  /** Seconds. */
  duration?: number;
}

/** How long the trip is, in both ways. */
export function TimeAndDistance({ distance, duration }: TimeAndDistanceProps) {
  if (duration === undefined) return null;
  const [length, time] = [formatDistance(distance), formatTimeFromSeconds(duration, true)];
  return (
    <View
      accessible
      accessibilityLabel={`Travel Distance ${length} and Travel Time duration ${time}`}
      style={tailwind.style('flex-row items-center gap-1.5')}
    >
      <Text textWithoutTranslation={length} type="body-5" style={detail} />
      <View style={tailwind.style('w-1 h-1 rounded-full bg-neutral500')} />
      <Text textWithoutTranslation={time} type="body-5" style={detail} />
    </View>
  );
}
