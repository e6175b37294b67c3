/*
 * Draws the layer between a sheet and the screen behind it, fades it with the sheet's animated
 * index, and turns taps and back presses into closing. The index is watched in a reaction, which
 * tells React state only when it crosses -1. That state decides whether the layer takes touches
 * and whether a back press is handled. Both ways of leaving end in `press`, which asks the sheet's
 * ref what should happen.
 */
import type { BottomSheetBackdropProps as KitBackdropProps } from '@gorhom/bottom-sheet';
import { LinearGradient } from 'expo-linear-gradient';
import { type RefObject, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { clamp, useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { useTranslate } from '@/i18n/translate';
import { Pressable } from '../press/pressables';
import { isSecondTap } from '../press/second-tap';
import { SharedSheetRef, type SheetHandle } from './shared-refs/refs-context';

const DIM = 'rgba(0, 0, 0, 0.65)';
const withoutOvershoot = { damping: 50, stiffness: 400, mass: 1, overshootClamping: true };

export interface BackdropProps extends KitBackdropProps {
  sheetRef?: RefObject<SheetHandle | null>;
  /** Called when the rider taps beside the sheet or presses back. */
  onHardwareBackPress?: () => void;
  showBackdrop?: boolean;
  /** Set for a pop-up sheet. Its backdrop is mounted when the sheet is about to open. */
  isPopUp?: boolean;
}

interface BackdropBaseProps extends BackdropProps {
  dimGradient?: readonly string[];
}

function BackdropBase({
  animatedIndex,
  style,
  sheetRef,
  onHardwareBackPress,
  showBackdrop = true,
  isPopUp = false,
  dimGradient,
}: BackdropBaseProps) {
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  // Starts true only for a pop-up, and once the sheet has opened it stays false for as long as
  // this backdrop is mounted.
  const [isOpening, setIsOpening] = useState(isPopUp);
  const openedAt = useRef(0);
  if (isOpen && isOpening) setIsOpening(false);
  const press = () => {
    const sheet: Partial<SheetHandle> | null | undefined = sheetRef?.current;
    // Only a `SharedSheetRef` can choose another effect; with any other ref the sheet closes. An
    // effect that is neither of the two named here leaves the sheet alone but still calls
    // `onHardwareBackPress`.
    const effect = sheetRef instanceof SharedSheetRef ? sheetRef.tapBeside : 'closes';
    if (!sheet || effect === 'does nothing') return;
    if (effect === 'closes') sheet.dismiss?.(withoutOvershoot);
    onHardwareBackPress?.();
  };
  // For a pop-up, `openedAt` lets a tap that follows too soon after the opening be dropped. Back
  // presses skip this check.
  const tap = () => {
    if (!isPopUp || !isSecondTap(openedAt.current)) press();
  };
  const noteOpen = (isNowOpen: boolean) => {
    if (isNowOpen) openedAt.current = Date.now();
    setIsOpen(isNowOpen);
  };

  useAnimatedReaction(
    () => animatedIndex.get() > -1,
    (isNowOpen, before) => {
      // `before` is null on the first run, so the starting state is reported too. After that only
      // a change is sent over, not every frame.
      if (isNowOpen !== before) scheduleOnRN(noteOpen, isNowOpen);
    },
  );
  useDebounceBackPress(() => {
    // The kit can't close a sheet that is still opening, so the press is swallowed. Passed on, it would
    // close the screen behind.
    if (isOpening) return true;
    // False passes the press on to whoever handles back next.
    if (!isOpen || !sheetRef?.current) return false;
    press();
    return true;
  });
  // Follows the sheet as it rises: index -1 gives opacity 0, -0.4 gives 0.6, and 0 or more gives
  // 1.
  const dimming = useAnimatedStyle(() => ({ opacity: clamp(animatedIndex.get() + 1, 0, 1) }));

  if (!showBackdrop) return null;
  return (
    <Pressable
      onPress={tap}
      testID="bottom_sheet_backdrop_clicked"
      eventName="bottom_sheet_backdrop_clicked"
      accessible={false}
      accessibilityRole="button"
      accessibilityLabel={t('Backdrop')}
      aria-hidden
      tabIndex={-1}
      style={[style, { pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, dimming]}>
        {dimGradient && dimGradient.length > 1 ? (
          <LinearGradient colors={dimGradient as [string, string]} style={StyleSheet.absoluteFill} />
        ) : (
          <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: dimGradient?.[0] ?? DIM }]} />
        )}
      </Animated.View>
    </Pressable>
  );
}

/** Dims the screen behind a sheet. */
export const BottomSheetBackdrop = (props: BackdropProps) => <BackdropBase {...props} />;

/** Lays a gradient over the screen behind a sheet. */
export const GradientBottomSheetBackdrop = (props: BackdropBaseProps) => <BackdropBase {...props} />;
