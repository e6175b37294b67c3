/*
 * Draws the questions that go with a star rating, each with its possible answers as tags. It holds
 * no choice itself: the chosen badges come in as `chosen`, and a press hands a new list to
 * `onChoose`, from which the parent renders again.
 */
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import type { ChosenBadge } from '@/booking/ride-record';
import { Tag } from '@/design/selection/Tag';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { isChosen, toggleBadge } from './feedback-answers';
import { translationFor, useFeedbackForm } from './use-feedback-form';

interface FeedbackQuestionsProps {
  rating: number;
  bookingId: string;
  chosen: readonly ChosenBadge[];
  onChoose(chosen: readonly ChosenBadge[]): void;
}

/** What the backend wants to know of a ride with so many stars. Each answer is one press. */
export function FeedbackQuestions({ rating, bookingId, chosen, onChoose }: FeedbackQuestionsProps) {
  const { questions, currentLanguage } = useFeedbackForm(rating, bookingId);
  // The key contains the rating, so going from 2 to 3 stars fades a question in afresh even if
  // both forms contain it. An empty list draws nothing.
  return questions.map(({ questionId, question, questionTranslations, badges }, questionIndex) => (
    <Animated.View
      key={`${rating} ${questionId}`}
      entering={FadeIn}
      exiting={FadeOut}
      style={tailwind.style('gap-2.5')}
    >
      <Text
        textWithoutTranslation={translationFor(questionTranslations, currentLanguage) ?? question}
        type="subhead-3"
      />
      <View style={tailwind.style('flex-row flex-wrap gap-2')}>
        {badges.map(({ key, translations }, badgeIndex) => {
          // Falls back from the rider's language to English, and then to the bare key.
          const label =
            translationFor(translations, currentLanguage) ?? translationFor(translations, 'ENGLISH') ?? key;
          // The label travels along as `question`, but badges are compared by their ids, so a
          // choice survives a change of language.
          const badge = { id: key, question: label, questionId };
          return (
            <Tag
              key={key}
              type="primary"
              text={label}
              selected={isChosen(chosen, badge)}
              testID={`review_feedback_badge_tag_${questionIndex}_${badgeIndex}_${key.toLowerCase().replace(/\s+/g, '_')}`}
              eventName="review_feedback_badge_tag"
              eventProps={{ questionIndex, badgeIndex, badgeKey: key }}
              onPress={() => onChoose(toggleBadge(chosen, badge))}
            />
          );
        })}
      </View>
    </Animated.View>
  ));
}
