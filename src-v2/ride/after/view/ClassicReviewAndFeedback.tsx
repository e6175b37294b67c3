/*
 * Lays out the summary of the finished ride with the rating sheet over its lower part. The sheet's
 * heights depend on measured layout: the screen and the summary report their heights, the snap
 * points are worked out from them, and the sheet appears once both are known. The tip is read once
 * here and passed down, so the heights and the sheet's content go by the same state.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { SafetyPill } from '../../safety/SafetyPill';
import { isTipBannerVisible, useTipHandling } from '../tip/use-tip-handling';
import { RatingSheet } from './RatingSheet';
import { RideCompletedView } from './RideCompletedView';
import type { ReviewAndFeedbackProps } from './review-props';
import { SkipRatingButton } from './SkipRatingButton';
import { reviewSnapPoints, SMALL_SCREEN } from './sheet-heights';
import { ThankYou } from './ThankYou';

/** The ride's end above, its rating in a sheet below. */
export function ClassicReviewAndFeedback(props: ReviewAndFeedbackProps) {
  const theme = useTheme();
  const { booking, ride, ratingProps, onSkip, onFinish } = props;
  const { showDriverDetailsInFeedback } = useAppSelector(selectFeatureFlags);
  const tip = useTipHandling(booking);
  const { height: screenHeight } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Used as the summary's padding and again in `keptFree`; the two must agree or the sheet's
  // heights would be off.
  const summaryTop = top + 12;
  // 0 means not measured yet. Both heights must be above 0 before the sheet is shown, since an
  // unmeasured screen would make `keptFree` larger than the whole window.
  const [ownHeight, setOwnHeight] = useState(0);
  const [summaryHeight, setSummaryHeight] = useState(0);

  // Stands after the hooks because React needs the same hooks in the same order on each render,
  // also when `showLogo` changes.
  if (ratingProps.showLogo) return <ThankYou onFinish={onFinish} />;
  // With an inset of 47, `summaryTop` is 59. A summary of 300 in a window of 800, of which this
  // view has 720, gives 59 + 300 + 80 = 439 to keep free.
  const snapPoints = reviewSnapPoints({
    step: ratingProps.ratingScreen,
    rating: ratingProps.rating,
    screenHeight,
    bottom,
    hasTip: tip.enableTipPostRide,
    // The tabs below the screen count as well.
    keptFree: summaryTop + summaryHeight + screenHeight - ownHeight,
    isShort: !showDriverDetailsInFeedback && !isTipBannerVisible(tip),
  });
  // The first snap point is also the scroll view's bottom padding, so the end of the summary can
  // be scrolled clear of the sheet at that height.
  return (
    <View
      testID="review-screen"
      onLayout={({ nativeEvent }) => setOwnHeight(nativeEvent.layout.height)}
      style={theme.style('flex-1 bg-page')}
    >
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: summaryTop, paddingBottom: snapPoints[0] }}
      >
        <View onLayout={({ nativeEvent }) => setSummaryHeight(nativeEvent.layout.height)}>
          <RideCompletedView booking={booking} ride={ride} onOpenDetails={props.onOpenDetails} />
        </View>
      </ScrollView>
      {ownHeight > 0 && summaryHeight > 0 && <RatingSheet {...props} tip={tip} snapPoints={snapPoints} />}
      <View style={[theme.style('absolute start-4'), { top }]}>
        {/* On a low screen the title stands beside it. */}
        <SafetyPill
          bookingId={booking.id}
          testID="review_feedback_safety"
          keepsText={screenHeight >= SMALL_SCREEN}
        />
      </View>
      <SkipRatingButton onPress={onSkip} />
    </View>
  );
}
