import { useRef, useState } from 'react';
import type { NativeScrollEvent, ScrollView } from 'react-native';
import { SHUTTLE_TRIP_CARD_HEIGHT } from './ShuttleTripCard';
import { buildRowOffsets, CARD_GAP, type OrderedTrip, type TripPeriod } from './trip-list';

/** The card at this distance below the list's top edge tells the period. */
const PROBE = 56;
/** The way to another period passes trips that the rider hasn't chosen. */
const HOLD_MS = 450;
export const LIST_PADDING = { top: 10, bottom: 24 };

/** Keeps the list of a day's trips and the choice of its period together. */
export function useTripScroll(trips: readonly OrderedTrip[]) {
  const list = useRef<ScrollView>(null);
  const heldUntil = useRef(0);
  const [height, setHeight] = useState(0);
  const [seen, setSeen] = useState<TripPeriod>();
  const offsets = buildRowOffsets(trips.length, SHUTTLE_TRIP_CARD_HEIGHT);
  const { top, bottom } = LIST_PADDING;

  return {
    list,
    tripPeriod: seen ?? trips[0]?.period ?? 'morning',
    /** Lets the last card come to rest at the top, too. */
    footerHeight: trips.length > 0 ? Math.max(0, height - SHUTTLE_TRIP_CARD_HEIGHT - top - bottom) : 0,
    snapInterval: SHUTTLE_TRIP_CARD_HEIGHT + CARD_GAP,
    onHeight: (measured: number) => setHeight(Math.round(measured)),
    onScroll({ nativeEvent }: { nativeEvent: NativeScrollEvent }) {
      if (Date.now() < heldUntil.current) return;
      const probe = nativeEvent.contentOffset.y + PROBE;
      const trip =
        trips[
          Math.max(
            0,
            offsets.findLastIndex(offset => offset <= probe),
          )
        ];
      if (trip) setSeen(trip.period);
    },
    /** A period without trips gives way to the other one. */
    scrollToPeriod(wanted: TripPeriod) {
      const index = Math.max(
        0,
        trips.findIndex(({ period }) => period === wanted),
      );
      const trip = trips[index];
      if (!trip) return;
      setSeen(trip.period);
      heldUntil.current = Date.now() + HOLD_MS;
      list.current?.scrollTo({ y: offsets[index], animated: true });
    },
    resetScroll() {
      setSeen(undefined);
      list.current?.scrollTo({ y: 0, animated: false });
    },
  };
}
