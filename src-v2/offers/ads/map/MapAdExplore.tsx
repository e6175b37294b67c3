/*
 * Draws the map ad's badge over the map and moves it with the sheet. The top item of the map
 * placement becomes an ad through toMapVehicleAd, and the kind of its tap decides whether a press
 * follows a link, opens the popup or does nothing. The raw item also goes to useAdImpression,
 * whose ref and onLayout sit on the same view that moves, so the place measured is the place
 * drawn.
 */
import { useRef } from 'react';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { useTranslate } from '@/i18n/translate';
import { selectTopAdByPlacement } from '../ad-config-slice';
import { followAd } from '../ad-events';
import { adTexts } from '../ad-texts';
import { AD_VIEW_UNIT_IDS } from '../ad-units';
import { useAdImpression } from '../impressions/use-ad-impression';
import { MapAdExplorePopup } from './MapAdExplorePopup';
import { toMapVehicleAd } from './map-vehicle-ad';

const UNIT = AD_VIEW_UNIT_IDS.MAP_VEHICLE_AD;
const BADGE_SIZE = 80;
/**
 * Counted from the sheet's top edge to the badge's top: with a badge 80 high, a gap of 10 remains.
 */
const BADGE_OFFSET_FROM_SHEET = 90;
/** How far the sheet has opened when the badge is gone, before it would reach the buttons at the top. */
const GONE_AT = 0.5;

const MapAdExploreBadge = ({ image, onPress }: { image: string; onPress(): void }) => (
  <Pressable
    testID="map-ad-explore-badge"
    eventName="map_ad_explore_badge_clicked"
    accessibilityRole="button"
    accessibilityLabel={useTranslate()(adTexts.Ad)}
    onPress={onPress}
    style={{ width: BADGE_SIZE, height: BADGE_SIZE }}
  >
    <Image image={image} resizeMode="contain" style={{ width: BADGE_SIZE, height: BADGE_SIZE }} />
  </Pressable>
);

/** An ad that rides over the map, just above the sheet. */
export function HomeMapAd() {
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const item = useAppSelector(state => selectTopAdByPlacement(state, UNIT));
  const ad = toMapVehicleAd(item);
  // Called before the early return, as React needs the same hooks in each render. Without an ad no
  // view holds the ref, so nothing is measured or counted.
  const impression = useAdImpression({ item, viewUnitId: UNIT });
  const popup = useRef<SheetHandle>(null);
  // At index 0.25 the opacity is 0.5; from 0.5 on the badge is not displayed and takes no presses.
  // With the sheet at 600 the badge's top is at 510.
  const above = useAnimatedStyle(() => ({
    opacity: 1 - sheetAnimatedIndex.get() / GONE_AT,
    display: sheetAnimatedIndex.get() < GONE_AT ? 'flex' : 'none',
    transform: [{ translateY: sheetAnimatedPosition.get() - BADGE_OFFSET_FROM_SHEET }],
  }));

  if (!ad) return null;
  const { badge, onTap } = ad;
  // For the kind none no popup is mounted, so the ref is null and the press does nothing.
  const press = () => (onTap.kind === 'link' ? followAd(item, UNIT, onTap.url) : popup.current?.present());
  return (
    <Animated.View
      {...impression}
      pointerEvents="box-none"
      style={[{ position: 'absolute', top: 0, start: 16, alignItems: 'flex-start' }, above]}
    >
      <MapAdExploreBadge image={badge.image} onPress={press} />
      {onTap.kind === 'popup' && (
        <MapAdExplorePopup
          sheetRef={popup}
          banner={onTap.banner}
          popup={onTap.popup}
          onBannerPress={() => followAd(item, UNIT, onTap.banner.redirect_url)}
        />
      )}
    </Animated.View>
  );
}
