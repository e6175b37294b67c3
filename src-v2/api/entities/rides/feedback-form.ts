import type { Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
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
  translations: reworded(list(decodeTranslationItem), { bad: 'translation item error' }),
});
export type BadgeItem = Value<typeof decodeBadgeItem>;

export const decodeFeedbackFormItem = record({
  badges: withDefault(reworded(list(decodeBadgeItem), { bad: 'badge item error' }), []),
  question: text,
  questionId: text,
  questionTranslations: withDefault(
    reworded(list(decodeTranslationItem), { bad: 'question translation error' }),
    [],
  ),
});
export type FeedbackFormItem = Value<typeof decodeFeedbackFormItem>;

/** The questions for one number of stars. */
const decodeFeedbackFormAPIEntity = record({
  questions: reworded(list(decodeFeedbackFormItem), { bad: 'questions item error' }),
  rating: int,
});
export type FeedbackFormAPIEntity = Value<typeof decodeFeedbackFormAPIEntity>;

export const decodeFeedbackFormList = record({ _data: list(decodeFeedbackFormAPIEntity) });
export type FeedbackFormList = Value<typeof decodeFeedbackFormList>;
