/*
 * Turns the visible question into what a slot draws: the question with its draft and handlers, or
 * the thanks for the last answer. Edits go to the slice and come back as `ui.draft` at the next
 * render, while answers and skips go through `send` of the source, which closes the question.
 * Thanks come first: as long as there are any, no slot draws a question.
 */
import { dispatch } from '@/app/store/store';
import {
  blankDraft,
  buildAnswer,
  canSubmit,
  chosenOptions,
  type Draft,
  needsComment,
  toggleOption,
} from './answer-question';
import { acknowledgementSetting, cardOfType, type Placement, type VisibleQuestion } from './choose-question';
import { questionActions } from './questions-slice';
import { useDrawnQuestionEffects } from './use-feedback-effects';
import { type FeedbackSource, useFeedbackSource } from './use-feedback-source';

/**
 * Accepts a decimal comma, so "2,5" gives 2.5. Blank text needs its own check because `Number('')`
 * is 0; text that isn't a number gives null.
 */
function numberIn(text: string) {
  const number = Number(text.replace(',', '.'));
  return text.trim() && Number.isFinite(number) ? number : null;
}

function thanksFor({ question, placement }: VisibleQuestion) {
  const iconUrl = acknowledgementSetting(question, 'iconUrl');
  // Only an explicit false hides the thanks; a setting that is absent leaves them on.
  if (!question.acknowledgement || acknowledgementSetting(question, 'show') === false) return undefined;
  return {
    text: question.acknowledgement,
    iconUrl: typeof iconUrl === 'string' ? iconUrl : undefined,
    placement,
  };
}

/** What a card needs: the question, the answer so far, and the handlers. */
function askedQuestion({ journeyKey, ui, send }: FeedbackSource, visible: VisibleQuestion) {
  const { question } = visible;
  const { questionType: type } = question;
  const draft = ui.draft ?? blankDraft;
  const edit = (changes: Partial<Draft>) =>
    dispatch(questionActions.setFeedbackDraft({ journeyKey, draft: { ...draft, ...changes } }));

  // Takes the answer as an argument because a pill is submitted at once, before its choice has
  // been in the stored draft.
  function submit(answer: Draft) {
    if (!canSubmit(question, answer)) return;
    // If several chosen options lead on to another question, the first one found decides the
    // follow-up.
    const questionKey = chosenOptions(question, answer).find(
      option => option.nextQuestionKey,
    )?.nextQuestionKey;
    send(visible, 'ANSWERED', buildAnswer(question, answer), {
      followUp: questionKey ? { questionKey } : undefined,
      acknowledgement: thanksFor(visible),
    });
  }

  function onSelectChoice(key: string) {
    if (type === 'MULTI_SELECT') return void edit(toggleOption(draft, question, key));
    const chosen = { ...draft, selectedKeys: [key] };
    // A pill sends on a single press, with the text emptied so that words typed for another option
    // don't go along. If the option needs a comment, the choice is only stored and `onSubmit`
    // sends it later.
    if (cardOfType[type] === 'pills' && !needsComment(question, chosen)) submit({ ...chosen, text: '' });
    else edit(chosen);
  }

  return {
    ...visible,
    draft,
    submitEnabled: canSubmit(question, draft),
    onSelectChoice,
    onSelectValue: (value: number) => void edit({ value }),
    // A number field keeps the raw text next to the parsed value, so a half-typed "2," stays on
    // screen while the value is already 2.
    onChangeText: (text: string) =>
      void edit(type === 'NUMBER_INPUT' ? { text, value: numberIn(text) } : { text }),
    onSubmit: () => submit(draft),
    onSkip: () => send(visible, 'SKIPPED'),
  };
}
export type AskedQuestion = ReturnType<typeof askedQuestion>;

/** What one slot shows: the thanks for the last answer, then the next question. */
export function useFeedback({ slot }: { slot: Placement }) {
  const source = useFeedbackSource();
  const { journeyKey, visible, isDrawnIn } = source;
  const { acknowledgement } = source.ui;
  const drawn = !acknowledgement && visible && isDrawnIn(slot, visible.placement) ? visible : undefined;
  // Called even when nothing is drawn, as hooks must be. Passing `drawn` and not `visible` means
  // that a slot which doesn't draw the question neither reports it nor counts it down.
  useDrawnQuestionEffects(source, drawn);
  return {
    asked: drawn && askedQuestion(source, drawn),
    acknowledgement:
      acknowledgement && isDrawnIn(slot, acknowledgement.placement) ? acknowledgement : undefined,
    onDismissAcknowledgement: () =>
      void dispatch(questionActions.clearFeedbackAcknowledgement({ journeyKey })),
  };
}
export type FeedbackViewModel = ReturnType<typeof useFeedback>;
