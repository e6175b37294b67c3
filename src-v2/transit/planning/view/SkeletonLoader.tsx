/*
 * Shows a text that journeys are being sought, above three grey rows shaped like legs. The text
 * sits in a polite live region, so screen readers can announce it without interrupting.
 */
import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { TILE_SIZE } from '../../journey/LegRow';
import { planningTexts } from '../../journey/planning-texts';

/**
 * One height per row. They also serve as React keys, so they must differ from each other.
 */
const HEIGHTS = [44, 120, 48];

/**
 * Takes the tile size from LegRow, so the outline follows the real rows if that changes.
 */
const SkeletonLegCard = ({ height }: { height: number }) => (
  <View style={tailwind.style('flex-row gap-3')}>
    <Shimmer width={TILE_SIZE} height={TILE_SIZE} borderRadius={11} />
    <View style={tailwind.style('flex-1')}>
      <Shimmer width="100%" height={height} borderRadius={12} />
    </View>
  </View>
);

/** The outline of a journey's legs while they load. */
export const SkeletonLoader = () => (
  <View testID="journey-loading" aria-live="polite" style={tailwind.style('gap-4')}>
    <Text textKey={planningTexts.FindingJourneys} type="body-1" tone="muted" />
    {HEIGHTS.map(height => (
      <SkeletonLegCard key={height} height={height} />
    ))}
  </View>
);
