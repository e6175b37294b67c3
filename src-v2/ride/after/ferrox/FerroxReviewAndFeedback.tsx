/*
 * Lets the rider rate by throwing a card, then thanks them, asks for a tip or asks what went
 * wrong. The rating alone decides the phase; the phase sets the title, what is drawn and where the
 * card rests. One shared value, `animatedPosition`, is moved by the card and by an effect here,
 * and drives the background and the fading hints. A throw only sets the stars; sending is left to
 * the buttons and sheets of the next phase.
 */
import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, {
  clamp,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { Profiler } from '@/app/launch/Profiler';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CashbackEarned } from '@/offers/cashback/CashbackEarned';
import { cashbackOfRide } from '@/offers/cashback/cashback-of-ride';
import { useDriverProfilePhoto } from '../../driver/use-driver-photo-uri';
import { SafetyPill } from '../../safety/SafetyPill';
import { ReviewAd } from '../card/ReviewAd';
import { NeedHelpButton } from '../feedback/NeedHelpButton';
import { TipSheet } from '../tip/TipSheet';
import { tipTexts } from '../tip/tip-texts';
import { useTipHandling } from '../tip/use-tip-handling';
import type { ReviewAndFeedbackProps } from '../view/review-props';
import { ThankYou } from '../view/ThankYou';
import { FeedbackSheet } from './FeedbackSheet';
import { RideSummaryHeader } from './RideSummaryHeader';
import { SwipeCardContent } from './SwipeCardContent';
import { SwipeHints } from './SwipeHints';
import { flyOffSpring, OFF_SCREEN, SWIPE_THRESHOLD, SwipeToRateCard } from './SwipeToRateCard';
import { swipeTexts as texts } from './swipe-texts';

const WHITE = '#FFFFFF';
/**
 * Black at 20 % opacity: the last two digits are the alpha, and 0x33 / 0xFF is 0.2. The button
 * therefore darkens whatever colour the background has.
 */
const SHADE = '#00000033';

/** Where the card is and what the title says. The phase follows from the stars, also after a reload. */
const phases = {
  rating: { position: 0, textKey: 'RideIsOver' },
  happy: { position: OFF_SCREEN, textKey: texts.GladYouLikedTheRide },
  unhappy: { position: -OFF_SCREEN, textKey: texts.SorryAboutTheRide },
} as const;

/**
 * The review in which the rider throws a card: to the right for five stars and a tip, to the left for one.
 */
