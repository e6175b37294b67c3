/*
 * Lays out buses as a horizontal row of cards and removes those whose farewell animation has
 * ended. The row remembers finished cards in its own state, filters the options with it, and
 * derives the scroll hook's counts from what is left, so that positions match the cards on screen.
 * The second component puts a heading over the same row.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { isUpcoming } from '../../model/bus-options';
import type { BusStopOption } from '../../model/records';
import { useGhostAnchoredScroll } from '../use-ghost-anchored-scroll';
import { STOP_OPTION_CARD_GAP, STOP_OPTION_CARD_WIDTH } from './JustMissedBurst';
import { StopOptionCard } from './StopOptionCard';

interface BusRowProps {
  options: readonly BusStopOption[];
  /** When this key changes, the row scrolls to its first position again. */
  resetKey: string;
  onBusPress(vehicleId?: string): void;
}

export function BusOptionRow({ options, resetKey, onBusPress }: BusRowProps) {
  const theme = useTheme();
  // Grows while the row is mounted. Its entries include `resetKey`, so a vehicle hidden under one
  // key can still appear under another.
  const [burst, setBurst] = useState<string[]>([]);
  const keyOf = (vehicleId?: string) => `${resetKey} ${vehicleId}`;
  // A finished card is hidden only while its bus is neither upcoming nor selected. If the same
  // vehicle becomes upcoming again, its card returns although its key is still in the list.
  const shown = options.filter(
    option => isUpcoming(option) || option.isSelected || !burst.includes(keyOf(option.vehicleId)),
  );
  const selectedIndex = shown.findIndex(option => option.isSelected);
  // The counts and the index must come from `shown`, not `options`: with a hidden card before it,
  // the selected bus would otherwise be looked for one place too far on.
  const scrolling = useGhostAnchoredScroll({
    resetKey,
    cardWidth: STOP_OPTION_CARD_WIDTH,
    cardGap: STOP_OPTION_CARD_GAP,
    visibleGhosts: 1,
    peekOffset: 0,
    ghostCount: shown.filter(option => option.isMissed).length,
    itemCount: shown.length,
    selectedIndex: selectedIndex < 0 ? undefined : selectedIndex,
  });

  return (
    <ScrollView
      {...scrolling}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={theme.style('-mx-4')}
      contentContainerStyle={{ paddingHorizontal: 16, gap: STOP_OPTION_CARD_GAP }}
    >
      {shown.map(option => (
        <StopOptionCard
          key={option.vehicleId}
          option={option}
          onPress={onBusPress}
          onAnimationComplete={id => setBurst(before => [...before, keyOf(id)])}
        />
      ))}
    </ScrollView>
  );
}

export function SimilarBusRow(row: BusRowProps) {
  const theme = useTheme();
  // Leaves out the heading too, so it never stands over an empty row.
  if (row.options.length === 0) return null;
  return (
    <View testID="similar-buses" style={theme.style('gap-2')}>
      <Text textKey={texts.SimilarBuses} type="callout-2" accessibilityRole="header" />
      <BusOptionRow {...row} />
    </View>
  );
}
