/*
 * Renders a promise card: a line naming who promises, the promise itself, an optional signature
 * and an optional picture. It serves two cases, told apart by one flag: a driver's promise, which
 * names the driver, and the company's, whose promiser and signature depend on the app's config.
 * The picture comes from the config in both cases, with a drawn vehicle where the usual name is
 * configured.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { Image } from '@/design/pictures/Image';
import { Text, type TextProps } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { driverProfileTexts as texts } from './driver-profile-texts';

interface PledgeContentProps {
  /**
   * Words shown as they are, such as a driver's own pledges. The text key with its arguments is
   * the translated alternative.
   */
  pledgeText?: string;
  pledgeTextKey?: TextProps['textKey'];
  pledgeTextArgs?: TextProps['args'];
  /** Whether the picture shows. */
  driverAnimation?: boolean;
  isCab?: boolean;
  /** The promise is the driver's own, not the company's. */
  isDriverProfile?: boolean;
  driverName?: string;
}

const TRANSIT_APP_PROMISER = 'Velka Rombu';
/** Editions without a picture of their own are configured with this name. The card draws a vehicle then. */
const USUAL_PICTURE = 'ic_driver_pledge';

/** The promise card: who promises what. */
export function PledgeContent({
  pledgeText,
  pledgeTextKey,
  pledgeTextArgs,
  driverAnimation = true,
  isCab = false,
  isDriverProfile = false,
  driverName = '',
}: PledgeContentProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { appType, uiConfig } = useAppSelector(selectAppConfig);
  const appName = useAppSelector(selectAppReadableName);
  const { showCeo, signatoryName, config } = uiConfig.promiseCardConfig;
  // Multimodal apps promise under a fixed name, others under their own readable name. The heading
  // ignores this value when the promise is the driver's.
  const company = appType === 'multimodal' ? TRANSIT_APP_PROMISER : appName;
  // A cab without a picture of its own falls back to the default picture, which other vehicles use
  // directly.
  const configured = (isCab && config.pledgeImages.cab) || config.pledgeImages.default;
  const vehicle = isCab ? 'sedan' : 'auto';
  // With "ic_driver_pledge" configured, a cab gets "sedan" and another vehicle "auto". A different
  // configured name passes through unchanged.
  const picture = configured === USUAL_PICTURE ? vehicle : configured;
  // The signature needs three things: a promise that isn't the driver's, the config's consent to
  // show it, and a name that isn't empty. The picture's size depends on its kind: drawn ones get a
  // fixed box of 180 by 108, others a square as wide as the card allows, up to 400.
  return (
    <View style={theme.style('items-center gap-2 p-6 rounded-3xl bg-accentSoft')}>
      <Text
        textKey={texts.PromiseFromVelkaRombu}
        args={[isDriverProfile ? driverName : company]}
        type="subhead-1"
        tone="muted"
        numberOfLines={2}
        style={theme.style('text-center')}
      />
      <Text
        textKey={pledgeTextKey}
        args={pledgeTextArgs}
        textWithoutTranslation={pledgeText}
        type="callout"
        style={theme.style('text-center')}
      />
      {!isDriverProfile && showCeo && !!signatoryName && (
        <View style={theme.style('items-center')}>
          <Image
            image="zv_ic_ceo_signature"
            accessibilityLabel={t(texts.CeoSignatureImage)}
            resizeMode="contain"
            style={{ width: 96, height: 40 }}
          />
          <Text textWithoutTranslation={signatoryName} type="body-1" />
          <Text textKey={texts.CEO} type="body-4" tone="muted" />
        </View>
      )}
      {driverAnimation && (
        <Image
          image={picture}
          accessibilityLabel={t(texts.PledgeImage)}
          resizeMode="contain"
          style={
            findDrawnPicture(picture)
              ? { width: 180, height: 108 }
              : { width: '100%', aspectRatio: 1, maxWidth: 400 }
          }
        />
      )}
    </View>
  );
}
