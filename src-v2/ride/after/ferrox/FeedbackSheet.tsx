/*
 * Lists all answers of the rating's form as one column of checkbox rows, with a button to send and
 * one to skip. The choice lives in the parent: rows read it from `submitApiData` and write a new
 * list through `ratingSetters`. Sending needs at least one chosen answer, so skipping is the way
 * on for a rider who has none.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isChosen, toggleBadge } from '../feedback/feedback-answers';
import { translationFor, useFeedbackForm } from '../feedback/use-feedback-form';
import { tipTexts } from '../tip/tip-texts';
import type { ReviewAndFeedbackProps } from '../view/review-props';
import { swipeTexts } from './swipe-texts';

/** Asks what went wrong on a bad ride. The rating is sent with or without an answer. */
export function FeedbackSheet({
  booking,
  ratingProps,
  ratingSetters,
  isSending,
  onSend,
}: ReviewAndFeedbackProps) {
  const theme = useTheme();
  const { rating, submitApiData: chosen } = ratingProps;
  const { questions, currentLanguage } = useFeedbackForm(rating, booking.id);
  // Flattens the questions into one list of rows; their own titles aren't drawn. Each row keeps
  // its `questionId`, without which the answers couldn't be grouped by question again. A label
  // falls back from the rider's language to English, then to the key. With no form for this rating
  // the list is empty, and only the title and the buttons remain.
  const badges = questions.flatMap(({ questionId, badges }) =>
    badges.map(({ key, translations }) => ({
      questionId,
      id: key,
      question:
        translationFor(translations, currentLanguage) ?? translationFor(translations, 'ENGLISH') ?? key,
    })),
  );
  // Empties the choice before it calls the same `onSend` as the button for sending: skipping
  // passes over the answers, not the rating.
  const skip = () => {
    ratingSetters.onSetSubmitApiData([]);
    onSend();
  };
  return (
    <View testID="feedback-sheet">
      <View style={theme.style('flex-row items-center gap-2 pb-2')}>
        <Text aria-hidden textWithoutTranslation="😕" type="title-2" />
        <Text textKey={swipeTexts.WhatWentWrongOnRide} type="subhead-700" accessibilityRole="header" />
      </View>
      {badges.map(badge => {
        const isOn = isChosen(chosen, badge);
        // The key joins both ids because badges of two questions may share one, and React needs
        // keys that differ among siblings.
        return (
          <Pressable
            key={`${badge.questionId} ${badge.id}`}
            testID="review_feedback_badge_row"
            eventName="review_feedback_badge_row"
            eventProps={{ badgeKey: badge.id }}
            accessibilityRole="checkbox"
            aria-checked={isOn}
            onPress={() => ratingSetters.onSetSubmitApiData(toggleBadge(chosen, badge))}
            style={theme.style(
              'flex-row items-center gap-3 min-h-12 -mx-5 px-5 border-b border-fill',
              isOn && 'bg-fill',
            )}
          >
            <Text
              textWithoutTranslation={badge.question}
              type="body-2"
              tone={isOn ? 'text' : 'muted'}
              style={theme.style('flex-1')}
            />
            <LineIcon name="check" size={20} color={isOn ? theme.text : theme.line} />
          </Pressable>
        );
      })}
      <View style={theme.style('pt-4')}>
        <Button
          testID="send-rating"
          textKey="SendRating"
          disabled={chosen.length === 0}
          isLoading={isSending}
          onPress={onSend}
        />
        <Button
          type="clear"
          testID="review_feedback_skip_feedback"
          textKey={tipTexts.Skip}
          suffix={<LineIcon name="arrow-right" size={18} />}
          onPress={skip}
        />
      </View>
    </View>
  );
}
