/*
 * Checks triggerHomeAction against the real store: which screen it opens, which stage it leads to
 * and what it leaves alone. Navigation is replaced by recorders, so a test reads screen names and
 * parameters from two lists and the rest from the session. Backend answers are set per test, or
 * held back to play a lookup that ends late. The last test presses the bus mode directly instead
 * of going through a home action.
 */
import { servedPoint } from '@/api/samples/places';
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import type { PickupGate } from '@/app/session/places';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { airportZone } from '@/devtools/mock-backend/city/airport-zone';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { transitModes } from '../modes/transit-modes';
import { triggerHomeAction } from './home-actions';

/**
 * Jest lifts jest.mock above the other statements and lets its factory use outer variables only if
 * their names begin with "mock".
 */
const mockOpened: string[] = [];
const mockParams: unknown[] = [];
// Both functions share one recorder, so the tests can't tell navigate from popTo.
jest.mock('@/app/routes/navigate', () => {
  const open = (screen: string, params: unknown) => {
    mockOpened.push(screen);
    mockParams.push(params);
  };
  return { navigate: open, popTo: open };
});
// Records just the name, so mockParams stays empty for screens opened this way.
jest.mock('@/app/routes/open-by-name', () => ({
  openByName: ({ screen }: { screen: string }) => mockOpened.push(screen),
}));

const session = () => store.getState().session;
const setStage = (stage: BottomSheetStage) => dispatch(sessionActions.setBottomSheetStage({ stage }));
const place = { title: 'MG Road', lat: 1, lng: 1, serviceable: true };

// The lists are emptied in place because the mocks hold on to these very arrays.
beforeEach(() => {
  freshApp();
  mockOpened.length = 0;
  mockParams.length = 0;
});

// The names `constructor` and `toString` are inherited by plain objects, so a careless lookup in a
// table would find something for them. Like an unknown action, they must open nothing.
it.each<[string, unknown, string[]]>([
  ['navigateToScreen', { navigator: 'profileTab', screen: 'offersScreen' }, ['offersScreen']],
  ['navigateToScreen', { navigator: 'mainTab', screen: 'liveTab_homeScreen' }, ['liveTab_homeScreen']],
  ['navigateToScreen', { navigator: 'mainTab', screen: 'busOTPTab_homescreen' }, ['busOTPTab_homescreen']],
  ['navigateToScreen', { navigator: 'constructor', screen: 'x' }, []],
  ['navigateTo', 'safetyScreen', ['safetyScreenV2']],
  ['navigateTo', 'extendedBookingNavigator', ['extendedBookingNavigator']],
  ['showPremiumShuttlePopup', undefined, ['singleModeBookingNavigator']],
  ['navigateToHybridFlow', { viewParam: 'bt' }, ['baseHybridFlow']],
  ['toString', undefined, []],
  ['unknown', undefined, []],
])('%s of %j opens the right screen', async (action, actionData, opened) => {
  await triggerHomeAction(action, { actionData });
  expect(mockOpened).toEqual(opened);
});

// ChooseRide needs a destination and falls back to Search without one. LookingForRides can't be
// entered by an action, and a search for a driver that is under way isn't left by one. The home
// tab is opened in each case, even where the stage stays.
it.each<[string, boolean, BottomSheetStage, BottomSheetStage]>([
  ['Search', false, 'Home', 'Search'],
  ['ChooseRide', true, 'Home', 'ChooseRide'],
  ['ChooseRide', false, 'Home', 'Search'],
  ['UniversalSearch', false, 'Search', 'Home'],
  ['LookingForRides', true, 'Home', 'Home'],
  ['Search', true, 'LookingForRides', 'LookingForRides'],
])('the stage %s (a destination is set: %s) leads from %s to %s', async (name, hasPlace, from, to) => {
  if (hasPlace) dispatch(sessionActions.updateSearchedStop({ index: 0, location: place }));
  setStage(from);
  await triggerHomeAction('navigateToStage', { actionData: name });
  expect([mockOpened, session().bottomSheetStage]).toEqual([['homeTab_homeScreen'], to]);
});

// The source makes the difference here: the same data without it leads to an ordinary search.
it('looks for an ambulance when a card asks for one', async () => {
  await triggerHomeAction('navigateToStage', { actionData: 'Search', source: 'AMBULANCE_SERVICE' });
  expect(session()).toMatchObject({ fareProductType: 'AMBULANCE', ambulanceServiceClicked: true });
});

// Apart from the message nothing may change: fareProductType must still be null, or the running
// search would pass for one of an ambulance.
it('says that the search for a cab is in the way of an ambulance, and offers to call one', async () => {
  setStage('LookingForRides');
  await triggerHomeAction('navigateToStage', { actionData: 'Search', source: 'AMBULANCE_SERVICE' });
  expect(toasts()).toEqual(['RideIsLookedFor']);
  expect(session()).toMatchObject({ bottomSheetStage: 'LookingForRides', fareProductType: null });
});

