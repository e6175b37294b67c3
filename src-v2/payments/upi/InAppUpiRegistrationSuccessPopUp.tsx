/*
 * Shows a closable modal that tells the rider in-app UPI is ready, with two benefit tiles and one
 * button. Visibility lives in the upiLink slice, not in local state: register in upi-link.ts
 * raises the flag after a successful onboarding, and closing the modal dispatches it back to
 * false. A small hook gathers that flag, the theme's palette and the close action for the drawing
 * component. The exported component wraps the drawing and logs an analytics event when the popup
 * becomes visible.
 */
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { selectAppThemeName } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { createVariantComponent } from '@/config/create-variant-component';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { readableOn } from '@/design/tokens/readable-on';
import type { AnyTextKey } from '@/i18n/translate';
import {
  BOLT_AMBER,
  BoltIcon,
  GiftIcon,
  HeaderBackground,
  SPARKLE_AMBER,
  Sparkle,
  SuccessTick,
} from './success-drawings';
import {
  selectIsRegistrationSuccessPopupVisible,
  setRegistrationSuccessPopupVisible,
} from './upi-link-slice';
import { upiTexts } from './upi-texts';

/**
 * The two themes must keep the same keys, because the popup reads either one without checking. "as
 * const" also keeps each headerGradient a pair, which HeaderBackground requires; a plain string
 * array would not type-check there.
 */
const palettes = {
  light: {
    card: '#FFFFFF',
    title: '#1F1F1F',
    subtitle: '#656565',
    tile: '#FAF7F2',
    headerGradient: ['#FFE3C2', '#FFF8EF'],
    boltBackground: '#FFEBC7',
    giftBackground: '#EFE4FF',
    accent: '#8519FC',
  },
  dark: {
    card: '#1F1F1F',
    title: '#FFFFFF',
    subtitle: '#A0A0A0',
    tile: '#2A2A2A',
    headerGradient: ['#4A3420', '#262626'],
    boltBackground: '#3D2E12',
    giftBackground: '#2B2140',
    accent: '#047AEA',
  },
} as const;

/**
 * Offsets inside the header, which is the positioned parent. The left value doubles as the React
 * key, so each entry needs a different one.
 */
const sparkles = [
  { size: 22, left: '24%', top: 34 },
  { size: 12, left: '31%', top: 104 },
  { size: 14, left: '66%', top: 26 },
  { size: 20, left: '72%', top: 88 },
] as const;

/**
 * Each value is read from the store, so the popup takes no props and can be opened from code that
 * knows nothing of this component. A theme name other than "dark" gets the light palette.
 */
function useInAppUpiRegistrationSuccessPopUp() {
  return {
    isVisible: useAppSelector(selectIsRegistrationSuccessPopupVisible),
    palette: useAppSelector(selectAppThemeName) === 'dark' ? palettes.dark : palettes.light,
    // Clearing the flag is all that closing does. The link status stays LINKED, and the component
    // stays mounted with visible set to false.
    onClose: () => void dispatch(setRegistrationSuccessPopupVisible(false)),
  };
}

/**
 * Colours come in as props because the tile does not read the theme itself; the popup passes them
 * from the palette it has already chosen.
 */
interface BenefitTileProps {
  icon: ReactNode;
  iconBackground: string;
  textKey: AnyTextKey;
  tileBackground: string;
  textColor: string;
}

/**
 * Both the tile and its text take the free width: two tiles in a row share it equally, and the
 * text wraps beside the fixed 34-pixel icon circle, up to two lines. The circle is hidden from
 * screen readers, as the text alone carries the meaning.
 */
const BenefitTile = ({ icon, iconBackground, textKey, tileBackground, textColor }: BenefitTileProps) => (
  <View
    style={[
      tailwind.style('flex-1 flex-row items-center gap-2 p-3 rounded-2xl'),
      { backgroundColor: tileBackground },
    ]}
  >
    <View
      aria-hidden
      style={[
        tailwind.style('w-[34px] h-[34px] items-center justify-center rounded-full'),
        { backgroundColor: iconBackground },
      ]}
    >
      {icon}
    </View>
    <Text
      textKey={textKey}
      type="body-5"
      numberOfLines={2}
      style={{ flex: 1, color: textColor, lineHeight: 17 }}
    />
  </View>
);

function InAppUpiRegistrationSuccessPopUpBase() {
  const { isVisible, palette, onClose } = useInAppUpiRegistrationSuccessPopUp();
  // Used as bottom padding below the button, so the button stays clear of the system area at the
  // screen's lower edge.
  const { bottom } = useSafeAreaInsets();
  const tile = { tileBackground: palette.tile, textColor: palette.title };
  return (
    <AnimatedModal
      visible={isVisible}
      onClose={onClose}
      allowCloseOnBackdropPress
      contentStyle={{ backgroundColor: palette.card, overflow: 'hidden' }}
    >
      <View aria-hidden style={tailwind.style('h-36 items-center justify-center')}>
        <HeaderBackground colors={palette.headerGradient} />
        {sparkles.map(({ size, ...place }) => (
          <View key={place.left} style={[tailwind.style('absolute'), place]}>
            <Sparkle size={size} color={SPARKLE_AMBER} />
          </View>
        ))}
        <View>
          <SuccessTick />
        </View>
      </View>
      <View testID="upi-success" style={[tailwind.style('px-4 pt-5'), { paddingBottom: bottom }]}>
        <Text
          textKey={upiTexts.InAppUpiSuccessTitle}
          type="title-2"
          accessibilityRole="header"
          style={{ color: palette.title, textAlign: 'center' }}
        />
        <Text
          textKey={upiTexts.InAppUpiSuccessSubtitle}
          type="body-2"
          style={{ color: palette.subtitle, textAlign: 'center', marginTop: 4 }}
        />
        <View style={tailwind.style('flex-row gap-3 my-5')}>
          <BenefitTile
            {...tile}
            icon={<BoltIcon color={BOLT_AMBER} />}
            iconBackground={palette.boltBackground}
            textKey={upiTexts.InAppUpiBenefitFast}
          />
          <BenefitTile
            {...tile}
            icon={<GiftIcon color={palette.accent} />}
            iconBackground={palette.giftBackground}
            textKey={upiTexts.InAppUpiBenefitOffers}
          />
        </View>
        <Button
          textKey="GotIt"
          bgColor={palette.accent}
          textColor={readableOn(palette.accent)}
          eventName="in_app_upi_success_close"
          onPress={onClose}
        />
      </View>
    </AnimatedModal>
  );
}

/**
 * The exported component renders Design and keeps the logging outside it, so a further variant
 * would need no log call of its own.
 */
const Design = createVariantComponent({
  name: 'inAppUpiRegistrationSuccessPopUp',
  variants: { base: InAppUpiRegistrationSuccessPopUpBase },
});

/** Confirms a registration for in-app UPI. It is mounted once, above the tabs. */
export function InAppUpiRegistrationSuccessPopUp() {
  const isVisible = useAppSelector(selectIsRegistrationSuccessPopupVisible);
  // Keyed on the flag alone: a re-render while the popup is open logs nothing more, while closing
  // it and opening it again logs a second time.
  useEffect(() => {
    if (isVisible) logEvent('ZV_INAPP_UPI_REGISTRATION_SUCCESS_SHOWN');
  }, [isVisible]);
  return <Design />;
}
