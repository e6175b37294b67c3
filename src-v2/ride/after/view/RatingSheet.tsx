import BottomSheet, {
  type BottomSheetBackdropProps,
  BottomSheetScrollView,
  useBottomSheet,
} from '@gorhom/bottom-sheet';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { sheetShadow } from '@/design/tokens/shadows';
import { RatingScreenType } from '../../trip/ride-record';
import { Review } from '../card/Review';
import { RideCompletedBottomSheetContent } from '../feedback/RideCompletedBottomSheetContent';
import { pickReviewBanners } from '../stars/review-banners';
import type { ReviewAndFeedbackProps } from './review-props';
import { SheetBackdrop } from './SheetBackdrop';

function LoweringBackdrop(props: BottomSheetBackdropProps) {
  const { snapToIndex } = useBottomSheet();
  return <SheetBackdrop {...props} onBackdropPress={() => snapToIndex(0)} />;
}

/** Asks for stars first, and for more about them once they are given. */
export function RatingSheet(props: ReviewAndFeedbackProps & { snapPoints: number[] }) {
  const { booking, ride, ratingProps, ratingSetters, isSending, onSend, snapPoints } = props;
  const { rating, initiallyFavorite } = ratingProps;
  const { onRateRide, onSetInitiallyFavorite } = ratingSetters;
  const flags = useAppSelector(selectFeatureFlags);
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<BottomSheet>(null);
  const isRated = ratingProps.ratingScreen === RatingScreenType.Feedback;

  useEffect(() => {
    if (isRated) sheet.current?.snapToIndex(1);
  }, [isRated]);

  return (
    <BottomSheet
      {...plainSheet}
      ref={sheet}
      snapPoints={snapPoints}
      index={isRated ? 1 : 0}
      enableDynamicSizing={false}
      enablePanDownToClose={false}
      handleComponent={FerroxSheetHandle}
      backdropComponent={isRated ? LoweringBackdrop : undefined}
      backgroundStyle={styles.background}
      style={styles.sheet}
    >
      <BottomSheetScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={tailwind.style('px-5 pt-1 pb-6 gap-5')}
      >
        <Review
          ratingProps={{ rating, isFavorite: initiallyFavorite }}
          driver={{
            ...ride,
            serviceTierName: booking.serviceTierName,
            isAcRide: booking.isAirConditioned,
          }}
          flags={{ ...flags, showAcOrNonACIconOrText: true }}
          actions={{ onRateRide, onSetIsFavorite: onSetInitiallyFavorite }}
          banners={pickReviewBanners({})}
        />
        {isRated ? (
          <RideCompletedBottomSheetContent
            bookingId={booking.id}
            rating={rating}
            chosen={ratingProps.submitApiData}
            comment={ratingProps.feedbackText}
            onChoose={ratingSetters.onSetSubmitApiData}
            onComment={ratingSetters.onSetFeedback}
          />
        ) : (
          <Text textKey="RatingHelps" type="body-subtext" style={tailwind.style('text-center')} />
        )}
      </BottomSheetScrollView>
      {isRated && (
        <View style={[tailwind.style('px-5 pt-3'), { paddingBottom: bottom }]}>
          <Button
            textKey="SendRating"
            testID="send-rating"
            eventName="send-rating"
            isLoading={isSending}
            onPress={onSend}
          />
        </View>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  background: { backgroundColor: '#FFFFFF', borderRadius: 24 },
  sheet: { ...sheetShadow, borderRadius: 24 },
});
