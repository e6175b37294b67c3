import { StyleSheet, View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { runningBookingIdsOf } from '@/booking/running-ride';

/** Without a connection its code may be out of reach: then the trips tab alone leads to the ride. */
const ActiveRideStatusPill = lazyPart(
  async () => (await import('./ActiveRideStatusPill')).ActiveRideStatusPill,
);

/** A pill for each running ride, over the home screen while no other ride is being booked there. */
export function RunningRidePill() {
  const running = useAppSelector(state => runningBookingIdsOf(state).join());
  const isHome = useAppSelector(state => state.session.bottomSheetStage === BottomSheetStage.Home);
  if (!running || !isHome) return null;
  const bookingIds = running.split(',');
  return (
    <View style={styles.place}>
      {bookingIds.map(id => (
        <ActiveRideStatusPill key={id} bookingId={id} namesPlace={bookingIds.length > 1} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    bottom: 16,
    left: 0,
    right: 0,
    gap: 8,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
});
