import { englishTexts } from '../../../scripts/english-texts';
import { translations } from '../mock-backend/content/translation-routes';

const english = Object.fromEntries(englishTexts.map(({ key, text }) => [key, text]));
const placeholdersOf = (text: string) => (text.match(/\{\d+\}/g) ?? []).sort();

// A text without a translation is no fault: it is shown in English.
test.each(Object.entries(translations))('%s says what the English texts say', async (_, load) => {
  const texts = Object.entries((await load()).default) as [string, string][];
  expect(texts.length).toBeGreaterThan(0);
  const faults = texts.filter(([key, text]) => {
    const original = english[key];
    return !original || !text.trim() || `${placeholdersOf(text)}` !== `${placeholdersOf(original)}`;
  });
  expect(faults).toEqual([]);
});
