import { ScrollView, StyleSheet, View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectRidesUnderWay, selectWaitingRides } from '@/booking/rides';
import { PILL_BOTTOM } from './pill-shape';

/** The pill's code may fail to load without a connection. Then only the trips tab leads to the ride. */
const ActiveRideStatusPill = lazyPart(
  async () => (await import('./ActiveRideStatusPill')).ActiveRideStatusPill,
);

/** A driver who waits at a pickup comes first. */
function selectShownIds(state: AppState): string {
  const ids = selectRidesUnderWay(state);
  const waiting = selectWaitingRides(state);
  return [...waiting, ...ids.filter(id => !waiting.includes(id))].join();
}

/** A pill for each running ride, in a row over the home screen while no other ride is being booked there. */
export function RunningRidePill() {
  const running = useAppSelector(selectShownIds);
  const isHome = useAppSelector(state => state.session.bottomSheetStage === BottomSheetStage.Home);
  if (!running || !isHome) return null;
  const bookingIds = running.split(',');
  if (bookingIds.length === 1)
    return (
      <View style={[styles.place, styles.alone]}>
        <ActiveRideStatusPill bookingId={running} />
      </View>
    );
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.place, styles.scroller]}
      contentContainerStyle={styles.row}
    >
      {bookingIds.map(id => (
        <ActiveRideStatusPill key={id} bookingId={id} isInRow />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    bottom: PILL_BOTTOM,
    left: 0,
    right: 0,
  },
  alone: { alignItems: 'center', pointerEvents: 'box-none' },
  // Room for the shadows.
  scroller: { bottom: 0 },
  row: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', gap: 8, padding: PILL_BOTTOM },
});
