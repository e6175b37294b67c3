/*
 * Draws a compact row for a usual trip after the first: the mode, the destination, and a line with
 * route number and boarding stop. Its data come from the suggestion alone, so it shows no
 * departure time. The whole row is one button.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeTile } from '@/transit/modes/ModeIcon';
import type { SecondaryTripRowData } from './trip-card-data';
import { usualTripTexts as texts } from './usual-trip-texts';

/** Another of the rider's usual trips. */
export function SecondaryTripRow({ trip, onPress }: { trip: SecondaryTripRowData; onPress(): void }) {
  const theme = useTheme();
  const { pressHandlers, pressStyle } = usePressFeedback();
  // `testIdPrefix` also names the press event, and the section uses it as the React key, so it
  // must differ between rows. `routeNumber` is empty for trips that aren't by bus and for routes
  // without a record; the filter below then drops it along with its dot, so "12 · Main Road"
  // becomes "Main Road".
  const { testIdPrefix, mode, routeNumber, destination, stopName } = trip;
  return (
    <Animated.View style={pressStyle}>
      <Pressable
        testID={testIdPrefix}
        eventName={testIdPrefix}
        accessibilityRole="button"
        {...pressHandlers}
        onPress={onPress}
        style={[theme.style('flex-row items-center gap-3 px-4 py-3 rounded-2xl bg-surface'), cardShadow]}
      >
        <ModeTile type={mode} size={36} />
        <View style={theme.style('flex-1')}>
          <Text textKey={texts.TripTowards} args={[destination]} type="subhead-3" numberOfLines={1} />
          <Text
            textWithoutTranslation={[routeNumber, stopName].filter(Boolean).join(' · ')}
            type="body-4"
            tone="muted"
            numberOfLines={1}
          />
        </View>
        <LineIcon name="chevron-right" size={18} color={theme.faint} />
      </Pressable>
    </Animated.View>
  );
}
