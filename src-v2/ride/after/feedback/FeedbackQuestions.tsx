import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { ChosenBadge } from '../../trip/ride-record';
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
  return questions.map(({ questionId, question, questionTranslations, badges }, questionIndex) => (
    <Animated.View key={`${rating} ${questionId}`} entering={FadeIn} style={tailwind.style('gap-2.5')}>
      <Text
        textWithoutTranslation={translationFor(questionTranslations, currentLanguage) ?? question}
        type="subhead-3"
      />
      <View style={tailwind.style('flex-row flex-wrap gap-2')}>
        {badges.map(({ key, translations }, badgeIndex) => {
          const label =
            translationFor(translations, currentLanguage) ?? translationFor(translations, 'ENGLISH') ?? key;
          const badge = { id: key, question: label, questionId };
          const isOn = isChosen(chosen, badge);
          return (
            <Pressable
              key={key}
              testID={`review_feedback_badge_tag_${questionIndex}_${badgeIndex}_${key.toLowerCase().replace(/\s+/g, '_')}`}
              eventName="review_feedback_badge_tag"
              eventProps={{ questionIndex, badgeIndex, badgeKey: key }}
              accessibilityRole="checkbox"
              accessibilityState={{ checked: isOn }}
              onPress={() => onChoose(toggleBadge(chosen, badge))}
              style={[
                tailwind.style('h-11 px-4 rounded-full border items-center justify-center'),
                isOn
                  ? { backgroundColor: colors.neutral900, borderColor: colors.neutral900 }
                  : { backgroundColor: colors.white, borderColor: colors.neutral400 },
              ]}
            >
              <Text
                textWithoutTranslation={label}
                type="body-1"
                style={{ color: isOn ? colors.white : colors.neutral900 }}
              />
            </Pressable>
          );
        })}
      </View>
    </Animated.View>
  ));
}
