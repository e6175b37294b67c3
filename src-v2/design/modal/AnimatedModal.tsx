/*
 * Shows a panel over the app through a portal and keeps it mounted until its way out has ended.
 * `AnimatedModal` decides whether there is anything to render. `OpenModal` runs one shared
 * `progress` between 0 and 1, from which the dimming, the panel's opacity and its place follow.
 * Closing goes by way of the owner: `close` only reports, the owner sets `visible` to false,
 * `progress` runs back to 0, and `onGone` then takes the content away.
 */
import { Portal } from '@gorhom/portal';
import { type ReactNode, useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, {
  clamp,
  Easing,
  LinearTransition,
  ReduceMotion,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { onClearFront } from '@/app/routes/hold-front';
import { IsLeavingContext } from '../press/is-leaving';
import { Pressable } from '../press/pressables';
import { isSecondTap, useIsTapMeant } from '../press/second-tap';
import { ClosePopupBtn } from '../sheet/ClosePopupBtn';
import { noteRoomAbove } from '../sheet/room-above-sheets';
import { SheetDialog } from '../sheet/SheetDialog';
import { useTheme } from '../theme/theme';
import { KeyboardOffsetTracker } from './KeyboardOffsetTracker';

const ABOVE_SCREENS = 9000;
const DIM = 0.7;
const resizing = LinearTransition.duration(400).easing(Easing.out(Easing.cubic));

interface AnimatedModalProps {
  visible: boolean;
  /** Gets false when the modal closes itself. */
  setVisible?: (visible: boolean) => void;
  onClose?: () => void;
  /** Called for a back press instead of closing the modal. Returns false to pass the press on. */
  onHardwareBackPress?: () => boolean;
  allowCloseOnBackdropPress?: boolean;
  /**
   * In milliseconds, for the way in as well as the way out.
   */
  animationDuration?: number;
  contentStyle?: StyleProp<ViewStyle>;
  showCloseButton?: boolean;
  avoidKeyboard?: boolean;
  /** A card that fades in at the middle of the screen, for a short question. */
  isCentred?: boolean;
  children?: ReactNode;
}

function OpenModal({
  visible,
  setVisible,
  onClose,
  onHardwareBackPress,
  allowCloseOnBackdropPress = false,
  animationDuration = 300,
  contentStyle,
  showCloseButton = false,
  avoidKeyboard = false,
  isCentred = false,
  children,
  onGone,
}: AnimatedModalProps & { onGone: (isGone: boolean) => void }) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const isStill = useReducedMotion();
  // Starts at 0 although `visible` is already true on mount, so that the effect below has a way to
  // run.
  const progress = useSharedValue(0);
  const keyboardHeight = useSharedValue(0);

  const close = () => {
    setVisible?.(false);
    onClose?.();
  };
  // `tapBeside` compares with this moment, so that the second press of a double tap on whatever
  // opened the modal doesn't close it again.
  const openedAt = useRef(0);
  useEffect(() => {
    if (visible) openedAt.current = Date.now();
  }, [visible]);
  const tapBeside = () => {
    if (!isSecondTap(openedAt.current)) close();
  };
  // An effect event sees the current `visible` and `close`, so one subscription on mount is
  // enough. A modal that is already on its way out isn't closed twice.
  const giveWay = useEffectEvent(() => visible && close());
  useEffect(() => onClearFront(() => giveWay()), []);
  const id = useId();
  // The counterpart of the `onLayout` call below: on unmount the same id is reported without a
  // place.
  useEffect(() => () => noteRoomAbove(id), [id]);
  useDebounceBackPress(() => {
    // A modal on its way out leaves the press to others. While it is open, `onHardwareBackPress`
    // decides alone and `close` isn't called.
    if (!visible) return false;
    if (onHardwareBackPress) return onHardwareBackPress();
    close();
    return true;
  });
  useEffect(() => {
    // Fades also for riders who want less motion.
    const timing = { duration: animationDuration, reduceMotion: ReduceMotion.Never };
    progress.set(
      withTiming(visible ? 1 : 0, timing, isDone => {
        // `isDone` is false when a new animation cuts this one off, so a modal that is opened
        // again halfway out stays mounted. The callback runs on the UI thread, and React state has
        // to be set from the RN thread.
        if (isDone && !visible) scheduleOnRN(onGone, true);
      }),
    );
  }, [visible, animationDuration, progress, onGone]);

  const isTapMeant = useIsTapMeant(visible);
  const dimming = useAnimatedStyle(() => ({ opacity: clamp(progress.get(), 0, 1) * DIM }));
  const rising = useAnimatedStyle(() => {
    // On a screen 800 high, a progress of 0.25 puts the panel 600 below its place. Where the
    // offset is 0, the panel only fades. An open keyboard lifts it by the keyboard's height in
    // either case.
    const offset = isStill || isCentred ? 0 : clamp(height * (1 - progress.get()), 0, height);
    return {
      opacity: progress.get(),
      transform: [{ translateY: offset - (avoidKeyboard ? keyboardHeight.get() : 0) }],
    };
  });

  return (
    <SheetDialog>
      {avoidKeyboard && <KeyboardOffsetTracker height={keyboardHeight} />}
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: '#000000' }, dimming]}>
        <Pressable
          aria-hidden
          tabIndex={-1}
          testID="animated_modal_backdrop"
          eventName="bottom_sheet_backdrop_clicked"
          onPress={allowCloseOnBackdropPress ? tapBeside : undefined}
          style={{ flex: 1 }}
        />
      </Animated.View>
      <Animated.View
        pointerEvents="box-none"
        onLayout={({ nativeEvent: { layout } }) => noteRoomAbove(id, layout.y)}
        style={[theme.style('mt-auto items-center', isCentred && 'mb-auto px-6'), rising]}
      >
        {showCloseButton && (
          <Animated.View style={theme.style('mb-4')}>
            <ClosePopupBtn modalType="animated" onPress={close} />
          </Animated.View>
        )}
        <Animated.View
          layout={resizing}
          // The panel itself takes the press: what lies behind would close it.
          pointerEvents={isTapMeant ? 'auto' : 'box-only'}
          style={[
            theme.style('w-full bg-surface', isCentred ? 'rounded-3xl' : 'rounded-t-2xl'),
            contentStyle,
          ]}
        >
          <IsLeavingContext value={() => !visible}>{children}</IsLeavingContext>
        </Animated.View>
      </Animated.View>
    </SheetDialog>
  );
}

/** A panel that rises over the screen while `visible` is set. Its content is there only while it is shown. */
export function AnimatedModal(props: AnimatedModalProps) {
  // Keeps modals that are open at the same time apart in the `root` host.
  const name = useId();
  const [isGone, setIsGone] = useState(!props.visible);
  // Set during the render, so React starts over at once and no frame passes without the panel. The
  // check of `isGone` keeps this from looping.
  if (props.visible && isGone) setIsGone(false);
  if (isGone) return null;
  return (
    <Portal hostName="root" name={name}>
      <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, { zIndex: ABOVE_SCREENS }]}>
        <OpenModal {...props} onGone={setIsGone} />
      </View>
    </Portal>
  );
}
