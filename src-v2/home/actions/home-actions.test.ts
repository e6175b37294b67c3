import { servedPoint } from '@/api/samples/places';
import type { PickupGate } from '@/app/session/places';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { airportZone } from '@/devtools/mock-backend/city/airport-zone';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { triggerHomeAction } from './home-actions';

const mockOpened: string[] = [];
jest.mock('@/app/routes/navigate', () => ({
  navigate: (screen: string) => mockOpened.push(screen),
}));
jest.mock('@/app/routes/open-by-name', () => ({
  openByName: ({ screen }: { screen: string }) => mockOpened.push(screen),
}));

const session = () => store.getState().session;
const setStage = (stage: BottomSheetStage) => dispatch(sessionActions.setBottomSheetStage({ stage }));
const place = { title: 'MG Road', lat: 1, lng: 1, serviceable: true };

beforeEach(() => {
  freshApp();
  mockOpened.length = 0;
});

it.each<[string, unknown, string[]]>([
  ['navigateToScreen', { navigator: 'profileTab', screen: 'offersScreen' }, ['offersScreen']],
  ['navigateToScreen', { navigator: 'mainTab', screen: 'liveTab_homeScreen' }, ['liveTab_homeScreen']],
  ['navigateToScreen', { navigator: 'mainTab', screen: 'busOTPTab_homescreen' }, ['busOTPTab_homescreen']],
  ['navigateToScreen', { navigator: 'constructor', screen: 'x' }, []],
  ['navigateTo', 'safetyScreen', ['safetyScreenV2']],
  ['navigateTo', 'extendedBookingNavigator', ['extendedBookingNavigator']],
  ['showPremiumShuttlePopup', undefined, ['singleModeBookingNavigator']],
  ['toString', undefined, []],
  ['unknown', undefined, []],
])('%s of %j opens the right screen', async (action, actionData, opened) => {
  await triggerHomeAction(action, { actionData });
  expect(mockOpened).toEqual(opened);
});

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

it('looks for an ambulance when a card asks for one', async () => {
  await triggerHomeAction('navigateToStage', { actionData: 'Search', source: 'AMBULANCE_SERVICE' });
  expect(session()).toMatchObject({ fareProductType: 'AMBULANCE', ambulanceServiceClicked: true });
});

describe('a destination', () => {
  const actionData = { lat: 13.2, lon: 77.7, name: 'Airport', address: 'Devanahalli, Bangalore' };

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
    await pass(0);
    setStage('Search');
    asked[0]?.answer(servedPoint);
    await action;
    expect([mockOpened, session().bottomSheetStage]).toEqual([[], 'Search']);
  });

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
