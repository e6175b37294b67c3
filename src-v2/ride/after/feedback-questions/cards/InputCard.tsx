/*
 * Draws the card for questions answered by typing: the head, one input and the submit button. Both
 * kinds of input go through AnswerInput, which starts from the draft's text and reports edits to
 * onChangeText. FeedbackTextBox is also used by the pills card, for a choice that needs a comment.
 */
import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { TextInput, type TextInputProps, View } from 'react-native';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { longestTextOf } from '../answer-question';
import type { AskedQuestion } from '../use-feedback';
import { QuestionHead, SubmitButton } from './card-pieces';
import { questionTexts } from './question-look';
import { PictureTile } from './question-pictures';

/** Inside a sheet it is the sheet's own input, which keeps the sheet above the keyboard. */
function AnswerInput({
  asked,
  label,
  style,
  ...rest
}: TextInputProps & { asked: AskedQuestion; label: string }) {
  const theme = useTheme();
  // Passing true makes the hook return null outside a sheet instead of throwing, so the same card
  // works on a map or in a popup.
  const Input = useBottomSheetInternal(true) ? SheetTextInput : TextInput;
  // With || an empty placeholder also falls back to the label. The result is read out as the
  // accessibility label too.
  const placeholder = asked.question.inputConfig?.placeholder || label;
  // The caller's props are spread first, so they can't replace the label or the link to the draft
  // set below them.
  return (
    <Input
      {...rest}
      accessibilityLabel={placeholder}
      placeholder={placeholder}
      placeholderTextColor={theme.muted}
      allowFontScaling={false}
      defaultValue={asked.draft.text}
      onChangeText={asked.onChangeText}
      style={[
        theme.style('relative body-2 px-4 py-3 rounded-2xl border border-line bg-surface text-text'),
        style,
      ]}
    />
  );
}

export function FeedbackTextBox(asked: AskedQuestion) {
  const t = useTranslate();
  // One limit serves both the input and the counter. The counter uses string length, so a single
  // emoji can count as two or more. The bottom padding of 32 keeps typed lines clear of the
  // counter laid over the box.
  const maxLength = longestTextOf(asked.question);
  return (
    <View>
      <AnswerInput
        asked={asked}
        testID="ride_feedback_text"
        label={t(questionTexts.YourAnswer)}
        multiline
        maxLength={maxLength}
        style={{ minHeight: 96, paddingBottom: 32, textAlignVertical: 'top' }}
      />
      <Text
        textWithoutTranslation={`${asked.draft.text.length}/${maxLength}`}
        type="body-6"
        tone="muted"
        style={{ position: 'absolute', right: 14, bottom: 10 }}
      />
    </View>
  );
}

/**
 * The number stays text in the draft, as typed; nothing is parsed here.
 */
function FeedbackNumberInput(asked: AskedQuestion) {
  const t = useTranslate();
  return (
    <AnswerInput
      asked={asked}
      testID="ride_feedback_number"
      label={t(questionTexts.EnterANumber)}
      keyboardType="number-pad"
      style={{ minHeight: 52 }}
    />
  );
}

const FeedbackAnswer = (asked: AskedQuestion) =>
  asked.question.questionType === 'TEXT_INPUT' ? (
    <FeedbackTextBox {...asked} />
  ) : (
    <FeedbackNumberInput {...asked} />
  );

export const InputCard = (asked: AskedQuestion) => (
  <>
    <QuestionHead asked={asked} Picture={PictureTile} />
    <FeedbackAnswer {...asked} />
    <SubmitButton {...asked} />
  </>
);
