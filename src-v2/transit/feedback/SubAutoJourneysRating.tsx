/*
 * Lets a rider rate the taxi leg of a journey with thumbs, and sends the choice at once. The press
 * goes to addSubAutoFeedback, which posts it and, on success, stores it with the journey; then the
 * local choice changes the view. While the request runs the thumbs are disabled.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { ThumbsUp } from '@/design/icons/thumbs';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { feedbackTexts as texts } from './feedback-texts';
import { addSubAutoFeedback } from './submit-feedback';
import { YesOrNo } from './YesOrNo';

/**
 * Thumbs for a journey's taxi leg, in that ride's details. It shows a choice once the backend has taken it.
 */
export function SubAutoJourneysRating({ journeyId, legOrder }: { journeyId: string; legOrder: number }) {
  const theme = useTheme();
  const [choice, setChoice] = useState<boolean>();
  const { isRunning, run } = useOneAtATime();
  const rate = (isExperienceGood: boolean) =>
    run(async () => {
      // After a failure choice keeps its old value, so the thumbs don't show an answer that the
      // backend lacks.
      if (await addSubAutoFeedback(journeyId, { isExperienceGood, legOrder, travelMode: 'Taxi' }))
        setChoice(isExperienceGood);
    });
  // Thumbs up ends the rating with thanks. After thumbs down the buttons stay, so the rider can
  // still change it.
  const isThanked = choice === true;
  return (
    <View
      testID="taxi-leg-rating"
      style={theme.style('flex-row items-center gap-3 min-h-18 p-4 rounded-3xl bg-surface')}
    >
      <Text
        textKey={isThanked ? texts.Thanksforyourfeedback : texts.Rateyourrideexperience}
        type="body-1"
        style={theme.style('flex-1')}
      />
      {isThanked ? (
        <View style={{ width: 25, height: 25 }}>
          <ThumbsUp stroke={theme.success} />
        </View>
      ) : (
        <YesOrNo id="taxi-leg-thumbs" choice={choice} editable={!isRunning} onChoose={rate} />
      )}
    </View>
  );
}
