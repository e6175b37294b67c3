/*
 * Shows a QR code with the rider's referral link in a sheet. The flow component builds the link
 * from the city and the invite code and picks a logo, which `useLogo` holds back until it has been
 * fetched. The code is therefore drawn without a logo first and redrawn with one once it is ready.
 */
import { useEffect, useState } from 'react';
import { Dimensions, Image, View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { selectAppName, selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { traitOf } from '@/config/editions/trait-of';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useResolvedAsset } from '@/design/pictures/assets/use-resolved-asset';
import { QrCode } from '@/design/qr/QrCode';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { generateReferralLink } from '@/links/sharing/referral-link';
import { inviteTexts as texts } from '../referral-texts';

/**
 * On a window 390 wide the code measures 351; from 400 on, 0.9 of the width reaches 360 and the
 * cap holds.
 */
const [LARGEST, SHARE_OF_WIDTH] = [360, 0.9];

/** The logo's address once it has loaded: a code with an empty spot in its middle looks broken. */
function useLogo(name: string): string | undefined {
  const resolved = useResolvedAsset(name);
  // `uri` wins over `url`; with neither there is nothing to fetch.
  const address = resolved?.uri ?? resolved?.url;
  const [loaded, setLoaded] = useState<string>();
  useEffect(() => {
    if (!address) return;
    // Belongs to this run of the effect, so an answer for an earlier address cannot overwrite a
    // newer one.
    let isWanted = true;
    // A failed fetch is swallowed on purpose: the code simply stays without its logo.
    Image.prefetch(address).then(
      () => isWanted && setLoaded(address),
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [address]);
  // After a change of address `loaded` still holds the old one, and the comparison keeps that logo
  // from being shown for the new name.
  return loaded === address ? loaded : undefined;
}

/**
 * A code that brings friends the app with the rider's invite code: the content of `qrViewModalRef`'s sheet.
 */
export function QRViewModalFlow() {
  const { qrViewModalRef } = useRefsContext();
  const appName = useAppSelector(selectAppReadableName);
  // The edition's own city and logo take precedence; `||` lets an empty string fall through to the
  // operating city and the configured logo too.
  const { city, logo } = traitOf(useAppSelector(selectAppName), 'invitation');
  const operatingCity = useAppSelector(selectOperatingCity);
  const { appLogoUri } = useAppSelector(selectAppConfig).assets;
  // Without a code the link is still built, with an empty string in the code's place.
  const code = useAppSelector(selectUserProfile)?.customerReferralCode ?? '';
  return (
    <QRViewModalUI
      appName={appName}
      link={generateReferralLink(city || operatingCity, 'share', 'referral', 'refer', code)}
      logoUri={useLogo(logo || appLogoUri)}
      onGoBack={() => qrViewModalRef.current?.dismiss()}
    />
  );
}

interface QRViewModalUIProps {
  appName: string;
  link: string;
  logoUri?: string;
  onGoBack(): void;
}

function QRViewModalUI({ appName, link, logoUri, onGoBack }: QRViewModalUIProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Measured once when the sheet's content mounts, so a later change of the window leaves the size
  // alone.
  const [size] = useState(() => Math.min(LARGEST, SHARE_OF_WIDTH * Dimensions.get('window').width));
  // The ground behind the code is white whatever the theme, because scanners rely on dark modules
  // against a light surface.
  return (
    <SheetFrame testID="referral-qr-sheet">
      <View style={theme.style('gap-1')}>
        <Text
          textKey={texts.DownloadAppName}
          args={[appName]}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('text-center')}
        />
        <Text
          textKey={texts.ScanQrCodeToDownloadTheAppAndApplyYourInviteCodeAutomatically}
          type="body-2"
          tone="muted"
          style={theme.style('text-center')}
        />
      </View>
      <View
        testID="referral-qr"
        accessible
        role="img"
        accessibilityLabel={t(texts.ScanQRToDownload, [appName])}
        style={[theme.style('self-center py-2'), { backgroundColor: '#FFFFFF' }]}
      >
        <QrCode value={link} size={size} logoUri={logoUri} logoSize={50} logoRadius={16} />
      </View>
      <Button testID="qr_modal_back_press" type="secondary" textKey={texts.GoBack} onPress={onGoBack} />
    </SheetFrame>
  );
}