export function FerroxReviewAndFeedback(props: ReviewAndFeedbackProps) {
  const { booking, ride, ratingProps, ratingSetters, isSending, onSend, onSkip, onFinish } = props;
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const t = useTranslate();
  // Held here and not in the sheet, because whether tips are enabled and still open decides if the
  // sheet is drawn at all.
  const tip = useTipHandling(booking);
  // Decides what a happy rider sees above the closing button: the cashback earned, or an ad if
  // there is none.
  const cashback = cashbackOfRide(ride.selectedOffers);
  const driverImage = useDriverProfilePhoto(ride.id, ride.driverImage);
  // 0 is not rated yet, 1 to 3 are unhappy, 4 and up happy. A throw gives only 1 or 5, but the
  // ranges also place a rating in between.
  const phase = ratingProps.rating < 1 ? 'rating' : ratingProps.rating >= 4 ? 'happy' : 'unhappy';
  // The start value counts only at the first render: a screen that opens with a rating already
  // given starts with the card away, without playing the throw. Later changes go through the
  // effect below.
  const animatedPosition = useSharedValue<number>(phases[phase].position);

  // Runs from -1 to 1 with the distance thrown: half the threshold to the right gives 0.5, midway
  // between the second and third colour. The clamp holds the end colour once the card is past the
  // threshold.
  const background = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(
      clamp(animatedPosition.get() / SWIPE_THRESHOLD, -1, 1),
      [-1, 0, 1],
      ['#161622', '#963AFF', '#8519FC'],
    ),
  }));
  // The hints fade in either direction: opacity is 0.5 at half the threshold and 0 from the
  // threshold on.
  const fading = useAnimatedStyle(() => ({
    opacity: clamp(1 - Math.abs(animatedPosition.get()) / SWIPE_THRESHOLD, 0, 1),
  }));
  const { position } = phases[phase];
  // Depends on the position and not on the rating, so going from 4 to 5 stars starts no new
  // spring. When the rating is taken back the target is 0, and the card, mounted again, glides in
  // from the side to which it was thrown.
  useEffect(() => animatedPosition.set(withSpring(position, flyOffSpring)), [animatedPosition, position]);
  const transitionToHappy = () => ratingSetters.onRateRide(5);
  const transitionToUnhappy = () => ratingSetters.onRateRide(1);
  // Serves both the card and the hints, so pressing a hint rates exactly as a throw does.
  const onThrow = (isGood: boolean) => (isGood ? transitionToHappy() : transitionToUnhappy());

  // Has to stay below all the hooks: `showLogo` can change between renders, and returning earlier
  // would change the number of hooks called, which React doesn't allow.
  if (ratingProps.showLogo) return <ThankYou onFinish={onFinish} />;
  // While the rating is being sent this turns false, so the tip sheet goes and the thanks with the
  // loading button take its place. The sheet for unhappy riders doesn't depend on it and stays,
  // showing the loading state on its own button.
  const asksForTip = phase === 'happy' && tip.enableTipPostRide && tip.isOpen && !isSending;
  // The way back is offered once there is a rating, and skipping only before; `NeedHelpButton`
  // hides itself by the same rating. The bottom sheet is a sibling of the scroll view, so it lies
  // over the page and doesn't scroll with it, and its top inset of 48 below the safe area leaves
  // the title row uncovered. Its two contents can't compete, as `asksForTip` requires the happy
  // phase.
  return (
    <Profiler componentName="FerroxReviewAndFeedback">
      <Animated.View testID="review-screen" style={[theme.style('flex-1 overflow-hidden'), background]}>
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[theme.style('grow gap-3 pb-3'), { paddingTop: top }]}
        >
          <View
            style={theme.style(
              'flex-row items-center gap-2 min-h-10 pe-5',
              phase === 'rating' ? 'ps-6' : 'ps-2',
            )}
          >
            {phase !== 'rating' && (
              <Pressable
                testID="review_feedback_rate_again"
                eventName="review_feedback_rate_again"
                accessibilityRole="button"
                accessibilityLabel={t(texts.RateAgain)}
                disabled={isSending}
                onPress={ratingSetters.onTakeBackRating}
                style={theme.style('w-11 h-11 items-center justify-center')}
              >
                <LineIcon name="arrow-left" color={WHITE} />
              </Pressable>
            )}
            <Text
              textKey={phases[phase].textKey}
              type="subhead-700"
              tone="onInverse"
              accessibilityRole="header"
              style={theme.style('flex-1')}
            />
            <SafetyPill bookingId={booking.id} testID="review_feedback_safety" />
            {phase === 'rating' && (
              <Button
                testID="review_feedback_skip_to_home"
                type="clear"
                size="md"
                textKey={tipTexts.Skip}
                textColor={WHITE}
                suffix={<LineIcon name="arrow-right" size={18} color={WHITE} />}
                onPress={onSkip}
              />
            )}
            <NeedHelpButton size="md" rating={ratingProps.rating} bgColor="#FFFFFF40" textColor={WHITE} />
          </View>
          <RideSummaryHeader {...props} />
          <View style={theme.style('grow justify-center gap-4')}>
            {phase === 'rating' && (
              <>
                <SwipeToRateCard animatedPosition={animatedPosition} onThrow={onThrow}>
                  <SwipeCardContent
                    animatedPosition={animatedPosition}
                    driver={{ driverImage, driverName: ride.driverName }}
                  />
                </SwipeToRateCard>
                <Animated.View style={fading}>
                  <SwipeHints onThrow={onThrow} />
                </Animated.View>
              </>
            )}
            {phase === 'happy' && !asksForTip && (
              <View style={theme.style('gap-8 px-5')}>
                <Text
                  textKey={texts.ThanksForRidingWithUs}
                  type="title-2"
                  tone="onInverse"
                  style={theme.style('self-center max-w-70 text-center')}
                />
                {cashback ? <CashbackEarned selectedOffer={cashback} /> : <ReviewAd />}
                <Button
                  testID="send-rating"
                  bgColor={SHADE}
                  textColor={WHITE}
                  textKey="Done"
                  isLoading={isSending}
                  onPress={onSend}
                />
              </View>
            )}
          </View>
        </ScrollView>
        {(asksForTip || phase === 'unhappy') && (
          <BottomSheet
            {...plainSheet}
            topInset={top + 48}
            enablePanDownToClose={false}
            handleComponent={FerroxSheetHandle}
            backgroundStyle={{ backgroundColor: theme.surface, borderRadius: 24 }}
          >
            <BottomSheetScrollView
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: Math.max(bottom, 16) }}
            >
              {asksForTip ? (
                <TipSheet tip={tip} onSubmitAndNavigate={onSend} />
              ) : (
                <FeedbackSheet {...props} />
              )}
            </BottomSheetScrollView>
          </BottomSheet>
        )}
      </Animated.View>
    </Profiler>
  );
}
