/*
 * Shows trips as a horizontal row of cards with their state, times and free seats. The row passes
 * its measures and the number of crossed trips at the front to the scroll hook, which supplies the
 * scroll view's props. Which card is selected is up to the parent: a press hands over the whole
 * arrival, and the highlight follows `selectedId`.
 */
import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { countLeadingCrossed, type PremiumBusArrival } from '../../../buses/premium/premium-slots';
import { shownClock } from '../../../buses/premium/premium-times';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { useGhostAnchoredScroll } from '../use-ghost-anchored-scroll';

/**
 * Used both to draw the cards and to work out the scroll position, so the two stay in step. Each
 * card takes 148 + 10 = 158 of the row.
 */
const ARRIVAL_CARD_WIDTH = 148;
const ARRIVAL_CARD_GAP = 10;
const ARRIVAL_CARD_PEEK = 24;

function ArrivalCard({
  arrival,
  isSelected,
  onPress,
}: {
  arrival: PremiumBusArrival;
  isSelected: boolean;
  onPress(): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  // The end time may be empty, and its line is then left out. The seat text has a form of its own
  // for exactly 1; 0 and 5 both use the plural with the number.
  const { id, startTime, startMeridiem, endTime, endMeridiem, status, seats, busTagNumber } = arrival;
  // This is the one status shown as live, with the wifi icon and the success colour. The other two
  // share the clock and the muted tone.
  const isComing = status === 'onTime';
  // Picks the text by status. The arrival's own estimate is shown for a bus on its way, and a
  // fixed label for the others. A new status needs an entry here.
  const state = {
    onTime: arrival.eta,
    busCrossed: t(texts.BusCrossedChip),
    scheduled: t(texts.BusIsScheduled),
  }[status];

  return (
    <ScalePressable
      testID={`premium-slot-${id}`}
      eventName="premium-slot"
      aria-pressed={isSelected}
      onPress={onPress}
      style={[
        theme.style(
          'gap-0.5 px-3 py-2 rounded-2xl border-2',
          isSelected ? 'border-info' : 'border-line',
          status === 'busCrossed' && 'bg-page',
        ),
        { width: ARRIVAL_CARD_WIDTH },
      ]}
    >
      <View style={theme.style('flex-row items-center gap-1')}>
        <LineIcon
          name={isComing ? 'wifi' : 'clock'}
          size={13}
          color={isComing ? theme.success : theme.muted}
        />
        <Text
          textWithoutTranslation={state}
          type="body-7"
          tone={isComing ? 'success' : 'muted'}
          numberOfLines={1}
          style={theme.style('flex-1')}
        />
        <Text textWithoutTranslation={busTagNumber} type="body-7" tone="muted" />
      </View>
      <Text textWithoutTranslation={shownClock(startTime, startMeridiem)} type="subhead-800" />
      {!!endTime && (
        <Text
          textKey={texts.BusReachesAt}
          args={[shownClock(endTime, endMeridiem)]}
          type="body-6"
          tone="muted"
          numberOfLines={1}
        />
      )}
      <View style={theme.style('flex-row items-center gap-1.5')}>
        <View style={[theme.style('w-2 h-2 rounded-full'), { backgroundColor: arrival.seatColor }]} />
        <Text
          textKey={seats === 1 ? texts.BusOneSeatLeft : texts.BusSeatsLeft}
          args={[seats]}
          type="body-7"
        />
      </View>
    </ScalePressable>
  );
}

interface ArrivalCardRowProps {
  arrivals: readonly PremiumBusArrival[];
  /**
   * When it is missing or matches no arrival, no card is highlighted.
   */
  selectedId?: string;
  onSelect(arrival: PremiumBusArrival): void;
}

/** The trips of a day. It opens on the first that has not passed the boarding stop. */
export function ArrivalCardRow({ arrivals, selectedId, onSelect }: ArrivalCardRowProps) {
  const theme = useTheme();
  // The key is constant, so a new list of trips doesn't send the row back to its first position. A
  // parent that wants this must remount the row, as the premium sheet does with a React key per
  // day. The selected card isn't passed either, so choosing a trip doesn't move the row through
  // this hook.
  const scrolling = useGhostAnchoredScroll({
    resetKey: '',
    cardWidth: ARRIVAL_CARD_WIDTH,
    cardGap: ARRIVAL_CARD_GAP,
    visibleGhosts: 0,
    peekOffset: ARRIVAL_CARD_PEEK,
    ghostCount: countLeadingCrossed(arrivals),
    itemCount: arrivals.length,
  });
  return (
    <ScrollView
      {...scrolling}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={theme.style('-mx-4')}
      contentContainerStyle={{ paddingHorizontal: 16, gap: ARRIVAL_CARD_GAP }}
    >
      {arrivals.map(arrival => (
        <ArrivalCard
          key={arrival.id}
          arrival={arrival}
          isSelected={arrival.id === selectedId}
          onPress={() => onSelect(arrival)}
        />
      ))}
    </ScrollView>
  );
}
