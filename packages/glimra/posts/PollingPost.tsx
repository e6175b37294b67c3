/*
 * Draws a poll or quiz and takes a single answer. The answer isn't kept in the component but read
 * through `usePollResponse`, and a press hands the choice to the media state. From the answer and
 * the options, `lookOf` derives for each option a key into `looks`, which decides the colours and
 * the note on the right answer.
 */
import { StyleSheet, View } from 'react-native';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { PostFrame } from '../kit/PostFrame';
import { KindHeader } from '../kit/PostParts';
import { colors, readable, secondaryText } from '../kit/tokens';
import { words } from '../kit/words';
import type { MediaItem, PollOption } from '../media/media-item';
import { recordPollResponse, savePollResponse, usePollResponse } from '../media/media-state';

/**
 * `color` is meant for the texts and the other two for the option's frame; the drawing code splits
 * them on that basis, so any further key added here ends up in the frame's style.
 */
const looks = {
  plain: { backgroundColor: colors.neutral100, borderColor: colors.neutral500, color: colors.neutral900 },
  others: { backgroundColor: colors.transparent, borderColor: colors.neutral400, color: secondaryText },
  selected: { backgroundColor: colors.blue200, borderColor: colors.blue700, color: readable(colors.blue700) },
  correct: {
    backgroundColor: colors.green500,
    borderColor: colors.green800,
    color: readable(colors.green800),
  },
  wrong: { backgroundColor: colors.red500, borderColor: colors.red800, color: readable(colors.red800) },
};

/**
 * The order of the checks matters. In a quiz with a correct option A and the answer B, A is
 * 'correct', B is 'wrong' and C is 'others'. If A was chosen, it is 'correct' too, because that
 * check comes before the comparison of ids. In a poll without a correct option, B is 'selected'.
 */
function lookOf(option: PollOption, answer: string | undefined, revealsAnswers: boolean): keyof typeof looks {
  // Before an answer all options look alike, so that a quiz doesn't give itself away.
  if (answer === undefined) return 'plain';
  if (revealsAnswers && option.isCorrect) return 'correct';
  if (option.id !== answer) return 'others';
  return revealsAnswers ? 'wrong' : 'selected';
}

/** A poll closes at the first press. One with a correct option is a quiz, and then reveals it. */
export function PollingPost({ item }: { item: MediaItem }) {
  const { question, options = [] } = item.content;
  const answer = usePollResponse(item.id);
  // A single correct option makes the whole post a quiz; if several are correct, all of them are
  // marked after the answer.
  const revealsAnswers = options.some(option => option.isCorrect);

  // Runs only while there is no answer, since an answer disables all the options. The record takes
  // one id, the saving a list, here with that id alone.
  function choose(optionId: string) {
    recordPollResponse(item.id, optionId);
    savePollResponse(item.id, [optionId]);
  }

  return (
    <PostFrame item={item} viewOnSight={{}}>
      <KindHeader icon="vr_ic_poll" label={words.poll} />
      <GlimraText text={question} typography="subHead900" />
      <View style={styles.options}>
        {options.map((option, position) => {
          // Works per option by id, so two options with the same id are both marked as chosen.
          const look = lookOf(option, answer, revealsAnswers);
          const { color, ...frame } = looks[look];
          return (
            <GlimraPressable
              // biome-ignore lint/suspicious/noArrayIndexKey: an operator may give two options one id
              key={`${option.id}-${position}`}
              tag="poll-option-select"
              eventProps={{ media_id: item.id, option_id: option.id }}
              disabled={answer !== undefined}
              onPress={() => choose(option.id)}
              style={[styles.option, frame]}
            >
              <GlimraText text={option.text} typography="body800" style={{ color }} />
              {option.id === answer && (
                <GlimraText text={words.youSelectedThis} typography="caption800" style={{ color }} />
              )}
              {look === 'correct' && (
                <GlimraText text={words.correctAnswer} typography="caption800" style={{ color }} />
              )}
            </GlimraPressable>
          );
        })}
      </View>
    </PostFrame>
  );
}

/**
 * Each option is at least 48 high and grows with its text and the notes below it.
 */
const styles = StyleSheet.create({
  options: { gap: 8 },
  option: {
    minHeight: 48,
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
  },
});
