/*
 * Lays out a bottom sheet from a config object, leaving out the texts and media that aren't set
 * and the parts that are switched off. Texts from the config are shown untranslated, so the caller
 * must pass them in the rider's language; the sheet's own button labels are text keys. The close
 * button dismisses through the shared `sheetRef`, while the main button merely calls back and
 * leaves the sheet open unless the caller dismisses it.
 */
import type { RefObject } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { lazyPart } from '@/app/routes/lazy-screen';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { VideoSheetConfig } from './video-sheet-config';
import { videoSheetTexts as texts } from './video-sheet-texts';

/**
 * A share of the window's height: in a window 800 high the media box is about 300 high.
 */
const MEDIA_SHARE = 0.3745;
/**
 * The width that stays free beside the media, both sides together: a window 360 wide leaves a box
 * of 286.
 */
const BESIDE_MEDIA = 74;
const BUTTON_COLOR = '#3B3A3C';
const headerIcons = ['bus', 'metro', 'auto'] as const;

/** Players are large: they load with the first sheet that opens. */
const SheetMedia = lazyPart(async () => (await import('./SheetMedia')).SheetMedia);

interface GenericVideoBottomSheetProps {
  /**
   * The caller holds the same ref, so either side can dismiss the sheet. It may be null, hence the
   * `?.` at the close button.
   */
  sheetRef: RefObject<SheetHandle | null>;
  config: VideoSheetConfig;
  /** Decides also whether the sheet closes. */
  onButtonPress(): void;
  onDismissed?(): void;
}

/** Introduces a service with a video, an animation or a picture, and leads to it. */
export function GenericVideoBottomSheet({
  sheetRef,
  config,
  onButtonPress,
  onDismissed,
}: GenericVideoBottomSheetProps) {
  const theme = useTheme();
  // The hook renders again when the window changes, for example on rotation, so the media box
  // keeps its proportions.
  const { width, height } = useWindowDimensions();
  // Added to the bottom padding to keep the buttons clear of the system's area: an inset of 34
  // gives 58, or 46 in a compact sheet.
  const { bottom } = useSafeAreaInsets();
  // The flags for hiding have no default, since undefined already counts as false: an empty config
  // shows the icons and both buttons.
  const { title, subtitle, descriptionTitle, descriptionText, buttonText, isCompact = false } = config;
  // An empty address counts as none. Without this check `SheetMedia` would fall through to a
  // picture with no address, inside an empty black box.
  const hasMedia = !!(config.videoUrl || config.lottieUrl || config.imageUrl);
  return (
    <PopUpModal
      sheetRef={sheetRef}
      onDismissed={onDismissed}
      borderRadius={24}
      backgroundStyle={theme.style('bg-surface rounded-3xl')}
    >
      <View
        testID="video_sheet"
        style={[
          theme.style('px-5', isCompact ? 'pt-4' : 'pt-7'),
          { paddingBottom: bottom + (isCompact ? 12 : 24) },
        ]}
      >
        {!config.hideHeaderIcons && (
          <View aria-hidden style={theme.style('flex-row justify-center gap-3 pb-3')}>
            {headerIcons.map(name => (
              <Image key={name} image={name} resizeMode="contain" style={{ width: 48, height: 28 }} />
            ))}
          </View>
        )}
        {!!title && (
          <Text
            textWithoutTranslation={title}
            type="title-2"
            accessibilityRole="header"
            style={theme.style('text-center')}
          />
        )}
        {!!subtitle && (
          <Text
            textWithoutTranslation={subtitle}
            type="subhead-2"
            tone="muted"
            style={theme.style('text-center pt-1')}
          />
        )}
        {hasMedia && (
          <View
            style={[
              theme.style('self-center rounded-2xl overflow-hidden bg-black', title ? 'mt-5' : 'mt-8'),
              { width: width - BESIDE_MEDIA, height: height * MEDIA_SHARE },
            ]}
          >
            <SheetMedia {...config} />
          </View>
        )}
        {!!descriptionTitle && (
          <Text
            textWithoutTranslation={descriptionTitle}
            type="subhead-700"
            style={theme.style('text-center pt-5')}
          />
        )}
        {!!descriptionText && (
          <Text
            textWithoutTranslation={descriptionText}
            type="body-1"
            tone="muted"
            style={theme.style('text-center px-4', descriptionTitle ? 'pt-1' : 'pt-5')}
          />
        )}
        <View style={theme.style('gap-3', hasMedia ? 'pt-6' : 'pt-4')}>
          {!config.hideMainButton && (
            <Button
              testID="video_sheet_button"
              {...(buttonText ? { text: buttonText } : { textKey: texts.ContinueToTheService })}
              bgColor={BUTTON_COLOR}
              textColor="#FFFFFF"
              onPress={onButtonPress}
            />
          )}
          {!config.hideCloseButton && (
            <Button
              type="secondary"
              testID="video_sheet_close"
              textKey={texts.CloseTheSheet}
              onPress={() => sheetRef.current?.dismiss()}
            />
          )}
        </View>
      </View>
    </PopUpModal>
  );
}
