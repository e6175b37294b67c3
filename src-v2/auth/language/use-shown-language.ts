import { type LanguageName, toLanguageName } from '@/app/session/languages';
import { useAppSelector } from '@/app/store/hooks';

/** The language that the rider reads now. */
export const useShownLanguage = (): LanguageName =>
  useAppSelector(state => toLanguageName(state.glimra.currentLanguage));
