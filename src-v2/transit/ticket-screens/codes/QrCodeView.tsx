/*
 * Turns a ticket's text into a pressable QR code and, while the full-screen state is set, draws
 * the same code again in a modal. Both codes take one value from useQrValue, so a renewal of the
 * time in it reaches them together. The inline code and its modal share one ScreenshotGuard.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useResolvedAsset } from '@/design/pictures/assets/use-resolved-asset';
import { Pressable } from '@/design/press/pressables';
import { QrCode } from '@/design/qr/QrCode';
import { ScreenshotGuard } from '@/design/qr/ScreenshotGuard';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { FullScreenModal, useFullScreenCodeSize } from './FullScreenModal';
import { useQrValue } from './use-qr-value';

interface QrCodeViewProps {
  jsonString: string;
  /**
   * The outer side of the inline code, with its white margin included. The full-screen code takes
   * its size from the window instead.
   */
  size?: number;
  showLogo?: boolean;
  labelKey?: TextKey;
  /** Tells the code from others beside it. */
  caption?: string;
  testID?: string;
}

/**
 * White edge on each side, taken off the code and not added to it: a size of 171 leaves 155 for
 * the code itself.
 */
const MARGIN = 8;

/** A ticket's QR code, which a press opens in full screen. An empty ticket shows none. */
export function QrCodeView({
  jsonString,
  size = 171,
  showLogo = true,
  labelKey = texts.QRCodeButton,
  caption,
  testID = 'qr-code-pressable',
}: QrCodeViewProps) {
  const t = useTranslate();
  const [isFullScreen, setIsFullScreen] = useState(false);
  const value = useQrValue(jsonString);
  const logoName = useAppSelector(selectAppConfig).assets.fallbackQrImageUri;
  const logo = useResolvedAsset(showLogo ? logoName : '');
  // The asset hook has to run in each render, so it is here that an unwanted logo, or one the
  // config doesn't name, is dropped. Otherwise uri goes before url.
  const logoUri = showLogo && logoName ? (logo?.uri ?? logo?.url) : undefined;
  const largeSize = useFullScreenCodeSize();
  // This has to stay below the hooks, which React needs in the same order in each render. An empty
  // ticket arrives here still empty, as useQrValue adds the time only to a text that has content.
  if (!value) return null;

  return (
    <ScreenshotGuard>
      <Pressable
        testID={testID}
        eventName="qr-code-pressable"
        accessibilityRole="button"
        accessibilityLabel={[t(labelKey), caption].filter(Boolean).join(': ')}
        onPress={() => setIsFullScreen(true)}
        style={{ padding: MARGIN, borderRadius: 8, backgroundColor: '#FFFFFF' }}
      >
        <QrCode
          value={value}
          size={size - 2 * MARGIN}
          logoUri={logoUri}
          logoSize={Math.min(30, 0.16 * size)}
        />
      </Pressable>
      {isFullScreen && (
        <FullScreenModal
          titleKey={texts.TicketQR}
          hintKey={texts.HoldCodeToScanner}
          note={caption && <Text type="body-3" textWithoutTranslation={caption} />}
          onClose={() => setIsFullScreen(false)}
        >
          <QrCode value={value} size={largeSize} logoUri={logoUri} logoSize={0.15 * largeSize} />
        </FullScreenModal>
      )}
    </ScreenshotGuard>
  );
}
