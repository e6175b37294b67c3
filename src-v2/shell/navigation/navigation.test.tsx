/*
 * Runs the real MainStack in a navigation container, with a small set of made-up screens in place
 * of the app's features. The tests move through it with navigate, popTo and replace, or by name
 * from outside, and then read the current route, the text on show or the whole way back. Store and
 * navigation ref are the app's own, so a change of edition or language reaches the tabs as it does
 * in the app.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { DeclaredScreen } from '@/app/routes/declare-screens';
import { goBack, navigate, popTo, replace } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { type NamedScreen, openByName } from '@/app/routes/open-by-name';
import type { ScreenTarget } from '@/app/routes/screen-params';
import { registerScreens } from '@/app/routes/screen-registry';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { holdTexts } from '@/i18n/held-texts';
import { MainStack } from './MainStack';

// The factory requires what it needs by itself, as Jest runs it before the imports of this file
// are ready.
jest.mock('./feature-screens', () => {
  const { createElement } = require('react');
  const { Text } = require('react-native');
  const { record } = require('@/api/codec/record');
  const { text } = require('@/api/codec/scalars');
  const { formatDate } = require('@/i18n/formats/dates');
  // Without outsideParams a screen opens from outside but gets no parameters, with a record it
  // gets those that fit, and with false it stays closed to the outside.
  const shows = (name: string, navigator: string, outsideParams?: unknown) => ({
    name,
    navigator,
    outsideParams,
    // Shows the name and the id as text, for example "ride:a", so a test can see which parameters
    // arrived.
    load: async () => (props: { id?: string }) => createElement(Text, null, `${name}:${props.id ?? ''}`),
  });
  return {
    screens: [
      {
        ...shows('homeTab_homeScreen', 'mainTabNavigation'),
        // Month 11 is December, as months count from 0. Noon in local time keeps the day at the
        // 29th in any time zone.
        load: async () => () => createElement(Text, null, formatDate(new Date(2026, 11, 29, 12))),
      },
      shows('liveTab_homeScreen', 'mainTabNavigation'),
      shows('rides', 'ProfileTab'),
      shows('ride', 'ProfileTab', record({ id: text })),
      shows('invoice', 'ProfileTab', false),
      shows('sos', 'SafetyTab'),
      shows('page', 'mainNavigation'),
      { name: 'ridesNavigator', sameAs: 'rides' },
    ],
  };
});

const Root = createNativeStackNavigator();
/**
 * The made-up names aren't in the app's screen types, hence the cast.
 */
const to = (name: string, params?: object) => [name, params] as ScreenTarget;
/**
 * The async act also lets promises settle, which screens need because they load asynchronously.
 * The result of the action is dropped, so nothing it returns is awaited.
 */
const step = (action: () => unknown) => act(async () => void action());
const shown = () => navigationRef.getCurrentRoute()?.name;

/** The screens that Back leads through, beginning with the one in front. */
async function wayBack() {
  // Goes back until nothing is left and notes each screen on the way. This uses up the history, so
  // it has to be the last step of a test.
  const names = [shown()];
  while (navigationRef.canGoBack()) {
    await step(goBack);
    names.push(shown());
  }
  // Shortens "homeTab_homeScreen" to "home" and "liveTab_homeScreen" to "live", as the table
  // writes them.
  return names.join(' ').replaceAll('Tab_homeScreen', '');
}

beforeEach(async () => {
  jest.useFakeTimers();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Root.Navigator>
          <Root.Screen name="mainNavigation" component={MainStack} />
        </Root.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  // An empty step, so that the home screen has loaded before a test begins.
  await step(() => undefined);
});

const ways = { navigate, popTo, replace };

