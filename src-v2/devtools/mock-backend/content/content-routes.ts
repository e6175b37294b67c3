/*
 * Serves the app's texts in the language that a request names. The name is matched against a table
 * of loaders, and only the matching file is imported.
 */
import type { LanguageName } from '@/app/session/languages';
import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';

type OtherLanguage = Exclude<LanguageName, 'ENGLISH'>;

/** The texts of each language, loaded when the app asks for them. English is built into the app. */
export const translations: Record<OtherLanguage, () => Promise<{ default: object }>> = {
  // Each entry is a function, so building the table imports nothing. The Record type demands an
  // entry for every language but English, so a new language name fails to compile until it is
  // added here.
  HINDI: () => import('@/devtools/translations/HINDI.json'),
  KANNADA: () => import('@/devtools/translations/KANNADA.json'),
  TAMIL: () => import('@/devtools/translations/TAMIL.json'),
  MALAYALAM: () => import('@/devtools/translations/MALAYALAM.json'),
  BENGALI: () => import('@/devtools/translations/BENGALI.json'),
  FRENCH: () => import('@/devtools/translations/FRENCH.json'),
  TELUGU: () => import('@/devtools/translations/TELUGU.json'),
  ODIA: () => import('@/devtools/translations/ODIA.json'),
  DUTCH: () => import('@/devtools/translations/DUTCH.json'),
  GERMAN: () => import('@/devtools/translations/GERMAN.json'),
  FINNISH: () => import('@/devtools/translations/FINNISH.json'),
  SWEDISH: () => import('@/devtools/translations/SWEDISH.json'),
  GUJARATI: () => import('@/devtools/translations/GUJARATI.json'),
  MARATHI: () => import('@/devtools/translations/MARATHI.json'),
  ARABIC: () => import('@/devtools/translations/ARABIC.json'),
  RUSSIAN: () => import('@/devtools/translations/RUSSIAN.json'),
  SOMALI: () => import('@/devtools/translations/SOMALI.json'),
  KHASI: () => import('@/devtools/translations/KHASI.json'),
};

/**
 * Narrows the type as well, which lets the route index `translations` without a cast.
 */
const isTranslated = (language: string): language is OtherLanguage => Object.hasOwn(translations, language);

export const getContentRoutes = () => [
  createRoute('GET', '/api/v2/ui/translation/:language', async ({ params }) => {
    // The table's keys are upper case, so `hindi` in the path finds `HINDI`.
    const language = params.language?.toUpperCase() ?? '';
    // English and unknown languages get an empty object rather than an error. The texts of an
    // imported JSON file are its default export.
    return isTranslated(language) ? (await translations[language]()).default : {};
  }),
];

export const contentMock: MockFeature = { routes: getContentRoutes() };
