import { defaultTranslation } from '@/i18n/english';
import { translations } from '../mock-backend/routes/content-routes';

const english: Record<string, string> = defaultTranslation;
const placeholdersOf = (text: string) => (text.match(/\{\d+\}/g) ?? []).sort();

test.each(Object.entries(translations))('%s says what the English texts say', async (_, load) => {
  const texts = Object.entries((await load()).default) as [string, string][];
  expect(texts.length).toBeGreaterThan(0);
  const faults = texts.filter(([key, text]) => {
    const original = english[key];
    return !original || !text.trim() || `${placeholdersOf(text)}` !== `${placeholdersOf(original)}`;
  });
  expect(faults).toEqual([]);
});
