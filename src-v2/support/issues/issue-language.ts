import type { AppState } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { transformLanguage } from '@/i18n/languages';

/** The language in which support answers. */
export const selectSupportLanguage = (state: AppState) => transformLanguage(selectLanguage(state));

const issueLanguages: Partial<Record<string, string>> = {
  HINDI: 'hi',
  KANNADA: 'kn',
  TAMIL: 'ta',
  MALAYALAM: 'ml',
  BENGALI: 'bn',
  FRENCH: 'fr',
  TELUGU: 'te',
  ODIA: 'or',
};

/** The same for reports from outside of help, which know fewer languages and write Odia in another way. */
export const mapToIssueLanguage = (language: string | undefined) => issueLanguages[language ?? ''] ?? 'en';
