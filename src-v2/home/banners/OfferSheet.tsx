/*
 * Shows an offer in a pop-up sheet: a title, a video or picture, steps with icons, and a button.
 * The caller owns the ref and presents the sheet, while the button dismisses it and follows the
 * offer's link. Whether the rider has linked UPI changes the button's words but not what it does.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { named } from '@/design/press/named';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { selectIsUpiLinked } from '@/payments/upi/upi-link-slice';
import type { OfferModalContent, OfferStepType } from './offer-content';

/**
 * Typed over the step types, so a new type can't be added without choosing its icon.
 */
const stepIcons: Record<OfferStepType, LineIconName> = { dot: 'check', gift: 'gift', plus: 'plus' };

/** Explains an offer step by step, and leads to it. */
export function OfferSheet({
  sheetRef,
  offer,
}: {
  /**
   * Used here only to dismiss the sheet, and handed on to PopUpModal, which the caller controls
   * through it.
   */
  sheetRef: RefObject<SheetHandle | null>;
  offer: OfferModalContent;
}) {
  const theme = useTheme();
  // Serves as the bottom padding where there is an inset, for example 34. An inset of 0 gives 20
  // instead, so the button keeps its distance from the edge.
  const { bottom } = useSafeAreaInsets();
  const isRegistered = useAppSelector(selectIsUpiLinked);
  // An offer without steps gets an empty list, so the map below still works.
  const {
    title,
    buttonText,
    buttonTextRegistered,
    imageUrl,
    videoUrl,
    steps = [],
    onButtonPress,
    muteByDefault,
  } = offer;
  // Dismisses first, so the sheet doesn't stay open over the place the link leads to. An offer
  // without a link just closes.
  const press = () => {
    sheetRef.current?.dismiss();
    if (onButtonPress?.url) handleInAppDeepLink(onButtonPress.url);
  };
  // A video takes precedence over a picture, and with neither there is no such block. A rider with
  // linked UPI sees buttonTextRegistered, or the ordinary text if the offer has none.
  return (
    <PopUpModal sheetRef={sheetRef} isScrollable showHandle borderRadius={24}>
      <View testID="offer_sheet" style={[theme.style('px-5 pt-3 gap-5'), { paddingBottom: bottom || 20 }]}>
        <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
        {videoUrl ? (
          <View style={theme.style('h-48 rounded-2xl overflow-hidden bg-black')}>
            <VideoPlayer source={{ uri: videoUrl }} autoPlay muted={muteByDefault} resizeMode="cover" />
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
          {...named('offer_sheet_button')}
          text={(isRegistered && buttonTextRegistered) || buttonText}
          onPress={press}
        />
      </View>
    </PopUpModal>
  );
}
