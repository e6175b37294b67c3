import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { use, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectIsDriverUnnamed } from '@/booking/rides';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { useSheetArrival } from '@/design/sheet/use-sheet-at-rest';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { useScrollWithSheet } from '@/design/sheet-position/use-scroll-with-sheet';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { MapContext } from '@/maps/map-context';
import { BANNER_HEIGHT } from '../../banners/banner-type';
import { RideBanner, useRideBannerType } from '../../banners/RideBanner';
import { AVATAR_PEEK } from '../../floating/FloatingAvatar';
import { FarPickupOfRide } from '../../shared/FarPickup';
import { mapToModernRideStatus } from '../../stage/stage-table';
import { useRideStatus } from '../../stage/use-ride-status';
import { NextStop } from '../forms/NextStop';
import { RentalDetails } from '../forms/RentalDetails';
import { RideConfirmedHeaderCard } from '../header/RideConfirmedHeaderCard';
import { useMenuHeight } from '../menu/use-menu-height';
import { useIsInZone } from '../zone/use-on-spot-ride-route';
import { DriverSection } from './DriverSection';
import { RideConfirmedShimmer } from './RideConfirmedShimmer';
import type { SheetSectionsProps } from './sheet-sections';
import { UnnamedDriver } from './UnnamedDriver';

/** Loaded later, since these sections are out of sight until the sheet is pulled up. */
const SheetSections = lazyHelper<SheetSectionsProps>(
  'The ride shows nothing but its head:',
  async () => (await import('./sheet-sections')).SheetSections,
);

const DriverHighlight = lazyHelper<{ bookingId: string }>(
  'Nothing is said in the driver’s praise:',
  async () => (await import('../highlight/DriverHighlight')).DriverHighlight,
);

interface RideConfirmedBottomSheetProps {
  bookingId: string;
}

const HANDLE_HEIGHT = 24;
const USUAL_HEIGHT = 390;
/** The sheet's heights as shares of the screen. Some of the map stays visible, on small screens too. */
const SHARE = { lowest: 0.56, highest: 0.82 };
/**
 * On a small phone, and on board, the sheet is higher. Else the menu would hide the plate, and in some editions
 * nobody would see what the rider is asked.
 */
const HIGHER = { upToHeight: 640, lowest: 0.64 };
/** How much of the map stays free around the road, besides what the sheet covers. */
const AROUND = { top: 110, side: 72, bottom: 84 };
/** On a map lower than this, less room stays free around the road. */
const SMALL_MAP = { height: 320, top: 76, bottom: 20 };

/**
 * The sheet over the ride's map. Who comes and the start code are always in sight; the rest can be pulled up.
 */
export function RideConfirmedBottomSheet({ bookingId }: RideConfirmedBottomSheetProps) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedPosition, sheetAnimatedIndex } = useAnimatedContextValues('rideConfirmed');
  const sheet = useRef<BottomSheet>(null);
  const { animationConfigs } = useSheetArrival();
  const scrollView = useScrollWithSheet(sheetAnimatedIndex);
  const { height } = useWindowDimensions();
  // Else the sheet waits below the screen until its container has been measured.
  const container = useSharedValue({ height: height - top, offset: { top, bottom: 0, left: 0, right: 0 } });
  const [headHeight, setHeadHeight] = useState(USUAL_HEIGHT);
  const [restHeight, setRestHeight] = useState(USUAL_HEIGHT);
  const { booking: told, ride } = useRide(bookingId);
  const isUnnamed = useAppSelector(state => selectIsDriverUnnamed(state, bookingId));
  const booking = isUnnamed ? undefined : told;
  const isInZone = useIsInZone(bookingId);
  const isScreenReaderOn = useAppSelector(state => state.session.screenReaderEnabled);
  const { floatingAvatar } = useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants;
  const rideStatus = mapToModernRideStatus(useRideStatus(bookingId));
  const isUnderAvatar = floatingAvatar === 'modern' && rideStatus !== 'enroute' && !!ride;
  const menuHeight = useMenuHeight(bookingId);
  const bannerHeight = useRideBannerType(bookingId) ? BANNER_HEIGHT : 0;
  const headEnd = headHeight + HANDLE_HEIGHT + bannerHeight + menuHeight;
  const isOnBoard = ride?.status === 'INPROGRESS';
  const isDriverThere = !isOnBoard && (rideStatus === 'arrived' || rideStatus === 'waiting');
  const { lowest: lowestShare } = height <= HIGHER.upToHeight || isOnBoard ? HIGHER : SHARE;
  const lowest = Math.min(headEnd, lowestShare * height);
  const highest = Math.min(headEnd + restHeight, SHARE.highest * height);
  // A screen reader can't drag the sheet, so there it stands at its full height.
  const snapPoints = isScreenReaderOn ? [highest] : [lowest, highest];

  useEffect(() => {
    mapRef.current?.addStaticMapPadding({ bottom: lowest });
    const free = height - lowest < SMALL_MAP.height ? SMALL_MAP : AROUND;
    mapRef.current?.addMapPadding({
      top: free.top,
      left: AROUND.side,
      right: AROUND.side,
      bottom: lowest + free.bottom,
    });
  }, [mapRef, lowest, height]);

  // The driver asks for the start code, which stands at the top.
  useEffect(() => {
    if (!isDriverThere) return;
    if (sheetAnimatedIndex.get() > 0) sheet.current?.snapToIndex(0);
    scrollView.current?.scrollTo({ y: 0 });
  }, [isDriverThere, sheetAnimatedIndex, scrollView]);

  return (
    <BottomSheet
      {...plainSheet}
      ref={sheet}
      containerLayoutState={container}
      snapPoints={snapPoints}
      animationConfigs={animationConfigs}
      enableOverDrag={false}
      enableDynamicSizing={false}
      enablePanDownToClose={false}
      onChange={markFirstContentFrame}
      topInset={top}
      animatedPosition={sheetAnimatedPosition}
      animatedIndex={sheetAnimatedIndex}
      handleComponent={() => <RideBanner bookingId={bookingId} />}
      backgroundStyle={styles.background}
      style={styles.sheet}
    >
      <BottomSheetScrollView
        {...openWithoutFinger(sheet, snapPoints.length - 1)}
        ref={scrollView}
        showsVerticalScrollIndicator={false}
      >
        <View
          onLayout={({ nativeEvent }) => setHeadHeight(nativeEvent.layout.height)}
          style={[
            theme.style('px-5 pb-4 gap-4'),
            isUnderAvatar && { paddingTop: AVATAR_PEEK - HANDLE_HEIGHT + 8 },
          ]}
        >
          {booking && <RideConfirmedHeaderCard bookingId={bookingId} />}
          {!booking && (isUnnamed ? <UnnamedDriver bookingId={bookingId} /> : <RideConfirmedShimmer />)}
          <RentalDetails bookingId={bookingId} />
          <FarPickupOfRide bookingId={bookingId} />
          <NextStop bookingId={bookingId} />
          {booking && <SheetSections bookingId={bookingId} part="aboveDriver" />}
          {booking && !isInZone && <DriverSection bookingId={bookingId} />}
          <DriverHighlight bookingId={bookingId} />
        </View>
        <View
          onLayout={({ nativeEvent }) => setRestHeight(nativeEvent.layout.height)}
          style={theme.style('px-5 pt-5 pb-5 gap-5 border-t border-line')}
        >
          {booking && <SheetSections bookingId={bookingId} part="fromDriverOn" />}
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
