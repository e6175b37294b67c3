/*
 * Reads the stored feedback of a journey and shows either its rating or stars to press. A pressed
 * star opens the feedback sheet with that rating filled in, and what the sheet hands back replaces
 * the stored form locally, so the rating shows without another read.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type { JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { RatingsComponent } from '@/ride/after/stars/RatingsComponent';
import { StarRating } from '@/ride/after/stars/StarRating';
import { useMultimodalJourneyIdFeedbackGetMutation } from '@/transit/feedback/feedback-endpoints';
import { journeyItemsOf } from '@/transit/feedback/feedback-form';
import { feedbackTexts as texts } from '@/transit/feedback/feedback-texts';
import { MultiTransitFeedbackBottomSheet } from '@/transit/feedback/MultiTransitFeedbackBottomSheet';

/** The stars of a completed journey. Where it has none, a press on one opens its feedback in a sheet. */
export function JourneyRating({ journey: { journeyId, legs } }: { journey: JourneyInfoResp }) {
  const theme = useTheme();
  const [getFeedback, { data: stored, isError }] = useMultimodalJourneyIdFeedbackGetMutation();
  const [submitted, setSubmitted] = useState<JourneyFeedBackForm>();
  // Zero means that no star is pressed and the sheet is closed, so resetting it closes the sheet
  // as well.
  const [pressedStar, setPressedStar] = useState(0);
  // The feedback is read through a mutation, which doesn't run by itself, so the effect starts it
  // for each journey. The void keeps the returned promise from being taken for a cleanup function.
  useEffect(() => void getFeedback({ journeyId }), [getFeedback, journeyId]);

  const form = submitted ?? stored;
  // Nothing shows until the read has ended, so the stars don't flash up on a journey that is
  // already rated. After a failed read the rider can still rate.
  if (!form && !isError) return null;
  // A form without a rating, or with 0, counts as unrated. Its other answers are kept as the start
  // of the sheet, with only the rating replaced by the pressed star.
  if (form?.rating) {
    return (
      <View
        testID="journey-rated"
        style={theme.style('flex-row items-center justify-between pt-3 border-t border-fill')}
      >
        <Text textKey={texts.YourRatingOfJourney} type="body-1" />
        <StarRating rating={form.rating} />
      </View>
    );
  }
  const onRatingChange = (rating: number) => {
    logEvent('VR_BOOKING_DETAIL_RATING_STARS', { rating });
    logEvent('VR_BOOKING_DETAIL_OPEN_FEEDBACK', { currentRating: 0 });
    setPressedStar(rating);
  };
  const onRatingSubmitted = (taken: JourneyFeedBackForm) => {
    // Once the submitted form has a rating, the next render takes the rated branch above, and the
    // stars can't be pressed again.
    setSubmitted(taken);
    setPressedStar(0);
    showToast(texts.Thanksforyourfeedback, { tone: 'success' });
  };
  return (
    <View style={theme.style('items-center pt-3 border-t border-fill')}>
      <Text textKey={texts.HowWasYourJourney} type="body-1" />
      <RatingsComponent rating={pressedStar} setRating={onRatingChange} starSize={34} />
      {pressedStar > 0 && (
        <ShownSheet onClose={() => setPressedStar(0)}>
          <MultiTransitFeedbackBottomSheet
            journeyId={journeyId}
            journeyItems={journeyItemsOf(legs)}
            startsFrom={{ ...form, rating: pressedStar }}
            onRatingSubmitted={onRatingSubmitted}
          />
        </ShownSheet>
      )}
    </View>
  );
}
