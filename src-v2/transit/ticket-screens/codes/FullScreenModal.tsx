import { type ReactNode, useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { noteShownCode } from '@/app/routes/hold-front';
import { IconButton } from '@/design/button/IconButton';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { SystemModal } from '@/design/modal/SystemModal';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { display } from '@/platform/display/display';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

/** In a window smaller than this each way, as at a zoom of 200 %, the texts give way to the code. */
const ROOM_FOR_TEXTS = 480;

/** The side of the largest code that fits into the window, whichever way the phone is held. */
export function useFullScreenCodeSize() {
  const { width, height } = useWindowDimensions();
  return 0.75 * Math.min(width, height);
}

interface FullScreenModalProps {
  titleKey: TextKey;
  hintKey?: TextKey;
  /** What the conductor reads besides the code. */
  note?: ReactNode;
  onClose(): void;
  /** The code. */
  children: ReactNode;
}

/** Shows a code alone and as brightly as the device can, for as long as it is rendered. */
export function FullScreenModal({ titleKey, hintKey, note, onClose, children }: FullScreenModalProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const isOnSide = width > height;
  const hasTexts = Math.max(width, height) >= ROOM_FOR_TEXTS;

  useEffect(noteShownCode, []);
  useEffect(() => {
    void quietly('The screen was not brightened:', () => display.setBrightness(1));
    return () => void quietly('The brightness was not handed back:', display.resetBrightness);
  }, []);

  const title = hasTexts && <Text textKey={titleKey} type="title-3" accessibilityRole="header" />;
  const hint = hasTexts && hintKey && (
    <Text textKey={hintKey} type="body-4" tone="muted" style={theme.style('max-w-60 text-center')} />
  );
  const besides = (
    <>
      {note}
      {hint}
    </>
  );
  // Where the app has no say in the brightness, a white screen gives a scanner the most light.
  const backgroundColor = display.canBrighten ? 'rgba(0, 0, 0, 0.9)' : '#FFFFFF';
  return (
    <SystemModal
      transparent
      statusBarTranslucent
      animationType="fade"
      aria-label={t(titleKey)}
      onRequestClose={onClose}
    >
      <View
        testID="full-screen-code"
        style={[theme.style('flex-1 items-center justify-center', !isOnSide && 'pb-16'), { backgroundColor }]}
      >
        <Pressable
          aria-hidden
          tabIndex={-1}
          eventName="modal-overlay"
          onPress={onClose}
          style={StyleSheet.absoluteFill}
        />
        <View style={theme.style('items-center gap-5 p-5 rounded-3xl bg-surface', isOnSide && 'flex-row')}>
          {!isOnSide && title}
          {children}
          {isOnSide ? (
            <View style={theme.style('shrink items-center gap-5')}>
              {title}
              {besides}
            </View>
          ) : (
            besides
          )}
        </View>
        <View
          style={[theme.style('absolute'), isOnSide ? { top: top + 8, end: 16 } : { bottom: bottom + 8 }]}
        >
          <IconButton
            icon="close"
            size={52}
            labelKey={texts.CloseFullScreenModal}
            id="close-full-screen-modal"
            onPress={onClose}
          />
        </View>
      </View>
    </SystemModal>
  );
}
