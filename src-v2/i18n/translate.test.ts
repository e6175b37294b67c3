/*
 * Checks how texts are looked up and how their placeholders are filled. The tests put small tables
 * in place with holdTexts and read them through getTranslationString, so the held language and its
 * texts are state that they share.
 */
import { defineTexts } from './define-texts';
import { holdTexts } from './held-texts';
import { getGlimraStrings, getTranslationString, outsideTextKey } from './translate';

// Clears that table, so that no test reads the translations of the one before.
afterEach(() => holdTexts('', {}));

test('a text is found in the rider’s language, then in English, then it is the key', () => {
  // An empty translation counts as one and is shown empty, while 'constructor' must not reach what
  // objects inherit.
  holdTexts('HINDI', { Cancel: 'रद्द करें', Done: '' });
  expect(
    ['Cancel', 'Done', 'Retry', 'constructor'].map(key => getTranslationString(outsideTextKey(key))),
  ).toEqual(['रद्द करें', '', 'Try again', 'constructor']);
  expect(getTranslationString('NO_NEED_TRANSLATION_PLACEHOLDER', [], 'as it is')).toBe('as it is');
  expect(getGlimraStrings().__esModule).toBeUndefined();
});

test('a feature’s own text is English until a translation has its key', () => {
  const texts = defineTexts({ StopsLeft: '{0} stops left' });
  expect(getTranslationString(texts.StopsLeft, [3])).toBe('3 stops left');
  holdTexts('DUTCH', { StopsLeft: 'Nog {0} haltes' });
  expect(getTranslationString(texts.StopsLeft, [3])).toBe('Nog 3 haltes');
  // @ts-expect-error Only the table gives the key, so that no screen can use a text that hasn't been loaded.
  getTranslationString('StopsLeft');
});

test('placeholders take their arguments by number, each written its own way, and are filled once', () => {
  // The doubled backslash puts a backslash and an n into the text, which have to come out as a
  // line break.
  holdTexts('ENGLISH', { fare: '{0} for {1}, {1} from {2} · {7}', lines: 'a\\nb' });
  const args = [{ type: 'CURRENCY', value: 12.5 }, '{0}', { type: 'DISTANCE', value: 2400 }] as const;
  // The argument '{0}' stays as it is, because filled-in text is not searched again, and {7} stays
  // because there are only three arguments.
  expect(getTranslationString(outsideTextKey('fare'), args)).toBe('₹13 for {0}, {0} from 2.4 km · {7}');
  expect(getTranslationString(outsideTextKey('fare'))).toBe('{0} for {1}, {1} from {2} · {7}');
  expect(getTranslationString(outsideTextKey('lines'))).toBe('a\nb');
});

test('dates and times are written as the device is set, whatever language the app speaks', () => {
  // This is 07:35 in UTC, so 1:05 PM comes out only by the clocks of a city at +05:30.
  const value = new Date('2026-03-05T13:05+05:30');
  for (const language of ['ENGLISH', 'HINDI', 'DUTCH']) {
    holdTexts(language, { when: '{0} {1}' });
    const args = [
      { type: 'DATE', value },
      { type: 'TIME', value },
    ] as const;
    expect(getTranslationString(outsideTextKey('when'), args)).toMatch(/^Mar 5, 2026 1:05\sPM$/);
  }
});

test.each([
  [{ type: 'CURRENCY', value: 12.5, currencyCode: 'USD' }, '$12.50'],
  [{ type: 'CURRENCY' }, ''],
  [{ type: 'CURRENCY_SYMBOL', currencyCode: 'EUR' }, '€'],
  [{ type: 'DATE' }, '--/--/----'],
  [{ type: 'TIME' }, '--:--'],
  [{ type: 'NUMBER' }, '0'],
  [{ type: 'TRANSLATION', key: 'Done' }, 'Done'],
  [null, ''],
  [0, '0'],
  [true, 'true'],
] as const)('%j is written as %j', (arg, text) => {
  holdTexts('ENGLISH', { one: '{0}' });
  expect(getTranslationString(outsideTextKey('one'), [arg])).toBe(text);
});
