import type { FeedbackFormItem, TranslationItem } from '@/api/entities/rides/feedback-form';
import { useFeedbackFormGetQuery } from '@/app/endpoints/feedback';
import { useAppSelector } from '@/app/store/hooks';
import { selectLanguage } from '@/i18n/effective-language';

const saysOther = (text: string) => text.toLowerCase().includes('other');

const isOtherQuestion = ({ question, questionTranslations }: FeedbackFormItem) =>
  saysOther(question) || questionTranslations.some(({ translation }) => saysOther(translation));

/** Puts the questions about "other" things last. */
export const sortFeedbackQuestions = (questions: readonly FeedbackFormItem[]): FeedbackFormItem[] =>
  [...questions].sort((a, b) => Number(isOtherQuestion(a)) - Number(isOtherQuestion(b)));

/** A text of the form in the rider's language, if it has one. */
export const translationFor = (translations: readonly TranslationItem[], language: string) =>
  translations.find(item => item.language === language)?.translation;

/** The questions that go with a number of stars. */
export function useFeedbackForm(rating: number, bookingId?: string) {
  const currentLanguage = useAppSelector(selectLanguage);
  const { data } = useFeedbackFormGetQuery({ bookingId });
  const form = data?._data.find(entry => entry.rating === rating);
  return { questions: sortFeedbackQuestions(form?.questions ?? []), currentLanguage };
}
