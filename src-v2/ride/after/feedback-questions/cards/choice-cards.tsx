/*
 * Draws the two cards on which an answer is picked from a row: pills for options and stars for a
 * rating. What is chosen is read from the draft on each render, and a press only reports the
 * option's key or the star's number through the callbacks in asked. The pills card adds a text box
 * and a submit button when the question or the choice calls for them, while the stars card always
 * has the button.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { Star, starTexts } from '../../stars/StarRating';
import { DEFAULT_RANGE, needsComment } from '../answer-question';
import type { AskedQuestion } from '../use-feedback';
import {
  AppearingItem,
  DarkPill,
  FloatingClose,
  QuestionHead,
  QuestionText,
  SubmitButton,
} from './card-pieces';
import { FeedbackTextBox } from './InputCard';
import { DESIGN } from './question-look';
import { Avatar, SidePicture } from './question-pictures';

function Pills({ question, draft, onSelectChoice }: AskedQuestion) {
  return (
    <View style={tailwind.style('flex-row flex-wrap gap-2')}>
      {question.options?.map(({ key, label, iconUrl }) => {
        // Pills are dimmed only once something is chosen. With A, B and C and nothing chosen all
        // are dark; after B is chosen, A and C turn light.
        const isChosen = draft.selectedKeys.includes(key);
        return (
          <DarkPill
            key={key}
            testID={`ride_feedback_pill_${key}`}
            accessibilityRole={question.questionType === 'MULTI_SELECT' ? 'checkbox' : 'radio'}
            aria-checked={isChosen}
            label={label}
            iconUrl={iconUrl}
            isDimmed={draft.selectedKeys.length > 0 && !isChosen}
            onPress={() => onSelectChoice(key)}
          />
        );
      })}
    </View>
  );
}

/** Choices as pills. A tap on a single choice sends it; several choices or a comment need the button. */
export function PillsCard(asked: AskedQuestion) {
  const { question, draft, onSkip } = asked;
  const { iconUrl, isSkippable, questionType } = question;
  // Follows the draft, so the text box and the button can appear or go away as the choice changes.
  const hasComment = needsComment(question, draft);
  // The skip button lies over the top corner and takes no room in the row. Without a picture the
  // title keeps 40 free for its 32; with one, the button lies over the picture, so it has to be
  // drawn last.
  return (
    <>
      <View style={tailwind.style('flex-row gap-2')}>
        <View style={tailwind.style('flex-1 justify-between gap-4')}>
          <View style={tailwind.style('min-h-8 justify-center', isSkippable && !iconUrl && 'pe-10')}>
            <QuestionText question={question} />
          </View>
          <Pills {...asked} />
        </View>
        {!!iconUrl && <SidePicture iconUrl={iconUrl} />}
        {isSkippable && (
          <View style={{ position: 'absolute', top: 0, end: 0 }}>
            <FloatingClose onPress={onSkip} />
          </View>
        )}
      </View>
      {hasComment && <FeedbackTextBox {...asked} />}
      {(hasComment || questionType === 'MULTI_SELECT') && <SubmitButton {...asked} />}
    </>
  );
}

export function StarsCard(asked: AskedQuestion) {
  const t = useTranslate();
  const { value } = asked.draft;
  // The defaults fill in only for undefined, each bound on its own.
  const { minValue = DEFAULT_RANGE.low, maxValue: max = DEFAULT_RANGE.high } =
    asked.question.inputConfig ?? {};
  // Only whole stars inside the range are drawn. A range from 0.5 to 4.7 gives min 1 and a length
  // of 4 - 1 + 1 = 4, so the stars 1 to 4. A range whose top lies below its bottom gives none.
  const min = Math.ceil(minValue);
  const stars = Array.from({ length: Math.max(0, Math.floor(max) - min + 1) }, (_, i) => min + i);
  // A value of 3 fills stars 1, 2 and 3, but only the third is marked as checked. The test for
  // null is needed because null compares as 0, which would fill a star 0 before any choice.
  return (
    <>
      <QuestionHead asked={asked} Picture={Avatar} />
      <View
        accessibilityRole="radiogroup"
        style={tailwind.style('flex-row flex-wrap justify-evenly gap-x-2 gap-y-3')}
      >
        {stars.map((star, index) => (
          <AppearingItem key={star} index={index}>
            <Pressable
              testID={`ride_feedback_star_${star}`}
              eventName="ride_feedback_star"
              accessibilityRole="radio"
              accessibilityLabel={t(starTexts.StarsOutOf, [star, max])}
              aria-checked={star === value}
              hitSlop={6}
              onPress={() => asked.onSelectValue(star)}
            >
              <Star
                size={40}
                isGiven={value !== null && star <= value}
                color={value !== null && star <= value ? DESIGN.starFilled : DESIGN.starEmpty}
              />
            </Pressable>
          </AppearingItem>
        ))}
      </View>
      <SubmitButton {...asked} />
    </>
  );
}
