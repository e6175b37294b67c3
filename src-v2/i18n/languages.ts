import type { LanguageName } from '@/app/session/languages';
import { getStringItem } from '@/app/storage/storage';
import type { AppLanguage } from '@/config/selectors';
import { getDeviceLanguageCode } from '@/platform/device/language-code';

interface Language {
  /** The language part of a device's locale. */
  code: string;
  /** How numbers and dates are written: always in the digits that stand on number plates and tickets. */
  locale: string;
  /** The language's own name for itself. */
  displayName: string;
  /** Its first letter; without one, the first of its name stands for it. */
  letter?: string;
  /** Whether the ride chat offers quick replies in it. */
  quickReplies: boolean;
}

const languages: Record<LanguageName, Language> = {
  ENGLISH: { code: 'en', locale: 'en-IN', displayName: 'English', letter: 'A', quickReplies: false },
  HINDI: { code: 'hi', locale: 'hi-IN', displayName: 'हिन्दी', letter: 'अ', quickReplies: true },
  KANNADA: { code: 'kn', locale: 'kn-IN', displayName: 'ಕನ್ನಡ', letter: 'ಅ', quickReplies: true },
  TAMIL: { code: 'ta', locale: 'ta-IN', displayName: 'தமிழ்', letter: 'அ', quickReplies: true },
  MALAYALAM: { code: 'ml', locale: 'ml-IN', displayName: 'മലയാളം', letter: 'അ', quickReplies: true },
  BENGALI: { code: 'bn', locale: 'bn-IN-u-nu-latn', displayName: 'বাংলা', letter: 'অ', quickReplies: true },
  FRENCH: { code: 'fr', locale: 'fr-FR', displayName: 'Français', quickReplies: true },
  TELUGU: { code: 'te', locale: 'te-IN', displayName: 'తెలుగు', letter: 'అ', quickReplies: true },
  ODIA: { code: 'or', locale: 'or-IN', displayName: 'ଓଡ଼ିଆ', letter: 'ଅ', quickReplies: true },
  DUTCH: { code: 'nl', locale: 'nl-NL', displayName: 'Nederlands', quickReplies: true },
  GERMAN: { code: 'de', locale: 'de-DE', displayName: 'Deutsch', quickReplies: true },
  FINNISH: { code: 'fi', locale: 'fi-FI', displayName: 'Suomi', quickReplies: true },
  SWEDISH: { code: 'sv', locale: 'sv-SE', displayName: 'Svenska', quickReplies: true },
  GUJARATI: { code: 'gu', locale: 'gu-IN', displayName: 'ગુજરાતી', letter: 'અ', quickReplies: false },
  MARATHI: { code: 'mr', locale: 'mr-IN-u-nu-latn', displayName: 'मराठी', letter: 'अ', quickReplies: false },
  ARABIC: { code: 'ar', locale: 'ar-SA-u-ca-gregory-nu-latn', displayName: 'العربية', quickReplies: true },
  RUSSIAN: { code: 'ru', locale: 'ru-RU', displayName: 'Русский', quickReplies: false },
  SOMALI: { code: 'so', locale: 'so-SO', displayName: 'Soomaali', quickReplies: true },
  KHASI: { code: 'kha', locale: 'en-IN', displayName: 'Khasi', quickReplies: false },
};

const isLanguage = (name: string | null | undefined): name is LanguageName =>
  !!name && Object.hasOwn(languages, name);
const languageOf = (name: string | null | undefined) => (isLanguage(name) ? languages[name] : undefined);

export const getLanguageDisplayName = (name: string | null | undefined) =>
  languageOf(name)?.displayName ?? 'English';
export const localeOf = (name: string | null | undefined) => languageOf(name)?.locale ?? 'en-IN';

/** The letter on a language's badge. */
export const getScriptLetter = ({ name, translatedName }: AppLanguage) =>
  languages[name].letter ?? Array.from(translatedName)[0] ?? '';

/** HINDI as "Hindi". */
export const toEnglishName = (name: string) => name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();

/** The languages to show before all others: the city's first one and the chosen one. */
export function getVisibleLanguages(
  all: readonly AppLanguage[],
  chosen: string | undefined,
  count = 2,
): readonly AppLanguage[] {
  const [first, ...others] = all;
  const chosenOne = others.find(({ name }) => name === chosen);
  if (!first || !chosenOne) return all.slice(0, count);
  return [first, chosenOne, ...others.filter(language => language !== chosenOne)].slice(0, count);
}

/** The language code for the backend's transit services, which call Odia "or". */
export const languageToCode = (name: string | null | undefined) => languageOf(name)?.code ?? 'en';
/**
 * The language code for all other services of the backend and for texts in the configuration, which call
 * Odia "od".
 */
export const transformLanguage = (name: string | null | undefined) =>
  name === 'ODIA' ? 'od' : languageToCode(name);

/** The locale of the quick replies that the ride chat offers: "hi_in". */
export function convertLanguageToFCMSuggestionType(): string {
  const name = getStringItem('USER_LANGUAGE');
  const language = languageOf(name);
  if (!language?.quickReplies) return 'en_us';
  const region = language.locale.split('-')[1];
  return `${transformLanguage(name)}_${region}`.toLowerCase();
}

/** The device's language, when it is one of the app's. */
export function getDeviceLanguage(): LanguageName | undefined {
  const code = getDeviceLanguageCode();
  return Object.keys(languages)
    .filter(isLanguage)
    .find(name => languages[name].code === code);
}
