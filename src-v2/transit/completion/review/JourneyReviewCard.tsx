/*
 * Shows the recap of a journey above its star rating, and opens a comment field and a submit
 * button once a rating is above zero. The rating and the comment live in the card's own state and
 * leave it through the submit callback. The recap is left out when the journey has no legs, which
 * keeps the rating usable without journey data. The parent hears of each layout of the form, so it
 * can bring the form into view.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import { CommentField } from '../../feedback/CommentField';
import { feedbackTexts } from '../../feedback/feedback-texts';
import { StarRating } from '../../feedback/StarRating';
import { timeInReadableFormat } from '../../journey/time-texts';
import { completionTexts as texts } from '../completion-texts';
import type { JourneyRecap } from '../journey-recap';
import { TransitSummaryTeravin } from './TransitSummaryTeravin';

export interface JourneyReviewProps extends JourneyRecap {
  initialRating: number;
  /**
   * Returns a promise so that the button can show its loading state while the submission runs.
   */
  onSubmitFeedback(rating: number, additionalFeedBack: string): Promise<void>;
}

/**
 * One line of the cost breakdown. A part is indented and muted, to show that it belongs to the
 * fare above it and isn't a further sum.
 */
function CostRow({ labelKey, amount, isPart }: { labelKey: AnyTextKey; amount: number; isPart?: boolean }) {
  const theme = useTheme();
  // Costs of zero or less give no row, so a journey without a taxi, tolls or surcharges shows just
  // the fares it had.
  if (amount <= 0) return null;
  return (
    <View style={theme.style('flex-row justify-between gap-3', isPart && 'ps-3')}>
      <Text textKey={labelKey} type="body" tone="muted" />
      <Text textWithoutTranslation={amountText(amount)} type="body-1" tone={isPart ? 'muted' : 'text'} />
    </View>
  );
}

/**
 * Takes its figures ready-made from the recap and adds nothing up, so the total and the rows agree
 * only as far as the recap does.
 */
function Recap(recap: JourneyRecap) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-3 pb-4 border-b border-fill')}>
      <View style={theme.style('flex-row gap-3 px-4')}>
        <View style={theme.style('flex-1')}>
          <Text textKey={texts.LegToPlace} args={[recap.destination]} type="callout" numberOfLines={2} />
          <Text textWithoutTranslation={timeInReadableFormat(recap.journeyTime)} type="body-subtext" />
        </View>
        <Text
          testID="journey-total"
          textWithoutTranslation={amountText(recap.totalJourneyCost)}
          type="title-3"
        />
      </View>
      <TransitSummaryTeravin journey={recap.journeyLegs} type="alternate-colored" />
      <View style={theme.style('gap-1 px-4')}>
        <CostRow labelKey={texts.PublicTransportFares} amount={recap.publicTransportCost} />
        <CostRow labelKey={texts.AutoAndCabFares} amount={recap.autoCost} />
        <CostRow labelKey={texts.JourneyTolls} amount={recap.tollCharges} isPart />
        <CostRow labelKey={texts.JourneySurcharges} amount={recap.surgeCharges} isPart />
      </View>
    </View>
  );
}

/** What the journey took and cost, and its stars. The comment and the button come with the first star. */
export function JourneyReviewCard({
  initialRating,
  onSubmitFeedback,
  onFormShown,
  ...recap
}: JourneyReviewProps & { onFormShown(): void }) {
  const theme = useTheme();
  // The initial rating is read on the first render. A later change of that prop doesn't move the
  // stars.
  const [rating, setRating] = useState(initialRating);
  // Held by the card and not by the form, so the text isn't lost if the form is taken away and
  // shown again.
  const [comment, setComment] = useState('');
  // The submission goes through this runner, which guards against a second press sending the
  // feedback again while the first is under way.
  const { isRunning, run } = useOneAtATime();
  // The form reports its layout when it appears and again when its size changes, so a comment
  // field that grows also makes the parent scroll.
  return (
    <View style={theme.style('gap-4 py-4 rounded-3xl bg-surface border border-line')}>
      {recap.journeyLegs.length > 0 && <Recap {...recap} />}
      <View style={theme.style('gap-2 px-4')}>
        <Text
          textKey={feedbackTexts.HowWasYourJourney}
          type="callout"
          accessibilityRole="header"
          style={{ textAlign: 'center' }}
        />
        <StarRating rating={rating} onRatingChange={setRating} />
        {rating > 0 && (
          <View onLayout={onFormShown} style={theme.style('gap-3')}>
            <CommentField value={comment} onChangeText={setComment} />
            <Button
              textKey={feedbackTexts.SubmitJourneyFeedback}
              testID="submit-journey-feedback"
              isLoading={isRunning}
              onPress={() => run(() => onSubmitFeedback(rating, comment))}
            />
          </View>
        )}
      </View>
    </View>
  );
}
