/*
 * Draws one route of a stop as a pressable card, with the name and tier on top, the direction and
 * progress below, and the next bus's time in a pill at the end. Selection shows in two ways. The
 * card's background and border fade through a shared value that an effect drives, while the text
 * tones and the pill's colour change at once with the render. The card holds no selection of its
 * own, so a press just calls `onPress` and the new look arrives with the next `option`.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { removeWordBuses } from '../../../modes/tier-names';
import type { BusStopOption } from '../../model/records';
import { useProgressText } from './StopOptionCard';

const SELECTED = { card: '#016ACD', badge: '#005DB5' };

/** A route through a stop, with its next bus. */
export function BusCard({ option, onPress }: { option: BusStopOption; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const { routeCode, routeShortName, towards, serviceTierFullName, isSelected, isScheduled } = option;
  // Can be an empty string when the number of stops isn't known. The filter before the join drops
  // it, and a missing direction too, so no separator is left hanging.
  const progress = useProgressText(option);
  const { surface, line } = theme;
  // Starts at the end that matches the option, 0 or 1, so a card that mounts selected has its
  // colour from the start and doesn't fade in.
  const selection = useSharedValue(Number(isSelected));
  useEffect(() => selection.set(withTiming(Number(isSelected), { duration: 150 })), [selection, isSelected]);
  // At 0 the border has the theme's line colour, at 1 the same blue as the card, so a selected
  // card shows no outline. The border stays in place, which keeps the card's size equal in both
  // states.
  const colours = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(selection.get(), [0, 1], [surface, SELECTED.card]),
    borderColor: interpolateColor(selection.get(), [0, 1], [line, SELECTED.card]),
  }));
  // The second tone also colours the time in the pill, unless the bus is live and not selected:
  // then the time is in the success tone.
  const [primary, secondary] = isSelected
    ? (['onInverse', 'onInverse'] as const)
    : (['text', 'muted'] as const);

  return (
    <ScalePressable
      testID={`bus-card-${routeCode}`}
      eventName="bus-card"
      aria-pressed={isSelected}
      onPress={onPress}
    >
      <Animated.View
        style={[theme.style('flex-row items-center gap-3 px-3.5 py-2.5 rounded-2xl border-2'), colours]}
      >
        <View style={theme.style('flex-1')}>
          <View style={theme.style('flex-row items-baseline gap-2')}>
            <Text textWithoutTranslation={routeShortName} type="callout" tone={primary} />
            <Text
              textWithoutTranslation={removeWordBuses(serviceTierFullName)}
              type="body-6"
              tone={secondary}
              numberOfLines={1}
              style={theme.style('shrink')}
            />
          </View>
          <Text
            textWithoutTranslation={[towards && t(texts.BusTowards, [towards]), progress]
              .filter(Boolean)
              .join(' · ')}
            type="body-4"
            tone={secondary}
            numberOfLines={2}
          />
        </View>
        <View
          style={[
            theme.style('px-2.5 py-1 rounded-full', isScheduled ? 'bg-fill' : 'bg-successSoft'),
            isSelected && { backgroundColor: SELECTED.badge },
          ]}
        >
          <Text
            textWithoutTranslation={option.scheduledTime ?? option.timeOrInfo}
            type="callout-2"
            tone={isSelected || isScheduled ? secondary : 'success'}
          />
        </View>
      </Animated.View>
    </ScalePressable>
  );
}
