/*
 * Stacks the questions for the given stars above a comment field. Both are controlled: choices and
 * text live in the parent and change only through `onChoose` and `onComment`.
 */
import { View } from 'react-native';
import type { ChosenBadge } from '@/booking/ride-record';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { FeedbackQuestions } from './FeedbackQuestions';
import { TextArea } from './TextArea';

const LONGEST_COMMENT = 500;

interface RideCompletedBottomSheetContentProps {
  bookingId: string;
  rating: number;
  chosen: readonly ChosenBadge[];
  comment: string;
  onChoose(chosen: readonly ChosenBadge[]): void;
  onComment(text: string): void;
}

/** What the rider has to say about the stars: answers to choose from, and words of their own. */
export function RideCompletedBottomSheetContent(props: RideCompletedBottomSheetContentProps) {
  const theme = useTheme();
  // Whatever isn't about the comment goes on to `FeedbackQuestions`, so a prop added to this
  // component reaches it too unless it is taken out here.
  const { comment, onComment, ...questions } = props;
  const placeholder = useGlimraTranslation('AddAComment');
  return (
    <View style={theme.style('gap-5')}>
      <FeedbackQuestions {...questions} />
      <TextArea
        type="secondary"
        testID="rating-comment"
        placeholder={placeholder}
        containerStyle={theme.style('bg-page')}
        value={comment}
        maxLength={LONGEST_COMMENT}
        onChangeText={onComment}
      />
    </View>
  );
}
