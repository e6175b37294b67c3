import { useRef, useState } from 'react';
import type { NativeScrollEvent, ScrollView } from 'react-native';
import { SHUTTLE_TRIP_CARD_HEIGHT } from './card/trip-card-layout';
import {
  buildAvailablePeriods,
  buildRowLayouts,
  CARD_GAP,
  type OrderedTrip,
  type TripPeriod,
} from './trip-list';
import { LIST_PADDING_BOTTOM, LIST_PADDING_TOP } from './trip-selection-layout';

/** The period shown as chosen is that of the card at this distance below the list's top edge. */
const PROBE = 56;
/** How long the app's own scrolling is ignored, since it passes trips of another period on its way. */
const PROGRAMMATIC_SCROLL_MS = 450;

/** Keeps the list of a day's trips and the choice of its period together. */
export function useShuttleListScroll(trips: readonly OrderedTrip[]) {
  const list = useRef<ScrollView>(null);
  const programmaticScrollRef = useRef(0);
  const [height, setHeight] = useState(0);
  const [seen, setSeen] = useState<TripPeriod>();
  const snapOffsets = buildRowLayouts(trips.length).map(({ offset }) => offset);

  return {
    list,
    tripPeriod: seen ?? trips[0]?.period ?? 'morning',
    /** Lets the last card come to rest at the top, too. */
    footerHeight:
      trips.length > 0
        ? Math.max(0, height - SHUTTLE_TRIP_CARD_HEIGHT - LIST_PADDING_TOP - LIST_PADDING_BOTTOM)
        : 0,
    snapInterval: SHUTTLE_TRIP_CARD_HEIGHT + CARD_GAP,
    handleListLayout: (measured: number) => setHeight(Math.round(measured)),
    handleScroll({ nativeEvent }: { nativeEvent: NativeScrollEvent }) {
      if (Date.now() < programmaticScrollRef.current) return;
      const probe = nativeEvent.contentOffset.y + PROBE;
      const row = snapOffsets.findLastIndex(offset => offset <= probe);
      const trip = trips[Math.max(0, row)];
      if (trip) setSeen(trip.period);
    },
    handleMomentumScrollEnd() {
      programmaticScrollRef.current = 0;
    },
    /** A period without trips gives way to the other one. */
    scrollToPeriod(wanted: TripPeriod) {
      const other = wanted === 'morning' ? 'evening' : 'morning';
      const target = buildAvailablePeriods(trips)[wanted] ? wanted : other;
      setSeen(target);
      const row = trips.findIndex(({ period }) => period === target);
      if (row < 0) return;
      programmaticScrollRef.current = Date.now() + PROGRAMMATIC_SCROLL_MS;
      list.current?.scrollTo({ y: snapOffsets[row], animated: true });
    },
    resetScroll() {
      setSeen(undefined);
      list.current?.scrollTo({ y: 0, animated: false });
    },
  };
}
