/*
 * Draws the modal that covers the app while a ticket moves and once the outcome is known.
 * `useRescheduleStatusScreen` turns the status into an overlay object, from which the screen picks
 * `Moving` during loading and `Settled` afterwards, handing the same object on to either. `Exit`
 * appears in `Moving` once there is a message, and in `Settled` after a failure. A success shows
 * no button, because `useFrfsReschedule` leaves by itself after a short delay.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { LoadingDots } from '@/design/animations/LoadingDots';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rescheduleTexts as texts } from './reschedule-texts';
import { type RescheduleStatusScreenProps, useRescheduleStatusScreen } from './use-reschedule-status-screen';

/**
 * A fixed colour, not one of the theme's. The greys of the texts in `Moving` are fixed as well and
 * are chosen to be read on it, so change them together.
 */
const LOADING_GROUND = '#2A2A2A';
const EXIT_BLUE = '#016ACD';

/**
 * Taken from the hook's return value, so a field added there reaches `Moving` and `Settled`
 * without a second declaration.
 */
type Overlay = ReturnType<typeof useRescheduleStatusScreen>;
type ExitProps = Pick<RescheduleStatusScreenProps, 'errorMessage' | 'onExit'>;

/**
 * Placed absolutely, so it needs a parent that fills the screen and doesn't shift the centred
 * content. A screen reader hears the longer label, which names the ticket, while the button shows
 * the short one.
 */
function Exit({ onExit }: Pick<ExitProps, 'onExit'>) {
  const t = useTranslate();
  return (
    <ScalePressable
      testID="reschedule-exit"
      accessibilityLabel={t(texts.GoBackToTicket)}
      onPress={onExit}
      containerStyle={{ position: 'absolute', bottom: 96, left: 12, right: 12 }}
      style={[styles.exit, { backgroundColor: EXIT_BLUE }]}
    >
      <Text textKey={texts.GoBack} type="callout" tone="onInverse" />
    </ScalePressable>
  );
}

/**
 * A message during loading doesn't mean failure: `useFrfsReschedule` sets one when the answer got
 * lost and the outcome is being checked. It then replaces the text that asks for patience, and
 * `Exit` replaces the note about keeping the app open, since the check can take minutes.
 */
function Moving({ entrances, errorMessage, onExit }: Overlay & ExitProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const centred = theme.style('text-center');
  return (
    <View
      testID="reschedule-loading"
      style={[theme.style('flex-1 items-center justify-center px-8'), { backgroundColor: LOADING_GROUND }]}
    >
      <Animated.View entering={entrances.picture} style={theme.style('items-center gap-6 mb-8')}>
        <View aria-hidden style={theme.style('w-56 h-28')}>
          <DrawnPicture name="premiumBus" />
        </View>
        <LoadingDots />
      </Animated.View>
      <Animated.View entering={entrances.text} aria-live="polite" style={theme.style('gap-2')}>
        <Text textKey={texts.RescheduleInProcess} type="title-3" tone="onInverse" style={centred} />
        <Text
          textKey={errorMessage ? undefined : texts.ReschedulingYourTicketPleaseWait}
          textWithoutTranslation={errorMessage}
          type="body"
          style={[centred, { color: '#D0D0D0' }]}
        />
      </Animated.View>
      {errorMessage ? (
        <Exit onExit={onExit} />
      ) : (
        <Text
          textKey={texts.RescheduleNote}
          type="body-6"
          style={[theme.style('absolute inset-x-8 text-center'), { bottom: bottom + 40, color: '#B5B5B5' }]}
        />
      )}
    </View>
  );
}

/**
 * A failure is announced assertively and a success politely. Without a reason from the backend, a
 * failure shows the general text. The icon takes the first colour of the gradient, so it matches
 * the ground around its white disc.
 */
function Settled({ settled, isFailed, entrances, errorMessage, onExit }: Overlay & ExitProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Only success and failure have a settled form. The check also narrows the type, so that the
  // colours and the title below can be read.
  if (!settled) return null;
  const centred = theme.style('text-center');
  return (
    <LinearGradient
      testID={isFailed ? 'reschedule-failed' : 'reschedule-done'}
      colors={settled.background}
      style={theme.style('flex-1 items-center justify-center px-8')}
    >
      <Animated.View
        entering={entrances.picture}
        style={theme.style('w-24 h-24 mb-6 rounded-full items-center justify-center bg-white')}
      >
        <LineIcon
          name={isFailed ? 'close' : 'check'}
          size={48}
          strokeWidth={2.5}
          color={settled.background[0]}
        />
      </Animated.View>
      <Animated.View
        entering={entrances.text}
        accessible
        accessibilityRole="alert"
        aria-live={isFailed ? 'assertive' : 'polite'}
        style={theme.style('gap-2')}
      >
        <Text textKey={settled.titleKey} type="title-3" tone="onInverse" style={centred} />
        {isFailed && (
          <Text
            textWithoutTranslation={errorMessage ?? t('Somethingwentwrong')}
            type="subhead-2"
            tone="onInverse"
            style={centred}
          />
        )}
      </Animated.View>
      {isFailed && <Exit onExit={onExit} />}
    </LinearGradient>
  );
}

/** Covers the screen from a confirmed reschedule until the rider is back at the ticket. */
export const RescheduleStatusScreen = memo(function RescheduleStatusScreen({
  status,
  errorMessage,
  onExit,
}: RescheduleStatusScreenProps) {
  const overlay = useRescheduleStatusScreen({ status, errorMessage, onExit });
  // Hidden when idle, and also while something else holds the front. The status lives in the
  // caller, so the overlay comes back in its current form when the hold ends. The hook above must
  // run before this return, to keep the order of hooks the same on each render.
  if (!overlay.visible) return null;
  // On Android an open `Modal` reports the back button through `onRequestClose`, so it gets the
  // same function as the handler inside. That function ignores the press while loading without a
  // message; in every other visible state it exits.
  return (
    <Modal statusBarTranslucent animationType="fade" onRequestClose={overlay.onHardwareBackPress}>
      <HardwareBackpressHandler onHardwareBackPress={overlay.onHardwareBackPress}>
        {overlay.isLoading ? (
          <Moving {...overlay} errorMessage={errorMessage} onExit={onExit} />
        ) : (
          <Settled {...overlay} errorMessage={errorMessage} onExit={onExit} />
        )}
      </HardwareBackpressHandler>
    </Modal>
  );
});

const styles = StyleSheet.create({
  exit: { height: 52, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
