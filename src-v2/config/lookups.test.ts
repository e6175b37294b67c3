/*
 * Checks the lookups for cities and countries, the validation of typed text, and the tips a newly
 * built edition starts with.
 */
import { apiEnums } from '@/api/enums/api-enums';
import { cityToCityEnum, getCityFromCode, getCityStdCode } from './cities';
import { getDefaultCountryByApp } from './default-country';
import { validateInput } from './validate-input';

// The way back gives one standard code per city: std:484 and std:0484 both lead to kochi, which
// returns std:0484. The row "constructor" makes sure that a name every plain object inherits isn't
// taken for a city.
test.each([
  ['std:484', 'kochi', 'std:0484', 'Kochi'],
  ['std:0484', 'kochi', 'std:0484', 'Kochi'],
  ['std:0522', 'lucknow', 'lucknow', 'AnyCity'],
  ['std:0674', 'bhubaneswar', 'std:0674', 'Bhubaneshwar'],
  ['nld:020', 'amsterdam', 'nld:020', 'AnyCity'],
  ['std:8482', 'bidar', 'std:8482', 'AnyCity'],
  ['*', 'default', 'default', 'AnyCity'],
  ['constructor', 'default', 'default', 'AnyCity'],
])('the city of %s is %s', (key, city, keyBack, backendName) => {
  expect(getCityFromCode(key)).toBe(city);
  expect(getCityStdCode(city)).toBe(keyBack);
  expect(cityToCityEnum(city)).toBe(backendName);
  // Cities without a backend name of their own become AnyCity, which the backend's enum must be
  // able to decode as well.
  expect(apiEnums.City.decodeCity(cityToCityEnum(city)).ok).toBe(true);
});

test('the default country is the wanted one where it is offered, else India', () => {
  const nl = { code: 'NL', label: 'Netherlands', value: '+31', countryFlag: '🇳🇱' };
  const india = { code: 'IN', label: 'Bharat', value: '+91', countryFlag: '🇮🇳' };
  expect(getDefaultCountryByApp('NL', { enabledCountries: [india, nl] })).toBe(nl);
  // Germany isn't offered, so the offered entry for India is returned, although it comes second.
  expect(getDefaultCountryByApp('DE', { enabledCountries: [nl, india] })).toBe(india);
  // With no list, an empty one or one without India, a built-in entry steps in; its label "India"
  // tells it from the offered "Bharat".
  for (const offered of [undefined, { enabledCountries: [] }, { enabledCountries: [nl] }])
    expect(getDefaultCountryByApp('DE', offered)).toMatchObject({ code: 'IN', label: 'India' });
});

// Spaces around the text are ignored, a phone number needs a country, and the country code must be
// in capitals.
test.each([
  ['email', ' asha.rao+ride@example.co.in ', undefined, true],
  ['email', 'asha@example', undefined, false],
  ['email', 'asha@example.com, x@y.z', undefined, false],
  ['email', '  ', undefined, true],
  ['phoneNumber', ' 9845012345', 'IN', true],
  ['phoneNumber', '98450123456', 'IN', false],
  ['phoneNumber', '9845012345', undefined, false],
  ['phoneNumber', '9845012345', 'in', false],
  ['username', 'Zoë d’Souza-Rao', undefined, true],
  ['username', 'ಆಶಾ ರಾವ್', undefined, true],
  ['username', 'Asha4', undefined, false],
] as const)('%s "%s" of country %s is valid: %s', (kind, text, country, isValid) => {
  expect(validateInput(kind, text, country)).toBe(isValid);
  // The fourth argument makes a blank email invalid; without it, blank passes.
  if (kind === 'email' && !text.trim()) expect(validateInput(kind, text, country, true)).toBe(false);
});

test('a rider abroad whose city isn’t known yet is offered tips in euros', () => {
  // Tips depend on the edition when the flags module loads, so it needs a fresh module registry.
  // `doMock` isn't lifted to the top and has to run before the `require`.
  jest.isolateModules(() => {
    jest.doMock('@/app/session/app-names', () => ({ builtEdition: 'corvane' }));
    const { defaultNewFeatureFlags } = require('./remote-defaults/new-feature-flags');
    expect(defaultNewFeatureFlags.default.predefinedTipAmounts).toEqual([1, 2, 5]);
  });
});
