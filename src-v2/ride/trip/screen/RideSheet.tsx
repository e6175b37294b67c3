/*
 * Sizes the ride's sheet from its measured content and keeps the map's padding in step with it.
 * The content stands in two blocks that report their heights through `onLayout`: the head, which
 * the lower snap point shows, and the rest, which the upper one adds. The heights go into state,
 * the snap points are worked out from them on each render, and an effect passes the lower one on
 * to the map. The sheet's live position and index are written to the shared values of
 * 'rideConfirmed'.
 */
import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { use, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { MapContext } from '@/maps/map-context';
import { TripRoute } from '../details/TripRoute';
import { DriverCardSlot } from '../driver/DriverCardSlot';
import { AVATAR_PEEK } from '../floating/FloatingAvatar';
import { RideConfirmedHeaderCard } from '../header/RideConfirmedHeaderCard';
import { DriverHighlight } from '../highlight/DriverHighlight';
import { useMenuHeight } from '../menu/use-menu-height';
import { mapToModernRideStatus } from '../stage/stage-table';
import { useRideStatus } from '../stage/use-ride-status';
import { useRide } from '../use-ride';
import { RideActions } from './RideActions';
import { sheetSections } from './sheet-sections';

interface RideSheetProps {
  bookingId: string;
  onCancel(): void;
}

/**
 * Added to the measured head, since `onLayout` of the content doesn't count the sheet's handle.
 */
const HANDLE_HEIGHT = 24;
/**
 * Stands in for both blocks until their first layout, so that the snap points are sensible from
 * the first render.
 */
const USUAL_HEIGHT = 320;
/** Some of the map is always left to see, on small screens too. */
const SHARE = { lowest: 0.7, highest: 0.85 };
/** What fits leave free around the road, beside the sheet and the bar on top. */
const AROUND = { top: 110, side: 72, bottom: 84 };
/** Where little of the map is left, the road goes up, away from the badge on the sheet's edge. */
const SMALL_MAP = { height: 320, top: 64 };

/** The sheet over the ride's map. Who comes and the start code are always in sight; the rest can be pulled up. */
export function RideSheet({ bookingId, onCancel }: RideSheetProps) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedPosition, sheetAnimatedIndex } = useAnimatedContextValues('rideConfirmed');
  const { height } = useWindowDimensions();
  // Content that comes or goes in the head, such as the actions on board, fires `onLayout` again
  // and so moves the snap points.
  const [headHeight, setHeadHeight] = useState(USUAL_HEIGHT);
  const [restHeight, setRestHeight] = useState(USUAL_HEIGHT);
  const { ride } = useRide(bookingId);
  const { rideStartSectionOrder, floatingAvatar } =
    useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants;
  const rideStatus = mapToModernRideStatus(useRideStatus(bookingId));
  // The padding this switches on is the avatar's peek less the 24 that the handle already takes
  // up, plus a gap of 8.
  const isUnderAvatar = floatingAvatar === 'modern' && rideStatus !== 'enroute';
  // True only where there is a ride, which is why `ride.id` can be read below without a check.
  const isOnBoard = ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED';
  const menuHeight = useMenuHeight(bookingId);
  // The menu's height counts here and comes back as an empty view at the end of the scroll
  // content, so that the last section can be scrolled clear of it.
  const headEnd = headHeight + HANDLE_HEIGHT + menuHeight;
  // In a window 800 high with no menu, the first render gives min(320 + 24, 560) = 344 here and
  // min(344 + 320, 680) = 664 for `highest`. Both the heights and the shares grow from the first
  // to the second, so the snap points stay in rising order.
  const lowest = Math.min(headEnd, SHARE.lowest * height);
  const highest = Math.min(headEnd + restHeight, SHARE.highest * height);

  // Depends on the lower snap point, not on where the sheet is: pulling it up leaves the map's
  // padding alone. With `lowest` at 344, a window of 800 leaves 456 of map and a top padding of
  // 110; a window of 600 leaves 256, below 320, and gets 64.
  useEffect(() => {
    mapRef.current?.addStaticMapPadding({ bottom: lowest });
    mapRef.current?.addMapPadding({
      top: height - lowest < SMALL_MAP.height ? SMALL_MAP.top : AROUND.top,
      left: AROUND.side,
      right: AROUND.side,
      bottom: lowest + AROUND.bottom,
    });
  }, [mapRef, lowest, height]);

  return (
    <BottomSheet
      {...plainSheet}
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
          style={[
            theme.style('px-5 pb-4 gap-4'),
            isUnderAvatar && { paddingTop: AVATAR_PEEK - HANDLE_HEIGHT + 8 },
          ]}
        >
          <RideConfirmedHeaderCard bookingId={bookingId} />
          <DriverCardSlot bookingId={bookingId} />
          <DriverHighlight bookingId={bookingId} />
          {isOnBoard && <RideActions rideId={ride.id} />}
        </View>
        <View
          onLayout={({ nativeEvent }) => setRestHeight(nativeEvent.layout.height)}
          style={theme.style('px-5 pt-5 pb-5 gap-5 border-t border-line')}
        >
          <TripRoute bookingId={bookingId} />
          {rideStartSectionOrder.map(name => {
            // A name without an entry gives undefined, and nothing is drawn for it.
            const Section = sheetSections[name];
            return (
              Section && (
                <Section key={name} bookingId={bookingId} onCancelRide={isOnBoard ? undefined : onCancel} />
              )
            );
          })}
        </View>
        <View style={{ height: menuHeight }} />
      </BottomSheetScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  background: { backgroundColor: '#FFFFFF', borderRadius: 24 },
  sheet: { ...sheetShadow, borderRadius: 24 },
});
