/*
 * Serves the app's interface texts per language over one GET route. The language in the path is
 * upper-cased and looked up in a table of lazy imports, so a language's JSON is loaded only when
 * it is requested. The answer carries an ETag computed from the body, and a request that already
 * holds the same tag gets an empty 304 instead of the texts.
 */
import type { LanguageName } from '@/app/session/languages';
import { createRoute } from '../mock-routes';

type OtherLanguage = Exclude<LanguageName, 'ENGLISH'>;

/** The texts of each language, loaded when the app asks for them. English is built into the app. */
export const translations: Record<OtherLanguage, () => Promise<{ default: object }>> = {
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

const isTranslated = (language: string): language is OtherLanguage => Object.hasOwn(translations, language);

/** Changes whenever the texts do. */
const eTagOf = (body: string) =>
  `"${[...body].reduce((hash, letter) => (Math.imul(hash, 31) + letter.charCodeAt(0)) >>> 0, 0).toString(16)}"`;

export const translationRoutes = [
  createRoute('GET', '/api/v2/ui/translation/:language', async ({ params, headers }) => {
    // Keys of `translations` are upper case, so `hindi` and `Hindi` both find `HINDI`.
    const language = params.language?.toUpperCase() ?? '';
    // ENGLISH and unknown names are no keys of the table, so they answer 200 with `{}` rather than
    // an error.
    const body = JSON.stringify(isTranslated(language) ? (await translations[language]()).default : {});
    // The tag is hashed from the serialised body. For `{}` the hash goes 0, 123, then 123 * 31 +
    // 125 = 3938, which gives `"f62"`, quotes included.
    const etag = eTagOf(body);
    if (headers.get('If-None-Match') === etag) return new Response(null, { status: 304 });
    return new Response(body, { headers: { 'Content-Type': 'application/json', etag } });
  }),
];
