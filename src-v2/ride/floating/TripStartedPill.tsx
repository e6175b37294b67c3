/*
 * Shows a small green label with the translated 'TripStarted' text for as long as the status of
 * the booking maps to 'enroute'. The booking id picks the status, while the sheet's shared
 * position goes straight on to SheetDockedView, which docks the label to it. The slot at the end
 * pairs this label with Nothing, so the classic variant of the ride screen shows no such label.
 */
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { Text } from '@/design/text/Text';
import { useGlimraTranslation } from '@/i18n/translate';
import { createRideSlot, Nothing } from '../shared/create-ride-slot';
import { mapToModernRideStatus } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';

interface TripStartedPillProps {
  bookingId: string;
  sheetAnimatedPosition: SharedValue<number>;
}

const PILL_TOP_OFFSET = 52;
/** The room that the buttons at the top of the screen take. */
const BUTTONS_HEIGHT = 64;

/** Says over the sheet that the rider is on the road. */
function ModernTripStartedPill({ bookingId, sheetAnimatedPosition }: TripStartedPillProps) {
  const isEnRoute = mapToModernRideStatus(useRideStatus(bookingId)) === 'enroute';
  const { top } = useSafeAreaInsets();
  // Line breaks and runs of spaces shrink to one space, since the pill has room for a single line:
  // "Trip\n started" becomes "Trip started".
  const text = useGlimraTranslation('TripStarted').replace(/\s+/g, ' ').trim();
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!isEnRoute) return null;
  // The limit grows with the safe area: a top inset of 47 gives 47 + 64 = 111.
  return (
    <SheetDockedView
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={PILL_TOP_OFFSET}
      hideUntilPositioned
      hideAbove={top + BUTTONS_HEIGHT}
      style={styles.docked}
    >
      <View style={styles.pill}>
        <LineIcon name="navigation" size={18} color="#FFFFFF" />
        <Text textWithoutTranslation={text} type="body-1" numberOfLines={1} style={{ color: '#FFFFFF' }} />
      </View>
    </SheetDockedView>
  );
}

export const TripStartedPill = createRideSlot('tripStartedPill', {
  classic: Nothing,
  modern: ModernTripStartedPill,
});

/**
 * The docked row spans the whole width, so without pointerEvents 'none' it would take touches
 * meant for what lies beneath it.
 */
const styles = StyleSheet.create({
  docked: { position: 'absolute', left: 0, right: 0, top: 0, alignItems: 'center', pointerEvents: 'none' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 40,
    paddingHorizontal: 16,
    borderRadius: 24,
    backgroundColor: '#2E7D32',
    userSelect: 'none',
  },
});
