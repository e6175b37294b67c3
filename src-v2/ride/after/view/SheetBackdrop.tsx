/*
 * Covers the screen behind a bottom sheet with a grey layer that fades with the sheet's position
 * and reports taps on it. `animatedIndex` feeds two paths: the opacity follows it on the UI
 * thread, while a reaction turns it into React state that decides whether the layer takes touches.
 */
import type { BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedReaction,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';

/**
 * The last two digits are the alpha: hex 80 is 128 of 255, so even at full opacity about half of
 * what lies behind shows through.
 */
const DIM = '#6D728080';

interface SheetBackdropProps extends Pick<BottomSheetBackdropProps, 'animatedIndex' | 'style'> {
  onBackdropPress?(): void;
}

/** Dims what lies behind the review while its sheet is high, and never takes a touch before that. */
export function SheetBackdrop({ animatedIndex, style, onBackdropPress }: SheetBackdropProps) {
  const t = useTranslate();
  const [isHigh, setIsHigh] = useState(false);
  useAnimatedReaction(
    () => animatedIndex.get() > 0,
    (isNowHigh, before) => {
      // Only a crossing of index 0 reaches React, not every frame of a drag. On the first run
      // `before` is null, so the starting state is reported too.
      if (isNowHigh !== before) scheduleOnRN(setIsHigh, isNowHigh);
    },
  );
  // At index 0.5 the opacity is 0.5. Clamping keeps it at 1 when the sheet springs past index 1.
  const dimming = useAnimatedStyle(() => ({
    opacity: interpolate(animatedIndex.get(), [-1, 0, 1], [0, 0, 1], Extrapolation.CLAMP),
  }));
  return (
    <Pressable
      testID="review_feedback_sheet_backdrop"
      eventName="review_feedback_sheet_backdrop"
      accessibilityRole="button"
      accessibilityLabel={t('CloseButton')}
      onPress={onBackdropPress}
      style={[style, { pointerEvents: isHigh ? 'auto' : 'none' }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: DIM }, dimming]} />
    </Pressable>
  );
}
