/*
 * Puts the driver's photo on the upper edge of the ride's sheet and moves it along with the
 * sheet's animated position. It fills the floatingAvatar slot, where the classic design shows
 * nothing.
 */
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useRide } from '@/booking/use-ride';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { DriverPhoto } from '../driver/DriverPhoto';
import { useDriverPhotoUri } from '../driver/use-driver-photo-uri';
import { createRideSlot, Nothing } from '../shared/create-ride-slot';
import { mapToModernRideStatus } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';

interface FloatingAvatarProps {
  bookingId: string;
  sheetAnimatedPosition: SharedValue<number>;
}

/** How much of the photo looks out over the sheet. */
export const AVATAR_PEEK = 34;
/**
 * With the border on both sides the frame measures 58 + 2 × 5 = 68. AVATAR_PEEK is half of that,
 * so a change of either size here calls for a new peek.
 */
const PHOTO_SIZE = 58;
const BORDER = 5;

/** The driver's photo on the sheet's edge, until the ride starts. */
function ModernFloatingAvatar({ bookingId, sheetAnimatedPosition }: FloatingAvatarProps) {
  const { ride } = useRide(bookingId);
  const photo = useDriverPhotoUri(ride?.driverImage);
  const isEnRoute = mapToModernRideStatus(useRideStatus(bookingId)) === 'enroute';
  // This comes after the hooks, which have to run on every render, even while there is no ride.
  if (isEnRoute || !ride) return null;
  return (
    <SheetDockedView
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={AVATAR_PEEK}
      hideUntilPositioned
      style={styles.docked}
    >
      <View style={styles.frame}>
        <DriverPhoto uri={photo} name={ride.driverName} size={PHOTO_SIZE} />
      </View>
    </SheetDockedView>
  );
}

export const FloatingAvatar = createRideSlot('floatingAvatar', {
  classic: Nothing,
  modern: ModernFloatingAvatar,
});

/**
 * The docked layer spans the full width to centre the photo, so it lets touches through to what
 * lies beneath.
 */
const styles = StyleSheet.create({
  docked: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    zIndex: 1,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  frame: {
    padding: BORDER,
    borderRadius: PHOTO_SIZE,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 2px 8px rgba(20, 23, 31, 0.12)',
  },
});
