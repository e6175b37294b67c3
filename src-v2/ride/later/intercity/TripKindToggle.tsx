/*
 * Draws a switch between a one-way and a round trip, with a pill that slides under the chosen
 * half. The choice itself lives with the parent: a press reports its kind through onChoose, and
 * the pill and the text styles follow when that kind comes back as a prop. The component itself
 * holds just the measured width and the animated position.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { intercityTexts as texts } from './intercity-texts';

export type TripKind = 'oneWay' | 'roundTrip';

const options = [
  {
    kind: 'oneWay',
    textKey: texts.OneWay,
    labelKey: texts.OneWayLabel,
    testID: 'search_intercity_one_way',
  },
  {
    kind: 'roundTrip',
    textKey: texts.RoundTrip,
    labelKey: texts.RoundTripLabel,
    testID: 'search_intercity_round_trip',
  },
] as const;

/**
 * Sits on the outer view, so the width measured on the inner row is that of the two halves alone.
 */
const PADDING = 4;

interface ToggleProps {
  kind: TripKind;
  /** Called for each press, also on the kind that is chosen. */
  onChoose(kind: TripKind): void;
  /**
   * False dims the round trip and blocks its press, but leaves a round trip that is already chosen
   * as it is.
   */
  canReturn: boolean;
}

export function TripKindToggle({ kind, onChoose, canReturn }: ToggleProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [width, setWidth] = useState(0);
  const position = useSharedValue(0);
  useEffect(() => position.set(withTiming(kind === 'oneWay' ? 0 : 1)), [kind, position]);
  // In a row 300 wide the pill is 150 wide: position 1 moves it by 150, and 0.5, halfway through
  // the animation, by 75. Until the first layout the width is 0 and the pill doesn't show.
  const slid = useAnimatedStyle(() => ({ transform: [{ translateX: (position.get() * width) / 2 }] }));
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={t(texts.KindOfTrip)}
      style={[theme.style('rounded-full bg-fill'), { padding: PADDING }]}
    >
      <View
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={theme.style('flex-row h-11')}
      >
        <Animated.View
          style={[theme.style('absolute h-11 rounded-full bg-inverse'), { width: width / 2 }, slid]}
        />
        {options.map(option => {
          const isChosen = option.kind === kind;
          const isDisabled = option.kind === 'roundTrip' && !canReturn;
          return (
            <Pressable
              key={option.kind}
              testID={option.testID}
              eventName={option.testID}
              accessibilityRole="radio"
              accessibilityLabel={t(option.labelKey)}
              aria-checked={isChosen}
              disabled={isDisabled}
              onPress={() => {
                onChoose(option.kind);
                screenReader.announce(t(texts.TripKindSelected, [t(option.labelKey)]));
              }}
              style={[theme.style('flex-1 items-center justify-center'), isDisabled && { opacity: 0.4 }]}
            >
              <Text
                textKey={option.textKey}
                type={isChosen ? 'callout-1' : 'subhead-4'}
                tone={isChosen ? 'onInverse' : 'muted'}
              />
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}
