/*
 * Shows a journey as a scrolling row of chips, each with a mode icon and a fare, a distance or a
 * short note. The style chooses the icon colours, the chevrons between chips and which fare is
 * shown. For screen readers the row is a single element whose label is built from the same
 * segments, so the chips aren't read out one by one.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { amountText } from '@/i18n/formats/money';
import { ModeIcon } from '../../modes/ModeIcon';
import { modeTexts } from '../../modes/mode-texts';
import type { TransitType } from '../../modes/modes';
import { completionTexts } from '../completion-texts';
import type { JourneySegment } from '../journey-segments';

type SummaryStyle = 'plain' | 'alternate' | 'alternate-colored';

interface LegProps {
  transit: JourneySegment;
  type: SummaryStyle;
}

const GREY = '#656565';
/**
 * Modes missing from a style fall back to grey, so a walk is white in the alternate style and grey
 * in the coloured one.
 */
const ICON_COLORS: Record<SummaryStyle, Partial<Record<TransitType, string>>> = {
  plain: {},
  alternate: { walk: '#FFFFFF' },
  'alternate-colored': {
    auto: '#8834E5',
    taxi: '#8834E5',
    bus: '#F78622',
    metro: '#2C6ED4',
    train: '#1D8C2D',
  },
};

const getIconColorFromType = (transit: TransitType, style: SummaryStyle) =>
  ICON_COLORS[style][transit] ?? GREY;

/**
 * Handles 11 to 13 apart from the last digit: 21 gives "21st" but 11 and 111 give "11th" and
 * "111th". Last digits from 4 to 9 have no entry in the list and end in "th".
 */
function ordinal(position: number) {
  const isTeen = position % 100 >= 11 && position % 100 <= 13;
  return `${position}${(!isTeen && ['th', 'st', 'nd', 'rd'][position % 10]) || 'th'}`;
}

/** "Transit summary, 1st leg walk, 2nd leg bus number 21G" */
export const spokenSummary = (journey: readonly Pick<JourneySegment, 'type' | 'routeCode'>[]) =>
  [
    'Transit summary',
    ...journey.map(({ type, routeCode }, index) => {
      const line = routeCode ? `${type === 'bus' ? ' number' : ''} ${routeCode}` : '';
      // Counts by place in the list and not by the leg's own order, so the spoken numbers start at
      // 1 and have no gaps.
      return `${ordinal(index + 1)} leg ${type}${line}`;
    }),
  ].join(', ');

/** A leg's fare, or the length of a walk. */
function TransitCostDisplay({ transit, type }: LegProps) {
  const { cost, costWithQuantity, distance, isSkipped, hasApplicablePasses } = transit;
  const isPlain = type === 'plain';
  const tone = type === 'alternate-colored' ? 'text' : 'muted';
  // In the plain style a walk and an auto are shown by their icon alone.
  if (isPlain && (transit.type === 'walk' || transit.type === 'auto')) return null;
  // A walk has to be dealt with before the fare checks, or its missing fare would show as loading.
  // With no distance it shows nothing beside the icon.
  if (transit.type === 'walk')
    return (
      distance && (
        <Text
          textWithoutTranslation={formatDistanceWithUnit(distance.value, distance.unit)}
          type="body-1"
          tone={tone}
        />
      )
    );
  // Must come before the check for a missing fare, since a leg on a pass can rightly cost nothing
  // and would otherwise shimmer.
  if (!cost && hasApplicablePasses && !isSkipped)
    return <Text textKey={modeTexts.LegOnPass} type="body-1" tone={tone} />;
  // Any other zero is treated as a fare that isn't known yet.
  if (!cost) return <Shimmer width={15} height={16} borderRadius={4} />;
  if (isSkipped && !isPlain)
    return <Text textKey={completionTexts.LegWasSkipped} type="body-5" tone="muted" />;
  // Autos and taxis show the single fare, not one multiplied by passengers. A bus leg at 20 each
  // for two people shows 40, or 20 in the plain style.
  const isForOne = isPlain || transit.type === 'auto' || transit.type === 'taxi';
  return (
    <Text textWithoutTranslation={amountText(isForOne ? cost : costWithQuantity)} type="body-1" tone={tone} />
  );
}

function TransitItem({ transit, type }: LegProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-1.5 h-9 px-2.5 rounded-xl bg-page')}>
      <ModeIcon type={transit.type} size={18} color={getIconColorFromType(transit.type, type)} />
      <TransitCostDisplay transit={transit} type={type} />
    </View>
  );
}

/** A journey's legs in a row, which screen readers hear as one sentence. */
export function TransitSummaryTeravin({
  journey,
  type,
}: {
  journey: readonly JourneySegment[];
  type: SummaryStyle;
}) {
  const theme = useTheme();
  // Both alternate styles share the side padding and the chevrons. The chevron is skipped before
  // the first chip.
  const isAlternate = type !== 'plain';
  return (
    <ScrollView
      horizontal
      accessible
      role="img"
      tabIndex={0}
      accessibilityLabel={spokenSummary(journey)}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={theme.style('items-center gap-1', isAlternate && 'px-4')}
    >
      {journey.map((transit, position) => (
        <Fragment key={transit.legOrder}>
          {isAlternate && position > 0 && <LineIcon name="chevron-right" size={14} color={theme.faint} />}
          <TransitItem transit={transit} type={type} />
        </Fragment>
      ))}
    </ScrollView>
  );
}
