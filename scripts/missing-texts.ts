import { translations } from '@/devtools/mock-backend/content/translation-routes';
import { englishTexts } from './english-texts';

/** The developer's own tools speak English. */
const isForRiders = ({ file }: { file: string }) => !file.startsWith('devtools/');

/** The English texts, by key, that the mock's content service can't say in a language: all, or a folder's. */
export async function missingTexts(language: string, folder = '') {
  const load = translations[language as keyof typeof translations];
  if (!load) throw new Error(`There is no ${language}, but ${Object.keys(translations).join(', ')}`);
  const translated = (await load()).default;
  const missing = englishTexts.filter(
    text => isForRiders(text) && text.file.startsWith(folder) && !Object.hasOwn(translated, text.key),
  );
  return Object.fromEntries(missing.map(({ key, text }) => [key, text]));
}
