import { StyleSheet, View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { selectRunningBookingId } from '../running-ride';

/** Without a connection its code may be out of reach: then the trips tab alone leads to the ride. */
const ActiveRideStatusPill = lazyPart(
  async () => (await import('./ActiveRideStatusPill')).ActiveRideStatusPill,
);

/** The pill of the running ride, over the home screen while no other ride is being booked there. */
export function RunningRidePill() {
  const bookingId = useAppSelector(state => selectRunningBookingId(state));
  const isHome = useAppSelector(state => state.session.bottomSheetStage === BottomSheetStage.Home);
  if (!bookingId || !isHome) return null;
  return (
    <View style={styles.place}>
      <ActiveRideStatusPill bookingId={bookingId} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    bottom: 16,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
});
