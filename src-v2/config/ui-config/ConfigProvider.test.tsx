/*
 * Follows the looks from the raw configuration to what a screen reads. Two tests draw a small
 * component, with the real store and provider or without the provider, and the others call
 * `resolveConfig` directly with overrides of their own. The expected colours come from
 * theme-colors.ts, so a change of a brand's primary colour has to be made here too.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import {
  type ConfigClient,
  ConfigProvider,
  getCityComponentConfig,
  useConfigContext,
} from './ConfigProvider';
import { defaultAppConfig } from './raw-config';
import { resolveConfig } from './resolve-config';

// The provider's effect loads the stored looks. With a file store that holds nothing and keeps
// nothing, the built-in ones stay in use.
jest.mock('@/platform/files/file-store', () => ({
  fileStore: { read: async () => undefined, write: async () => {}, remove: async () => {} },
}));

/**
 * Counts how often `Colour` is drawn. React decides how many times that happens at first, so the
 * test compares two readings and expects no fixed number.
 */
let drawn = 0;
function Colour() {
  drawn++;
  return <Text>{useConfigContext().get('themeColors').Confirm_button_bg}</Text>;
}

test('screens get the colours of the running edition, and draw again only when something about it changes', () => {
  render(
    <Provider store={store}>
      <ConfigProvider>
        <Colour />
      </ConfigProvider>
    </Provider>,
  );
  expect(screen.getByText('#14171F')).toBeTruthy();
  act(() => {
    store.dispatch(sessionActions.setAppName('corvane'));
  });
  expect(screen.getByText('#823EFB')).toBeTruthy();

  const before = drawn;
  act(() => {
    // The provider selects only the city, the theme and the edition from the session. A change of
    // another field gives it no reason to make a new client, which would draw each reader again.
    store.dispatch(sessionActions.setIsPickup(false));
  });
  expect(drawn).toBe(before);
});

test('without a provider the mistake is named', () => {
  // React also reports an error thrown while drawing to the console, which would clutter the
  // test's output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Colour />)).toThrow('useConfigContext: `ConfigContext` is undefined.');
});

test.each([
  ['pune', false],
  ['delhi', true],
  ['atlantis', true],
])('the home of %s shows banners: %s', (city, showBanner) => {
  // Pune gets `liteMode`, which has no banner. Delhi has no override and keeps the mode `default`.
  // Atlantis names a mode without an entry in `componentConfig`, so `getCityComponentConfig` falls
  // back to the default parts.
  const overrides = { pune: { value: 'liteMode' }, atlantis: { value: 'unheard of' } };
  const raw = {
    ...defaultAppConfig,
    cityComponentMode: { ...defaultAppConfig.cityComponentMode, overrides },
  };
  const resolved = resolveConfig(raw, city, 'light', 'velkaRombu');
  const client: ConfigClient = { get: section => resolved[section] };
  expect(getCityComponentConfig(client).showBanner).toBe(showBanner);
});

test('a city whose colour is missing keeps that of the edition, or the built-in one', () => {
  const { overrides: ofEditions } = defaultAppConfig.themeColors;
  // A null stands for a missing colour in pune and for a whole missing theme in goa. Neither may
  // reach a screen.
  const ofCities = { pune: { light: { Fill_accent: null, Text_info: '#123456' } }, goa: { light: null } };
  const overrides = { ...ofEditions, ...ofCities };
  const raw = { ...defaultAppConfig, themeColors: { ...defaultAppConfig.themeColors, overrides } } as never;
  const builtIn = defaultAppConfig.themeColors.default.light;
  const coloursIn = (city: string, appName = 'velkaRombu') =>
    resolveConfig(raw, city, 'light', appName).themeColors;
  expect(coloursIn('pune')).toEqual({ ...builtIn, Text_info: '#123456' });
  expect(coloursIn('goa')).toEqual(builtIn);
  // Here the edition has colours too. The null for `Fill_accent` must leave corvane's '#D5C2FF' in
  // place and not bring back the built-in '#FFD506', while `Text_info`, which the violet colours
  // don't name, still comes from the city.
  expect(coloursIn('pune', 'corvane')).toEqual({ ...coloursIn('delhi', 'corvane'), Text_info: '#123456' });
});
