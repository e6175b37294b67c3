import { englishTexts } from '../../../scripts/english-texts';
import { missingTexts } from '../../../scripts/missing-texts';
import { translations } from '../mock-backend/content/translation-routes';

const english = Object.fromEntries(englishTexts.map(({ key, text }) => [key, text]));
/** What must stand in a translation too: numbered and named gaps, and markup. */
const placeholdersOf = (text: string) => (text.match(/\{\w+\}|<[^>]+>/g) ?? []).sort();

/** The languages that say everything. In the others a text without a translation is shown in English. */
const completeLanguages = ['HINDI', 'TAMIL', 'DUTCH'];

test.each(Object.entries(translations))('%s says what the English texts say', async (_, load) => {
  const texts = Object.entries((await load()).default) as [string, string][];
  expect(texts.length).toBeGreaterThan(0);
  const faults = texts.filter(([key, text]) => {
    const original = english[key];
    return !original || !text.trim() || `${placeholdersOf(text)}` !== `${placeholdersOf(original)}`;
  });
  expect(faults).toEqual([]);
});

test.each(completeLanguages)('%s lacks no text', async language => {
  expect(await missingTexts(language)).toEqual({});
});

test.each(['ARABIC', 'KANNADA', 'FINNISH'])('%s lacks no safety text', async language => {
  for (const place of ['safety/', 'ride/safety/', 'ride/booking/call-ambulance'])
    expect(await missingTexts(language, place)).toEqual({});
});