// The expected list holds one empty stop, not none.
it('opens a rental without the destination of an earlier search', async () => {
  dispatch(sessionActions.updateSearchedStop({ index: 0, location: place }));
  await triggerHomeAction('navigateTo', { actionData: 'extendedBookingNavigator' });
  expect([mockOpened, session().searchedStops]).toEqual([['extendedBookingNavigator'], [null]]);
});

describe('the bus partner', () => {
  // Has a query already, so the number must be joined with & and not with a second question mark.
  const page = 'https://partner.example/buses?from=blr';
  // The token doubles as the id under which the permission and the number are stored.
  const setRider = (permission: 'Allow' | 'Deny' | 'Ask', mobileNumber: string | null) => {
    const id = 'token';
    dispatch(setToken(id));
    dispatch(userActions.setRedBusPermission({ id, payload: permission }));
    dispatch(userActions.setMobileNumber({ id, payload: mobileNumber }));
  };

  // After a refusal the address must stay exactly as it was, although the number is known.
  it.each([
    ['Allow', '9999999999', `${page}&mobileNo=9999999999`],
    ['Deny', '9999999999', page],
  ] as const)('gets the number only as the rider has decided: %s', async (permission, number, url) => {
    setRider(permission, number);
    await triggerHomeAction('redbus', { actionData: page });
    expect(mockParams).toEqual([{ url }]);
  });

  // Two things can be lacking: the rider's answer, or the number itself. Either way no screen
  // opens yet, and the address waits in the session without a number.
  it.each([['Ask', '9999999999'] as const, ['Allow', null] as const])(
    'opens after a question while the answer is "%s" and the number %s',
    async (permission, number) => {
      const present = jest.fn();
      refsContext.redbusWebviewRef.current = { present } as never;
      setRider(permission, number);
      await triggerHomeAction('redbus', { actionData: page });
      // Cleared before the check, since a failing expect would end the test and leave the fake
      // sheet to later ones.
      refsContext.redbusWebviewRef.current = null;
      expect([present.mock.calls.length, mockOpened, session().redbusWebviewUrl]).toEqual([1, [], page]);
    },
  );
});

describe('a destination', () => {
  // Actions give the longitude as lon, whereas the session's stops have lng.
  const actionData = { lat: 13.2, lon: 77.7, name: 'Airport', address: 'Devanahalli, Bangalore' };

  // The gates are turned into drop gates and sent as the answer to any request. The stop must then
  // carry the first gate's name, address and point in place of those in the action, and isPickup
  // is false because the gate is chosen for the destination.
  it('of its own gates is the first of them', async () => {
    const gatesInfo = airportZone.gatesInfo.map(gate => ({ ...gate, gateType: 'Drop' }));
    backend.answer('*', { ...servedPoint, specialLocation: { ...airportZone, gatesInfo } });
    await triggerHomeAction('destination', { actionData });
    expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', isPickup: false });
    const { name: title, address: subtitle, point } = airportZone.gatesInfo[0] as never as PickupGate;
    expect(session().searchedStops).toMatchObject([{ title, subtitle, lat: point.lat, lng: point.lon }]);
  });

  it('that is found late leaves alone what the rider has begun since', async () => {
    const asked = backend.hold('*');
    const action = triggerHomeAction('destination', { actionData });
    // Lets the action get as far as its request. Were asked[0] still missing, the ?. below would
    // skip the answer without a word.
    await pass(0);
    // The rider moves on while the lookup is open, so its answer must neither open a screen nor
    // change the stage.
    setStage('Search');
    asked[0]?.answer(servedPoint);
    await action;
    expect([mockOpened, session().bottomSheetStage]).toEqual([[], 'Search']);
  });

  // The action must resolve in spite of the refusal; the error goes to the console, which is muted
  // here and read for its first argument.
  it('that can’t be looked up changes nothing', async () => {
    const told = jest.spyOn(console, 'error').mockImplementation();
    backend.answer('*', refusal());
    await triggerHomeAction('destination', { actionData });
    expect([told.mock.calls[0]?.[0], session().bottomSheetStage]).toEqual([
      'Error in serviceability dest call',
      'Home',
    ]);
  });
});

// The second press, at 12.2, must not replace the 12.1 of the first. After 301 seconds, a second
// more than five minutes, a press counts as a new boarding and 12.2 is taken.
test('where the rider got on counts for a bus’s code, also at a second press on the moving bus', async () => {
  const at = (latitude: number) =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } } as never));
  at(12.1);
  transitModes.Bus.open();
  at(12.2);
  transitModes.Bus.open();
  expect(session().busOtpLastClickLocation?.latitude).toBe(12.1);
  await pass(301_000);
  transitModes.Bus.open();
  expect(session().busOtpLastClickLocation?.latitude).toBe(12.2);
});
