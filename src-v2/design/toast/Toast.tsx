import { useWindowDimensions } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { standingSheetHeight, useRoomAboveSheets } from '../sheet/room-above-sheets';
import { ToastBody } from './ToastBody';
import { useToastMotion } from './use-toast-motion';

/** High enough to leave the tab bar and a screen's main button free. */
const ABOVE_MAIN_BUTTON = 72;
const SIDE_MARGIN = 16;
/**
 * A toast that stays for so long must not lie on a sheet's buttons, of which there
 * may be two, one above the other.
 */
const BRIEF_MS = 5000;
/** A toast of two lines. */
const USUAL_HEIGHT = 76;
/** The handle of a sheet, and some room. */
const ABOVE_SHEET = 36;
/** The buttons that are kept at hand above all screens. */
const AT_HAND_HEIGHT = 60;

interface ToastPlace {
  /** The distance from the screen's lower edge for toasts that have no `bottomOffset`. */
  usualBottom?: number;
}

/** The app's one toast. It lies above all screens and shows what the session's record says. */
export function Toast({ usualBottom }: ToastPlace) {
  const toast = useAppSelector(state => state.session.toastProps);
  const { isShown, takesTouches, slide, opacity, span } = useToastMotion(toast);
  const { top, bottom } = useSafeAreaInsets();
  const { useSpannedToast: isSpanned, spannerType, bottomOffset, margin = SIDE_MARGIN, customToast } = toast;
  const isLasting = !toast.autoDismissAfter || toast.autoDismissAfter >= BRIEF_MS;
  const roomAboveSheets = useRoomAboveSheets() ?? 0;
  const standing = standingSheetHeight.useValue();
  const aboveSheet = standing + ABOVE_SHEET;
  const hasRoomThere = useWindowDimensions().height - aboveSheet > top + AT_HAND_HEIGHT + USUAL_HEIGHT;
  const lastingBottom = isLasting && standing > 0 && hasRoomThere ? aboveSheet : undefined;
  const isAtTop = spannerType === 'top' || (isLasting && roomAboveSheets > top + USUAL_HEIGHT);

  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: isAtTop ? -slide.get() : slide.get() }],
    // A spanned toast grows to the edges of the screen.
    left: isSpanned ? margin * (1 - span.get()) : margin,
    right: isSpanned ? margin * (1 - span.get()) : margin,
  }));

  return (
    <Animated.View
      pointerEvents={takesTouches ? 'box-none' : 'none'}
      accessibilityLiveRegion="polite"
      aria-live="polite"
      style={[
        { position: 'absolute', zIndex: 10_000 },
        isAtTop
          ? { top }
          : { bottom: bottomOffset ?? lastingBottom ?? usualBottom ?? bottom + ABOVE_MAIN_BUTTON },
        moving,
      ]}
    >
      {isShown && (customToast ?? <ToastBody toast={toast} />)}
    </Animated.View>
  );
}
