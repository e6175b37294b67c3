/*
 * Draws a banner that offers to register UPI in the app, with a button to register and one to
 * close. `InAppUpiBanner` runs the effects and hands its props to `Design`, which picks the
 * variant to draw; the variant takes its state and its handlers from `useInAppUpiBanner`. That
 * hook also decides whether anything shows.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { createVariantComponent } from '@/config/create-variant-component';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { UPIIcon } from './UPIIcon';
import { upiTexts } from './upi-texts';
import {
  type InAppUpiBannerProps,
  useInAppUpiBanner,
  useInAppUpiBannerEffects,
} from './use-in-app-upi-banner';

/** The height of the banner and the gap below it, as long as its text has no third line. */
const IN_APP_UPI_BANNER_SLOT_HEIGHT = 64;

/**
 * `style` is for the outer box only; the hooks get the other props, which say where the banner
 * stands and whether the rider is eligible.
 */
type BannerProps = InAppUpiBannerProps & { style?: StyleProp<ViewStyle> };

/**
 * The outer box is at least 64 high: 56 for the row (`min-h-14`) and 8 for the gap below it
 * (`mb-2`). These change together. A third line of text makes the row, and so the box, grow.
 */
function InAppUpiBannerBase({ style, ...props }: BannerProps) {
  const theme = useTheme();
  const t = useTranslate();
  // While `isRegistering` is true, the register button is disabled and shows a spinner, so a
  // second press can't start another registration. The close button stays usable.
  const { isVisible, isRegistering, onRegisterPress, onClosePress } = useInAppUpiBanner(props);
  // Comes after the hooks, since React needs them to run in the same order on every render. A
  // hidden banner takes no room, not even its margins.
  if (!isVisible) return null;
  return (
    <View testID="in-app-upi-banner" style={[{ minHeight: IN_APP_UPI_BANNER_SLOT_HEIGHT }, style]}>
      <View
        style={theme.style(
          'min-h-14 mb-2 py-1 flex-row items-center gap-2 ps-3 pe-1 rounded-2xl border border-line bg-surface',
        )}
      >
        <View style={theme.style('w-6 h-6')}>
          <UPIIcon />
        </View>
        <Text
          textKey={upiTexts.FasterBookingWithInAppUpi}
          type="body-5"
          numberOfLines={3}
          style={theme.style('flex-1')}
        />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t(upiTexts.InAppUpiRegisterLabel)}
          accessibilityHint={t(upiTexts.InAppUpiRegisterHint)}
          eventName="in_app_upi_banner_register"
          hitSlop={8}
          disabled={isRegistering}
          onPress={onRegisterPress}
          style={theme.style('h-8 min-w-20 px-3 items-center justify-center rounded-[20px] bg-primary')}
        >
          {isRegistering ? (
            <ActivityIndicator color={theme.onPrimary} aria-hidden />
          ) : (
            <Text textKey={upiTexts.InAppUpiBannerRegister} type="body-5" tone="onPrimary" />
          )}
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t(upiTexts.InAppUpiCloseLabel)}
          accessibilityHint={t(upiTexts.InAppUpiCloseHint)}
          eventName="in_app_upi_banner_close"
          hitSlop={12}
          onPress={onClosePress}
          style={theme.style('w-8 h-10 items-center justify-center')}
        >
          <LineIcon name="close" size={16} color={theme.text} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Another design is added as a further entry in `variants`. It gets the same props and needs no
 * effects of its own, as those run outside it.
 */
const Design = createVariantComponent({ name: 'inAppUpiBanner', variants: { base: InAppUpiBannerBase } });

/** Invites a rider whose UPI isn't registered in the app to register it. */
export function InAppUpiBanner(props: BannerProps) {
  // Called here and not in the variant, so the effects run once whichever design is drawn, and
  // also while the banner is hidden.
  useInAppUpiBannerEffects(props);
  return <Design {...props} />;
}

/**
 * Always passes `isEligible`, so on the home screen it is left to the hook whether the banner
 * shows. The margins go to the outer box, so they disappear along with it.
 */
export const HomeUpiBanner = () => (
  <InAppUpiBanner isEligible screen="home" style={{ marginHorizontal: 20, marginTop: 12 }} />
);
