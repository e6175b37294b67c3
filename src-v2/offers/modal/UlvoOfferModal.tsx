import { type RefObject, useEffect } from 'react';
import { View } from 'react-native';
import { selectAppName } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { traitOf } from '@/config/editions/trait-of';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { useResolveUpiLinkStatus } from '@/payments/upi/upi-link';
import { selectIsUpiLinked } from '@/payments/upi/upi-link-slice';
import type { OfferModalContent, OfferModalStep } from './offer-modal-content';

const stepIcons: Record<OfferModalStep['type'], LineIconName> = { dot: 'check', gift: 'gift', plus: 'plus' };

/** For an offer of Teravin that comes without steps of its own. */
const usualSteps: readonly OfferModalStep[] = [
  { text: 'Install & register on the BHIM App', type: 'dot' },
  { text: 'Open Teravin to book your ticket', type: 'dot' },
  { text: 'Use BHIM App to get your ₹1 ticket', type: 'gift' },
  { text: 'Get 20% assured cashback on your next tickets', type: 'plus' },
];

interface UlvoOfferModalProps {
  sheetRef: RefObject<SheetHandle | null>;
  offer: OfferModalContent;
  /** Follows the address that the button leads to. */
  open?(address: string): void;
  onDismissed?(): void;
}

/** Explains an offer step by step, and leads to it. */
export function UlvoOfferModal({
  sheetRef,
  offer,
  open = handleInAppDeepLink,
  onDismissed,
}: UlvoOfferModalProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { title, buttonText, buttonTextRegistered, imageUrl, videoUrl, onButtonPress } = offer;
  const hasUsualSteps = traitOf(useAppSelector(selectAppName), 'hasUsualOfferSteps');
  const steps = offer.steps ?? (hasUsualSteps ? usualSteps : []);
  const isRegistered = useAppSelector(selectIsUpiLinked);
  const resolveUpiLink = useResolveUpiLinkStatus();
  useEffect(() => {
    if (buttonTextRegistered) void resolveUpiLink();
  }, [buttonTextRegistered, resolveUpiLink]);

  const press = () => {
    sheetRef.current?.dismiss();
    if (onButtonPress?.url) open(onButtonPress.url);
  };
  return (
    <PopUpModal sheetRef={sheetRef} onDismissed={onDismissed} isScrollable showHandle borderRadius={24}>
      <View testID="offer_sheet" style={[theme.style('px-5 pt-3 gap-5'), { paddingBottom: bottom || 20 }]}>
        <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
        {videoUrl ? (
          <View style={theme.style('h-48 rounded-2xl overflow-hidden bg-black')}>
            <VideoPlayer source={{ uri: videoUrl }} autoPlay muted={offer.muteByDefault} resizeMode="cover" />
          </View>
        ) : (
          imageUrl && (
            <PictureOrFallback
              url={imageUrl}
              resizeMode="cover"
              style={theme.style('h-40 rounded-2xl bg-fill')}
            >
              {null}
            </PictureOrFallback>
          )
        )}
        <View style={theme.style('gap-4')}>
          {steps.map(({ text, type }) => (
            <View key={text} style={theme.style('flex-row items-center gap-3')}>
              <View style={theme.style('w-9 h-9 rounded-full items-center justify-center bg-accentSoft')}>
                <LineIcon name={stepIcons[type]} size={18} color={theme.accentText} />
              </View>
              <Text textWithoutTranslation={text} type="body-2" style={theme.style('flex-1')} />
            </View>
          ))}
        </View>
        <Button
          testID="offer_sheet_button"
          text={(isRegistered && buttonTextRegistered) || buttonText}
          onPress={press}
        />
      </View>
    </PopUpModal>
  );
}
