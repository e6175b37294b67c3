/*
 * Checks how the app picks its language: from the device, then from session, profile and default
 * together, and which language the backend is told at login. It also checks the order and the
 * letters of the languages on offer. The functions get their other input as arguments, so only the
 * device's locales are mocked.
 */
import { getLocales, type Locale } from 'expo-localization';
import type { LanguageName } from '@/app/session/languages';
import { getEffectiveLanguage, getLanguageToSyncAtLogin } from './effective-language';
import { getDeviceLanguage, getScriptLetter, getVisibleLanguages } from './languages';

jest.mock('expo-localization', () => ({ getLocales: jest.fn() }));

test.each([
  ['kha', 'KHASI'],
  ['OR', 'ODIA'],
  ['es', undefined],
  [null, undefined],
])('a device that speaks "%s" starts in %s', (languageCode, language) => {
  jest.mocked(getLocales).mockReturnValue([{ languageCode } as Locale]);
  expect(getDeviceLanguage()).toBe(language);
});

// The first two rows differ only in the app: velkaRombu shows the profile's TAMIL and ulvo the
// session's HINDI, yet both tell the backend HINDI.
test.each([
  ['velkaRombu', true, 'HINDI', 'TAMIL', 'TAMIL', 'HINDI'],
  ['ulvo', true, 'HINDI', 'TAMIL', 'HINDI', 'HINDI'],
  ['ulvo', true, 'TAMIL', 'TAMIL', 'TAMIL', undefined],
  ['ulvo', false, 'HINDI', 'TAMIL', 'TAMIL', undefined],
  ['velkaRombu', false, 'HINDI', undefined, 'DUTCH', 'HINDI'],
  ['velkaRombu', true, 'HINDI', undefined, 'HINDI', 'HINDI'],
] as const)(
  'in %s (chosen: %s) %s on the device and %s in the profile show %s and tell the backend %s',
  (appName, userHasSetLanguage, sessionLanguage, profileLanguage, shown, told) => {
    const sources = { appName, userHasSetLanguage, sessionLanguage, profileLanguage };
    expect(getEffectiveLanguage({ ...sources, defaultLanguage: 'DUTCH' })).toBe(shown);
    expect(getLanguageToSyncAtLogin(appName, userHasSetLanguage, sessionLanguage, profileLanguage)).toBe(
      told,
    );
  },
);

test('the chosen language stands beside the city’s first one, each under its own letter', () => {
  const names: LanguageName[] = ['ENGLISH', 'HINDI', 'FRENCH', 'TAMIL'];
  const languages = names.map(name => ({ name, translatedName: name === 'FRENCH' ? 'Français' : '' }));
  const shownFor = (chosen?: string) => getVisibleLanguages(languages, chosen).map(({ name }) => name);
  // TAMIL moves from fourth to second place, and the default count of two then cuts off HINDI and
  // FRENCH.
  expect(shownFor('TAMIL')).toEqual(['ENGLISH', 'TAMIL']);
  expect(shownFor('ENGLISH')).toEqual(['ENGLISH', 'HINDI']);
  expect(shownFor('KHASI')).toEqual(['ENGLISH', 'HINDI']);
  // FRENCH has no letter of its own in the table, so its F comes from the translated name.
  expect(languages.map(getScriptLetter)).toEqual(['A', 'अ', 'F', 'அ']);
});
