import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { use, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { MapContext } from '@/maps/map-context';
import { FareCard } from '../details/FareCard';
import { TripRoute } from '../details/TripRoute';
import { DriverCardSlot } from '../driver/DriverCardSlot';
import { RideConfirmedHeaderCard } from '../header/RideConfirmedHeaderCard';
import { useRide } from '../use-ride';

interface RideSheetProps {
  bookingId: string;
  onCall(): void;
  onCancel(): void;
}

const HANDLE_HEIGHT = 24;
const USUAL_HEIGHT = 320;
/** Some of the map is always left to see. */
const HIGHEST_SHARE = 0.85;
/** What fits leave free around the road, beside the sheet and the bar on top. */
const AROUND = { top: 110, side: 72, bottom: 48 };

/** The sheet over the ride's map. Who comes and the start code are always in sight; the rest can be pulled up. */
export function RideSheet({ bookingId, onCall, onCancel }: RideSheetProps) {
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedPosition, sheetAnimatedIndex } = useAnimatedContextValues('rideConfirmed');
  const { height } = useWindowDimensions();
  const [headHeight, setHeadHeight] = useState(USUAL_HEIGHT);
  const [restHeight, setRestHeight] = useState(USUAL_HEIGHT);
  const { ride } = useRide(bookingId);
  const isOnBoard = ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED';
  const lowest = headHeight + HANDLE_HEIGHT;
  const highest = Math.min(lowest + restHeight, HIGHEST_SHARE * height);

  useEffect(() => {
    mapRef.current?.addStaticMapPadding({ bottom: lowest });
    mapRef.current?.addMapPadding({
      top: AROUND.top,
      left: AROUND.side,
      right: AROUND.side,
      bottom: lowest + AROUND.bottom,
    });
  }, [mapRef, lowest]);

  return (
    <BottomSheet
      snapPoints={[lowest, highest]}
      enableDynamicSizing={false}
      enablePanDownToClose={false}
      topInset={top}
      animatedPosition={sheetAnimatedPosition}
      animatedIndex={sheetAnimatedIndex}
      handleComponent={FerroxSheetHandle}
      backgroundStyle={styles.background}
      style={styles.sheet}
    >
      <BottomSheetScrollView showsVerticalScrollIndicator={false}>
        <View
          onLayout={({ nativeEvent }) => setHeadHeight(nativeEvent.layout.height)}
          style={tailwind.style('px-5 pb-4 gap-4')}
        >
          <RideConfirmedHeaderCard bookingId={bookingId} />
          <DriverCardSlot bookingId={bookingId} />
          {ride && !isOnBoard && (
            <Button
              textKey="CallDriver"
              testID="call-driver"
              eventName="call-driver"
              prefix={<LineIcon name="phone" size={20} color={colors.white} />}
              onPress={onCall}
            />
          )}
        </View>
        <View
          onLayout={({ nativeEvent }) => setRestHeight(nativeEvent.layout.height)}
          style={tailwind.style('px-5 pt-5 pb-5 gap-5 border-t border-neutral400')}
        >
          <TripRoute bookingId={bookingId} />
          <View style={tailwind.style('h-px bg-neutral400')} />
          <FareCard bookingId={bookingId} onCancelRide={isOnBoard ? undefined : onCancel} />
        </View>
      </BottomSheetScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  background: { backgroundColor: '#FFFFFF', borderRadius: 24 },
  sheet: { boxShadow: '0 -4px 24px rgba(20, 23, 31, 0.10)', borderRadius: 24 },
});
