/*
 * Reads the feedback questions, nested from a number of stars through questions and pickable
 * answers down to translations. The inner lists are given failure messages of their own, which
 * tell at which level the reading failed.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { record, reworded, withDefault } from '../../codec/record';
import { int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const decodeTranslationItem = record({
  language: apiEnums.Language.decodeLanguage,
  translation: text,
});
export type TranslationItem = Value<typeof decodeTranslationItem>;

/** An answer that can be picked. */
const decodeBadgeItem = record({
  key: text,
  translations: reworded(each(decodeTranslationItem), { bad: 'translation item error' }),
});
/**
 * Unlike those of a question, the translations of a badge have no default here.
 */
export type BadgeItem = Value<typeof decodeBadgeItem>;

/**
 * Badges and translations default to empty lists, so callers can loop over them without a check.
 * `question` is required and so remains as the text to show when no translation fits.
 */
export const decodeFeedbackFormItem = record({
  badges: withDefault(reworded(each(decodeBadgeItem), { bad: 'badge item error' }), []),
  question: text,
  questionId: text,
  questionTranslations: withDefault(
    reworded(each(decodeTranslationItem), { bad: 'question translation error' }),
    [],
  ),
});
export type FeedbackFormItem = Value<typeof decodeFeedbackFormItem>;

/** The questions for one number of stars. */
const decodeFeedbackFormAPIEntity = record({
  questions: reworded(each(decodeFeedbackFormItem), { bad: 'questions item error' }),
  rating: int,
});
export type FeedbackFormAPIEntity = Value<typeof decodeFeedbackFormAPIEntity>;

/**
 * Nothing here checks that a rating occurs once or that each number of stars has an entry, so a
 * lookup by `rating` may find nothing.
 */
export const decodeFeedbackFormList = record({ _data: each(decodeFeedbackFormAPIEntity) });
export type FeedbackFormList = Value<typeof decodeFeedbackFormList>;
