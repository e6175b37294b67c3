/*
 * Lays out the screen after a ride: a skip button, the summary of the ride, and a sheet with the
 * rating. The rating state comes in as `review` and is spread into `Review`; this component reads
 * the step from it, which decides when the sheet rises and whether the backdrop and the send
 * button exist. The sheet can be lowered but not pulled away, and leaving or sending is left to
 * the parent through `onSkip` and `onSend`.
 */
import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { RideAPIEntity } from '@/api/entities/rides';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { tailwind } from '@/design/styling/utility-classes';
import { useGlimraTranslation } from '@/i18n/translate';
import { RatingScreenType } from '../../trip/ride-record';
import type { useRideRating } from '../use-ride-rating';
import { Review } from './Review';
import { RideCompletedView } from './RideCompletedView';
import { SheetBackdrop } from './SheetBackdrop';
import { SkipRatingButton } from './SkipRatingButton';
import { reviewSnapPoints } from './sheet-heights';

interface ReviewScreenProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
  review: ReturnType<typeof useRideRating>;
  isSending: boolean;
  onSend(): void;
  onSkip(): void;
}

/** The ride's end above, its rating in a sheet below. */
export function ReviewScreen(props: ReviewScreenProps) {
  const { booking, ride, review, isSending, onSend, onSkip } = props;
  const { rating, ratingScreen } = review.ratingProps;
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Both the effect and the backdrop move the sheet through this ref: up to index 1 when the
  // questions open, down to 0 on a tap on the backdrop.
  const sheet = useRef<BottomSheet>(null);
  const skipLabel = useGlimraTranslation('SkipRating');
  // Follows the step, not the number of stars, which can still change while the questions are
  // open.
  const isRated = ratingScreen === RatingScreenType.Feedback;

  // Needed for stars given while the sheet is already on the screen. It runs again only when
  // `isRated` changes, so a sheet the rider has lowered stays down while the answers change.
  useEffect(() => {
    if (isRated) sheet.current?.snapToIndex(1);
  }, [isRated]);

  return (
    <View testID="review-screen" style={[tailwind.style('flex-1 bg-neutral200'), { paddingTop: top }]}>
      <View style={tailwind.style('items-end px-2')}>
        <SkipRatingButton accessibilityLabel={skipLabel} onPress={onSkip} />
      </View>
      <RideCompletedView booking={booking} ride={ride} />
      <BottomSheet
        ref={sheet}
        snapPoints={reviewSnapPoints(ratingScreen, rating, { height, bottom })}
        index={isRated ? 1 : 0}
        enableDynamicSizing={false}
        enablePanDownToClose={false}
        handleComponent={FerroxSheetHandle}
        backdropComponent={
          isRated
            ? backdrop => (
                <SheetBackdrop {...backdrop} onBackdropPress={() => sheet.current?.snapToIndex(0)} />
              )
            : undefined
        }
        backgroundStyle={styles.background}
        style={styles.sheet}
      >
        <BottomSheetScrollView
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={tailwind.style('px-5 pt-2 pb-6')}
        >
          <Review booking={booking} ride={ride} {...review} />
        </BottomSheetScrollView>
        {isRated && (
          <View style={[tailwind.style('px-5 pt-3'), { paddingBottom: bottom + 12 }]}>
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
    </View>
  );
}

/**
 * The offset of -4px casts the shadow upwards, onto the screen behind the sheet. The shadow
 * follows the outer view's corners, so its radius has to match that of the white ground.
 */
const styles = StyleSheet.create({
  background: { backgroundColor: '#FFFFFF', borderRadius: 24 },
  sheet: { boxShadow: '0 -4px 24px rgba(20, 23, 31, 0.10)', borderRadius: 24 },
});
