/*
 * Holds the rules for answering a feedback question, as pure functions over a Draft that the
 * caller keeps. toggleOption returns the draft after a tap, canSubmit tells whether a draft will
 * do, and buildAnswer turns it into the answer that buildResponse wraps with the question's ids
 * and a status. buildAnswer checks no limits, so canSubmit has to be asked first.
 */
import type { VisibleQuestion } from './choose-question';
import type {
  FeedbackInputConfigRes,
  FeedbackResponse,
  FeedbackQuestionItem as Question,
} from './question-endpoints';

export const DEFAULT_RANGE = { low: 1, high: 5 };
const DEFAULT_LONGEST_TEXT = 500;
const MOST_STOPS = 11;
/** Absorbs the error of a floating division. */
const EPSILON = 1e-9;

/** The rider's answer while it is being made. */
export interface Draft {
  /** In the order of the taps. */
  selectedKeys: readonly string[];
  /**
   * Null means not answered yet, which keeps 0 a real answer.
   */
  value: number | null;
  text: string;
}

export const blankDraft: Draft = { selectedKeys: [], value: null, text: '' };

export const longestTextOf = ({ inputConfig }: Question) => inputConfig?.maxLength ?? DEFAULT_LONGEST_TEXT;

/**
 * Keeps the order of the taps; a key without an option in the question drops out, as flatMap
 * flattens the empty array away.
 */
export const chosenOptions = ({ options = [] }: Question, { selectedKeys }: Draft) =>
  selectedKeys.flatMap(key => options.find(option => option.key === key) ?? []);

export const needsComment = (question: Question, draft: Draft) =>
  chosenOptions(question, draft).some(({ requiresText }) => requiresText);

export function toggleOption(draft: Draft, { options, inputConfig }: Question, key: string): Draft {
  if (draft.selectedKeys.includes(key))
    return { ...draft, selectedKeys: draft.selectedKeys.filter(other => other !== key) };
  const isExclusive = (wanted: string) =>
    options?.some(option => option.key === wanted && option.isExclusive);
  if (isExclusive(key)) return { ...draft, selectedKeys: [key] };
  // Exclusive keys go before the count, so with a limit of 1 an exclusive choice can still be
  // swapped for an ordinary one. At the limit the same draft comes back and the tap does nothing.
  const kept = draft.selectedKeys.filter(other => !isExclusive(other));
  return kept.length >= (inputConfig?.maxSelections ?? Number.POSITIVE_INFINITY)
    ? draft
    : { ...draft, selectedKeys: [...kept, key] };
}

/** The values of a scale, lowest first. Of too many it takes every second, third and so on. */
export function scaleStops({
  minValue = DEFAULT_RANGE.low,
  maxValue = DEFAULT_RANGE.high,
  step = 1,
}: FeedbackInputConfigRes = {}) {
  const { low, high } = maxValue < minValue ? DEFAULT_RANGE : { low: minValue, high: maxValue };
  // Counts both ends. 0.3 / 0.1 comes out just below 3, and without EPSILON the last stop would be
  // lost.
  const countWith = (distance: number) => Math.floor((high - low) / distance + EPSILON) + 1;
  const smallest = step > 0 ? step : 1;
  // 0 to 100 by 1 has 101 stops; 101 / 11 rounds up to 10, which leaves 0, 10 and so on to 100. If
  // the wider step doesn't land on the highest value, the scale ends below it: 1 to 20 ends at 19.
  const distance = smallest * Math.ceil(countWith(smallest) / MOST_STOPS);
  return Array.from({ length: countWith(distance) }, (_, i) => Number((low + i * distance).toFixed(9)));
}

const isBetween = (value: number | null, low = Number.NEGATIVE_INFINITY, high = Number.POSITIVE_INFINITY) =>
  value !== null && value >= low && value <= high;

export function canSubmit(question: Question, { selectedKeys, value, text }: Draft): boolean {
  const { minSelections = 1, maxSelections, minValue, maxValue, minLength = 0 } = question.inputConfig ?? {};
  const { length } = text.trim();
  // Holds for all types, since a choice can come with a comment.
  if (length > longestTextOf(question)) return false;
  switch (question.questionType) {
    case 'MULTI_SELECT':
      return isBetween(selectedKeys.length, minSelections, maxSelections);
    case 'STAR_RATING':
      // Stars fall back on 1 to 5, whereas a scale or number without limits takes any value but
      // null.
      return isBetween(value, minValue ?? DEFAULT_RANGE.low, maxValue ?? DEFAULT_RANGE.high);
    case 'SCALE':
    case 'NUMBER_INPUT':
      return isBetween(value, minValue, maxValue);
    case 'TEXT_INPUT':
      // At least one character is needed, even where minLength is 0.
      return length >= Math.max(1, minLength);
    default:
      return selectedKeys.length === 1;
  }
}

export function buildAnswer(question: Question, draft: Draft): FeedbackResponse['answer'] {
  const { questionType: type } = question;
  const value = draft.value ?? undefined;
  // Text goes along only for a text question or a chosen option that asks for it, so words typed
  // for an option since dropped stay out. Blank text becomes undefined.
  return {
    selectedOptionKeys: draft.selectedKeys.length > 0 ? draft.selectedKeys : undefined,
    rating: type === 'STAR_RATING' ? value : undefined,
    number: type === 'SCALE' || type === 'NUMBER_INPUT' ? value : undefined,
    text: ((type === 'TEXT_INPUT' || needsComment(question, draft)) && draft.text.trim()) || undefined,
  };
}

export const buildResponse = (
  { question: { questionId, questionKey }, placement }: VisibleQuestion,
  status: FeedbackResponse['status'],
  answer?: FeedbackResponse['answer'],
): FeedbackResponse => ({
  questionId,
  questionKey,
  placement,
  status,
  answer,
});
