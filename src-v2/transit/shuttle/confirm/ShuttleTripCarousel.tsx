import { useEffect, useRef } from 'react';
import { type NativeScrollEvent, ScrollView, useWindowDimensions, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { snappingCard, snappingList } from '@/design/lists/snapping';
import { useTheme } from '@/design/theme/theme';
import type { ShuttleDayTrip } from '../../buses/premium/day-trips';
import { ShuttleTripCard, useShuttleRouteTagBadge } from '../trips/card/ShuttleTripCard';

const EDGE = 16;
const GAP = 12;
/** How much of the next card shows. */
const PEEK = 20;

interface ShuttleTripCarouselProps {
  dayTrips: readonly ShuttleDayTrip[];
  selectedId: string | undefined;
  onSelectTrip(id: string): void;
  /** While a seat is being paid for. */
  isLocked: boolean;
}

/** The trips of a day side by side. The one that the rider scrolls to is chosen. */
export function ShuttleTripCarousel({
  dayTrips,
  selectedId,
  onSelectTrip,
  isLocked,
}: ShuttleTripCarouselProps) {
  const theme = useTheme();
  const badgeOf = useShuttleRouteTagBadge();
  const { width } = useWindowDimensions();
  const isStill = useReducedMotion();
  const scroll = useRef<ScrollView>(null);
  /** The place of the card in front. */
  const inView = useRef(0);
  /** Where the app is scrolling to. The cards that it passes on the way aren't chosen. */
  const target = useRef<number>(undefined);
  const cardWidth = width - 2 * EDGE - (dayTrips.length > 1 ? PEEK : 0);
  const interval = cardWidth + GAP;
  const index = dayTrips.findIndex(({ arrival }) => arrival.id === selectedId);

  useEffect(() => {
    // The chosen trip also changes its place when one before it fills up.
    if (inView.current === index || index < 0) return;
    inView.current = index;
    target.current = index;
    scroll.current?.scrollTo({ x: index * interval, animated: !isStill });
  }, [index, interval, isStill]);

  const onScroll = ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => {
    const seen = Math.round(nativeEvent.contentOffset.x / interval);
    const id = dayTrips[seen]?.arrival.id;
    if (target.current !== undefined) {
      if (target.current === seen) target.current = undefined;
      return;
    }
    if (!id || seen === inView.current || isLocked) return;
    inView.current = seen;
    onSelectTrip(id);
  };
  const { style: snapping, ...snap } = snappingList(interval, true);
  return (
    <ScrollView
      ref={scroll}
      {...snap}
      horizontal
      testID="shuttle-carousel"
      showsHorizontalScrollIndicator={false}
      scrollEnabled={!isLocked}
      scrollEventThrottle={16}
      onScroll={onScroll}
      onScrollBeginDrag={() => {
        target.current = undefined;
      }}
      style={[theme.style('grow-0 -mx-4'), snapping, { scrollPaddingLeft: EDGE } as object]}
      contentContainerStyle={{ paddingHorizontal: EDGE, gap: GAP }}
    >
      {dayTrips.map(({ arrival }) => (
        <View key={arrival.id} style={[{ width: cardWidth }, snappingCard]}>
          <ShuttleTripCard
            arrival={arrival}
            routeTagBadge={badgeOf(arrival.routeTag)}
            isSelected={arrival.id === selectedId}
            disabled={isLocked}
            onPress={() => onSelectTrip(arrival.id)}
          />
        </View>
      ))}
    </ScrollView>
  );
}
