/*
 * Shows one ad in a given place, or nothing. The outer component checks the config, the caller's
 * condition and whether an ambulance is involved, and only then mounts the inner one, which looks
 * up the ad and counts its impression. The ad is either a pressable picture, from the ad server or
 * the edition, or a banner of the ad network. The banner's answer comes later, and decides whether
 * the margins apply.
 */
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { LinearTransition } from 'react-native-reanimated';
import { selectIsAmbulanceWanted } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { kindOf, selectRidesUnderWay } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import type { AdSlot } from '@/config/editions/app-config';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { selectTopAdByPlacement } from '../ad-config-slice';
import { followAd } from '../ad-events';
import { adTexts } from '../ad-texts';
import type { AdViewUnit } from '../ad-units';
import { selectAdsConfig } from '../ads-config';
import { useAdImpression } from '../impressions/use-ad-impression';
import { AdBanner } from '../network/AdBanner';
import type { AdFill } from '../network/ad-slots';
import { resolveCityAdSource } from './city-ad-source';

interface CityAdImageProps {
  viewUnitId: AdViewUnit;
  /** The key of the edition's own picture for this place. */
  imageSource?: string;
  testID?: string;
  /**
   * The name for the press in analytics. Without it, testID is used.
   */
  eventName?: string;
  /**
   * Applies to the app's own picture only; the ad network's banner isn't given it.
   */
  height?: number;
  /** The ad's margins. They take no room while there is no ad. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Moves the ad smoothly when the layout around it changes. */
  useAnimatedView?: boolean;
  /**
   * False hides the ad, whatever the config says. Left out, it counts as true.
   */
  additionalCondition?: boolean;
  /** Told whether the ad network's banner shows; never called for an ad of the app's own. */
  onResolved?: (loaded: boolean) => void;
  adFill?: AdFill;
  adSlotOverride?: Partial<AdSlot>;
}

/**
 * Looks at each ride under way, not just one, so a single ambulance among several rides is enough.
 * A ride whose booking isn't in the store counts as no ambulance.
 */
const selectHasAmbulance = (state: AppState) =>
  selectRidesUnderWay(state).some(id => {
    const booking = selectBookingDetailsWithId(state, id);
    return !!booking && kindOf(booking) === 'ambulance';
  });

/**
 * An ad, in a place where one may appear. Without an ad there is nothing, and no gap. Nobody
 * who needs an ambulance sees one.
 */
export function CityAdImage({ additionalCondition = true, ...props }: CityAdImageProps) {
  const { enabled } = useAppSelector(selectAdsConfig);
  // Covers both the time when an ambulance is wanted and the time when one is already booked.
  const isEmergency = useAppSelector(state => selectIsAmbulanceWanted(state) || selectHasAmbulance(state));
  return enabled && additionalCondition && !isEmergency ? <ShownAd {...props} /> : null;
}

function ShownAd({
  viewUnitId,
  imageSource,
  testID,
  eventName,
  height = 120,
  containerStyle,
  useAnimatedView,
  onResolved,
  adFill,
  adSlotOverride,
}: Omit<CityAdImageProps, 'additionalCondition'>) {
  const t = useTranslate();
  const adsConfig = useAppSelector(selectAdsConfig);
  const item = useAppSelector(state => selectTopAdByPlacement(state, viewUnitId));
  const impression = useAdImpression({ item, viewUnitId });
  const [isBannerLoaded, setIsBannerLoaded] = useState(false);
  // An item from the ad server wins even if the edition has a picture, which then only stands in
  // for a missing asset_url. For 'drusk_carousal' with neither of them and with network ads on,
  // the result is the placement 'Drusk_carousal'.
  const { fallbackImageUri, hasInHouseAd, googleFallbackPlacement } = resolveCityAdSource({
    adsConfig,
    hasBackendAd: item !== null,
    imageSource,
    viewUnitId,
  });
  // The enabled flag was checked before this component was mounted, so only the sources matter
  // here. The return has to stay below the hooks.
  if (!hasInHouseAd && !googleFallbackPlacement) return null;

  // The frame is there while the banner still loads, as the banner must be mounted to report its
  // result. Its margins wait for that report. Turning collapsable off keeps a native view that the
  // impression hook can measure.
  const Frame = useAnimatedView ? Animated.View : View;
  return (
    <Frame
      {...impression}
      {...(useAnimatedView && { layout: LinearTransition })}
      collapsable={false}
      style={(hasInHouseAd || isBannerLoaded) && containerStyle}
    >
      {hasInHouseAd ? (
        <View style={[tailwind.style('rounded-lg overflow-hidden'), { height }]}>
          <Pressable
            testID={testID}
            eventName={eventName ?? testID}
            accessibilityRole="button"
            accessibilityLabel={t(adTexts.CityAdImage)}
            onPress={() =>
              followAd(item, viewUnitId, item?.redirect_url ?? adsConfig.redirectUrl, 'app_config')
            }
            style={tailwind.style('flex-1')}
          >
            <Image
              image={item?.asset_url ?? fallbackImageUri ?? ''}
              resizeMode="contain"
              style={tailwind.style('w-full h-full')}
            />
          </Pressable>
        </View>
      ) : (
        googleFallbackPlacement && (
          <AdBanner
            placement={googleFallbackPlacement}
            slotOverride={adSlotOverride}
            fill={adFill}
            onResolved={loaded => {
              // Runs for a failed load too, where false keeps or takes the margins away.
              setIsBannerLoaded(loaded);
              onResolved?.(loaded);
            }}
          />
        )
      )}
    </Frame>
  );
}
