/*
 * Puts the rating form into a bottom sheet with two heights. `ratingScreen` decides the step:
 * until it is `Feedback` the sheet starts at index 0 without a backdrop or buttons; from then on
 * it rises to index 1, gets a dimmed backdrop and shows the help and send buttons below the
 * scrolled form. The rating and the sending belong to the parent, which passes them in as props.
 */
import BottomSheet, {
  type BottomSheetBackdropProps,
  BottomSheetScrollView,
  useBottomSheet,
} from '@gorhom/bottom-sheet';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { RatingScreenType } from '@/booking/ride-record';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { tailwind } from '@/design/styling/utility-classes';
import { sheetShadow } from '@/design/tokens/shadows';
import { RatingForm } from '../card/RatingForm';
import { NeedHelpButton } from '../feedback/NeedHelpButton';
import type { Tip } from '../tip/use-tip-handling';
import type { ReviewAndFeedbackProps } from './review-props';
import { SheetBackdrop } from './SheetBackdrop';

/**
 * A component of its own because `useBottomSheet` works only below the `BottomSheet` that provides
 * its context, and `RatingSheet` itself stands above it.
 */
function LoweringBackdrop(props: BottomSheetBackdropProps) {
  const { snapToIndex } = useBottomSheet();
  // Index 0 is the lower height: a tap beside the sheet uncovers the screen again but leaves the
  // sheet open and the rating as it is.
  return <SheetBackdrop {...props} onBackdropPress={() => snapToIndex(0)} />;
}

/** Asks for stars first, and for more about them once they are given. */
export function RatingSheet(props: ReviewAndFeedbackProps & { snapPoints: number[]; tip: Tip }) {
  const { ratingProps, isSending, onSend, snapPoints } = props;
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<BottomSheet>(null);
  const isRated = ratingProps.ratingScreen === RatingScreenType.Feedback;

  // The `index` prop covers a sheet that mounts already rated; this covers stars given later. As
  // the effect depends on `isRated` alone, a rider who pulls the sheet down and then changes the
  // stars isn't thrown back up.
  useEffect(() => {
    if (isRated) sheet.current?.snapToIndex(1);
  }, [isRated]);

  return (
    <BottomSheet
      {...plainSheet}
      ref={sheet}
      snapPoints={snapPoints}
      index={isRated ? 1 : 0}
      // While a sheet arrives it can't rise for stars that are given meanwhile: the button
      // to send them stays out of sight.
      animateOnMount={false}
      enableDynamicSizing={false}
      enablePanDownToClose={false}
      handleComponent={FerroxSheetHandle}
      backdropComponent={isRated ? LoweringBackdrop : undefined}
      backgroundStyle={styles.background}
      style={styles.sheet}
    >
      <BottomSheetScrollView
        {...openWithoutFinger(sheet, isRated ? 1 : 0)}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={tailwind.style('px-5 pt-1 pb-6 gap-5')}
      >
        <RatingForm {...props} />
      </BottomSheetScrollView>
      {isRated && (
        <View style={[tailwind.style('flex-row gap-3 px-5 pt-3'), { paddingBottom: bottom }]}>
          <NeedHelpButton type="secondary" rating={ratingProps.rating} />
          <View style={tailwind.style('grow')}>
            <Button textKey="SendRating" testID="send-rating" isLoading={isSending} onPress={onSend} />
          </View>
        </View>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  background: { backgroundColor: '#FFFFFF', borderRadius: 24 },
  sheet: { ...sheetShadow, borderRadius: 24 },
});