// Steps are separated by commas, and a step without a verb is a navigate. A change of tab keeps
// the way back: after rides, sos and ride, Back passes sos and rides before home. Opening a main
// tab's screen drops what lay over the tabs, so live leads straight home.
it.each([
  ['ride', 'ride home'],
  ['ridesNavigator, ride, page', 'page ride rides home'],
  ['rides, sos, ride', 'ride sos rides home'],
  ['rides, sos, liveTab_homeScreen', 'live home'],
  ['rides, ride, sos, invoice, popTo rides', 'rides home'],
  ['rides, sos, popTo ride', 'ride sos rides home'],
  ['page, rides, popTo page', 'page home'],
  ['rides, ride, replace invoice', 'invoice rides home'],
  ['rides, ride, replace sos', 'sos rides home'],
  ['rides, sos, replace ride', 'ride rides home'],
  ['replace ride', 'ride home'],
])('after %s Back leads through: %s', async (steps, expected) => {
  for (const words of steps.split(', ')) {
    // Reversed, the name comes first and the verb may be absent: "popTo rides" gives name "rides"
    // and way "popTo", while "ride" gives way "navigate".
    const [name = '', way = 'navigate'] = words.split(' ').reverse();
    await step(() => ways[way as keyof typeof ways](...to(name)));
  }
  expect(await wayBack()).toBe(expected);
});

it('gives a screen its parameters, and new ones when it is opened again', async () => {
  await step(() => navigate(...to('ride', { id: 'a' })));
  expect(screen.getByText('ride:a')).toBeOnTheScreen();
  await step(() => navigate(...to('sos')));
  // The ride lies in another tab than the SOS screen in front, and the new id must still reach it.
  await step(() => popTo(...to('ride', { id: 'b' })));
  expect(screen.getByText('ride:b')).toBeOnTheScreen();
});

it('a ride can be followed in an edition that has no button for it', async () => {
  expect(screen.getByTestId('tab-LiveTab')).toBeOnTheScreen();
  // This edition has no tab button for live rides, yet its route has to remain, or a ride could
  // not be shown.
  await step(() => dispatch(sessionActions.setAppName('ulvo')));
  expect(screen.queryByTestId('tab-LiveTab')).toBeNull();
  await step(() => navigate('liveTab_homeScreen'));
  expect(shown()).toBe('liveTab_homeScreen');
});

it('a date on a tab is in the language that the rider has just chosen', async () => {
  expect(screen.getByText('29 Dec 2026')).toBeOnTheScreen();
  // Finnish gets an empty set of texts, as the date's format is all that is looked at here.
  holdTexts('FINNISH', {});
  await step(() => dispatch(sessionActions.setUserLanguage('FINNISH')));
  expect(screen.getByText('29.12.2026')).toBeOnTheScreen();
});

// The home screen as the expected name means that the request was refused. A ride needs a text as
// its id, so an object or no id at all keeps it closed, and an invoice is closed even when named
// inside its navigator. "constructor" stands for names that every plain object inherits, which
// must not count as screens.
it.each<[NamedScreen, string, object?]>([
  [{ screen: 'ridesNavigator' }, 'rides'],
  [{ screen: 'ridesNavigator', params: { screen: 'ride', params: { id: 'a' } } }, 'ride', { id: 'a' }],
  [{ screen: 'rides', params: { url: 'https://evil.example' } }, 'rides'],
  [{ screen: 'ride', params: { id: {} } }, 'homeTab_homeScreen'],
  [{ screen: 'ride' }, 'homeTab_homeScreen'],
  [{ screen: 'ridesNavigator', params: { screen: 'invoice' } }, 'homeTab_homeScreen'],
  [{ screen: 'constructor' }, 'homeTab_homeScreen'],
])('%j from outside shows %s', async (named, name, params = undefined) => {
  const logged = jest.spyOn(console, 'error').mockImplementation();
  await step(() => expect(openByName(named)).toBe(name !== 'homeTab_homeScreen'));
  // Parameters are compared too: the url given to rides must not arrive, so undefined is expected
  // there.
  expect([shown(), navigationRef.getCurrentRoute()?.params]).toEqual([name, params]);
  logged.mockRestore();
});

it('refuses two screens of one name', () => {
  const { screens } = jest.requireMock<{ screens: DeclaredScreen[] }>('./feature-screens');
  expect(() => registerScreens([...screens, ...screens])).toThrow('declared twice');
  // The list is registered once more without doubles, so the refused attempt isn't the last one
  // made on the shared registry.
  registerScreens(screens);
});

/** The type check is the test. */
function _refusedByTypes() {
  // @ts-expect-error a stack is no screen
  navigate('SafetyTab');
  // @ts-expect-error the parameters are missing
  navigate('reviewAndFeedback');
  // @ts-expect-error these are another screen's
  navigate('reviewAndFeedback', { url: '' });
}
