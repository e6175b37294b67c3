/*
 * Shows the map ad's offer in a sheet: a banner that can be pressed, the steps to redeem it and a
 * button that closes the sheet. It keeps no state of its own. The caller opens it through
 * sheetRef, the same ref that the footer button dismisses, and decides in onBannerPress where the
 * banner leads. The campaign's texts are drawn untranslated, while the banner's accessibility
 * label goes through the app's translations.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { adTexts } from '../ad-texts';
import type { RedeemPopup } from './map-vehicle-ad';
import { RedeemStepsCard } from './RedeemStepsCard';

/**
 * Width over height: a banner 335 wide is 100 high, whether or not its picture has loaded.
 */
const BANNER_RATIO = 3.35;
/**
 * Used when the campaign names no colour. popupIn turns a missing colour into an empty string, so
 * the fallback below needs || and would not work with ??.
 */
const [FOOTER_GROUND, FOOTER_TEXT] = ['#14171F', '#F8BC17'];

interface MapAdExplorePopupProps {
  sheetRef: RefObject<SheetHandle | null>;
  banner: { image: string };
  popup: RedeemPopup;
  onBannerPress(): void;
}

/** What the map's ad promises, and how to get it. */
export function MapAdExplorePopup({ sheetRef, banner, popup, onBannerPress }: MapAdExplorePopupProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Keeps the footer button clear of the system's area at the bottom of the screen.
  const { bottom } = useSafeAreaInsets();
  return (
    <PopUpModal sheetRef={sheetRef} borderRadius={24} showCloseButton>
      <View style={[theme.style('px-4 pt-4 gap-4'), { paddingBottom: bottom }]}>
        <Pressable
          testID="map-ad-explore-banner"
          eventName="map_ad_explore_banner_clicked"
          accessibilityRole="button"
          accessibilityLabel={t(adTexts.AdBanner)}
          onPress={onBannerPress}
          style={[theme.style('rounded-2xl overflow-hidden'), { aspectRatio: BANNER_RATIO }]}
        >
          <Image image={banner.image} resizeMode="contain" style={theme.style('w-full h-full')} />
        </Pressable>
        <RedeemStepsCard
          title={popup.title}
          steps={popup.steps}
          disclaimer={popup.disclaimer}
          termsLabel={popup.terms_label}
          termsUrl={popup.terms_url}
        />
        <Pressable
          testID="map-ad-explore-okay"
          eventName="map_ad_explore_okay_clicked"
          accessibilityRole="button"
          onPress={() => sheetRef.current?.dismiss()}
          style={[
            theme.style('h-12 rounded-2xl items-center justify-center'),
            { backgroundColor: popup.footer_background_color || FOOTER_GROUND },
          ]}
        >
          <Text
            textWithoutTranslation={popup.footer_label}
            type="subhead-700"
            numberOfLines={1}
            style={{ color: popup.footer_text_color || FOOTER_TEXT }}
          />
        </Pressable>
      </View>
    </PopUpModal>
  );
}
