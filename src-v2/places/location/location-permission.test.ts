/*
 * Runs the permission flows from the first question to the final answer, with the phone's access,
 * settings and alerts mocked. The tests play the rider: they read the latest alert, press its
 * buttons by their visible text, and send the app away and back. Toasts are read from the real
 * store. As the flows wait for several promises in between, the order of pressing, settling and
 * returning matters.
 */
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { deviceInfo } from '@/platform/device/device-info';
import { nativeHost } from '@/platform/host/native-host';
import { openAppSettings } from '@/platform/location/app-settings';
import { locationAccess } from '@/platform/location/location-access';
import { type SystemAlert, showSystemAlert } from '@/platform/system-alert/system-alert';
import { putAway, takeUp } from '@/testing/fake-app-state';
import {
  hasBackgroundLocationPermission,
  requestBackgroundLocationPermission,
  requestFineLocationPermission,
  showBackgroundLocationRationale,
} from './background-permission';
import { isLocationOff, requestLocationAccess } from './location-permission';
import { getPrefetchedLocation } from './prefetched-location';

jest.mock('@/platform/location/location-access', () => ({
  locationAccess: {
    permission: jest.fn(),
    request: jest.fn(),
    backgroundPermission: jest.fn(),
    requestBackground: jest.fn(),
    areServicesOn: jest.fn(),
    turnServicesOn: jest.fn(),
  },
}));
jest.mock('@/platform/location/app-settings', () => ({
  openAppSettings: jest.fn(),
  canOpenAppSettings: true,
}));
jest.mock('@/platform/system-alert/system-alert', () => ({ showSystemAlert: jest.fn() }));
const access = jest.mocked(locationAccess);
/**
 * Gives the latest alert, or undefined if none was shown since the mocks were reset.
 */
const asked = (): SystemAlert | undefined => jest.mocked(showSystemAlert).mock.calls.at(-1)?.[0];
/**
 * Looks for the translated label. If no button has it, nothing happens, and a test that waits for
 * the answer would hang rather than fail here.
 */
const press = (text: string) =>
  asked()
    ?.buttons.find(button => button.text === text)
    ?.onPress?.();
/**
 * Lets the promise callbacks that are already due run first, so a flow gets as far as its next
 * wait for the rider or the phone.
 */
const settle = () => new Promise(resolve => setImmediate(resolve));

beforeEach(() => {
  jest.resetAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  // Above both limits, 29 and 30: the background is a permission of its own and is granted in the
  // settings. Tests for older phones lower it themselves.
  deviceInfo.apiLevel = 34;
});

it('asks for what is missing, and shows the way to the settings when the phone asks no more', async () => {
  access.permission.mockResolvedValue('DENIED');
  await expect(isLocationOff()).resolves.toBe(true);
  // Without the permission the position is off anyway, so the services need not be checked.
  expect(access.areServicesOn).not.toHaveBeenCalled();

  // The first request is granted and goes on to turn the services on; the second is blocked and
  // has to end in the toast.
  access.request.mockResolvedValueOnce('GRANTED').mockResolvedValueOnce('BLOCKED');
  access.areServicesOn.mockResolvedValue(false);
  access.turnServicesOn.mockResolvedValue(true);
  await expect(requestLocationAccess()).resolves.toBe(true);
  expect(store.getState().session.toastProps.visible).toBe(false);
  await expect(requestLocationAccess()).resolves.toBe(false);
  const { visible, buttons } = store.getState().session.toastProps;
  expect(visible).toBe(true);
  buttons?.[0]?.onPress();
  expect(openAppSettings).toHaveBeenCalled();
  expect(store.getState().session.toastProps.visible).toBe(false);
});

it('hides the way to the settings once the position was allowed there', async () => {
  access.permission.mockResolvedValue('DENIED');
  access.request.mockResolvedValue('BLOCKED');
  await requestLocationAccess();
  // Goes through a whole trip out of the app and back, since it is the return that makes the
  // permission be read again.
  const isShownAfterReturn = async () => {
    putAway();
    takeUp();
    await settle();
    return store.getState().session.toastProps.visible;
  };
  // Coming back without having allowed anything leaves the toast in place.
  expect(await isShownAfterReturn()).toBe(true);
  access.permission.mockResolvedValue('GRANTED');
  expect(await isShownAfterReturn()).toBe(false);
});

it.each([
  // phone, known, answer, background answer, granted, told
  [34, 'GRANTED', undefined, 'GRANTED', true, undefined],
  [34, 'LIMITED', undefined, 'GRANTED', true, undefined],
  [34, 'DENIED', 'GRANTED', 'BLOCKED', false, 'Background Location Required'],
  [34, 'DENIED', 'DENIED', undefined, false, 'Location Permission Required'],
  [28, 'DENIED', 'GRANTED', undefined, true, undefined],
  [34, 'DENIED', new Error('no manifest'), undefined, false, 'Error'],
] as const)(
  'on level %i, %s then %s and %s in the background',
  async (level, known, answer, inBackground, granted, told) => {
    deviceInfo.apiLevel = level;
    access.permission.mockResolvedValue(known);
    access.request.mockImplementation(async () => {
      // A row without an answer expects no request at all. Should one be made, this throws, the
      // flow shows its 'Error' alert, and the row fails on the title.
      if (answer instanceof Error || !answer) throw answer;
      return answer;
    });
    // On level 28 the flow returns true before it gets to the background, so that row leaves the
    // mock without an answer.
    if (inBackground) access.requestBackground.mockResolvedValue(inBackground);
    await expect(requestBackgroundLocationPermission()).resolves.toBe(granted);
    expect(asked()?.title).toBe(told);
  },
);

it('knows that older phones have no permission for the background', async () => {
  access.permission.mockResolvedValue('GRANTED');
  access.backgroundPermission.mockResolvedValue('DENIED');
  await expect(hasBackgroundLocationPermission()).resolves.toBe(false);
  // The mocks stay the same and only the level changes: at 34 the denied background permission
  // counts, at 28 the granted ordinary one.
  deviceInfo.apiLevel = 28;
  await expect(hasBackgroundLocationPermission()).resolves.toBe(true);
});

it('says what the position is for before it asks', async () => {
  access.request.mockResolvedValue('GRANTED');
  const answer = requestFineLocationPermission();
  // The alert is shown synchronously when the function is called, so it can be checked without
  // settling first. The system is asked only once OK is pressed.
  expect(access.request).not.toHaveBeenCalled();
  expect(asked()?.message).toMatch(/^Velka Rombu needs access to your location/);
  press('OK');
  await expect(answer).resolves.toBe(true);
});

// On level 29 Continue leads to one system request. On level 34 the button opens the settings, and
// after the return the permission is only read, so no request is made.
it.each([
  [29, 'Continue', 1],
  [34, 'Open Settings', 0],
])('on level %i explains the background before the system asks', async (level, goOn, requests) => {
  deviceInfo.apiLevel = level;
  access.permission.mockResolvedValue('GRANTED');
  access.requestBackground.mockResolvedValue('GRANTED');
  access.backgroundPermission.mockResolvedValue('GRANTED');
  const ask = () => requestBackgroundLocationPermission({ explains: true });
  const refused = ask();
  // The known permission is awaited before the explanation appears, so there is no button to press
  // until this has passed.
  await settle();
  expect([asked()?.title, access.requestBackground.mock.calls]).toEqual(['Background Location Access', []]);
  press('Not Now');
  await expect(refused).resolves.toBe(false);

  const granted = ask();
  await settle();
  press(goOn);
  // On level 34 the flow starts to listen for the return only after the settings have opened.
  // Without this pause the app would come back unheard, and the promise would never resolve.
  await settle();
  putAway();
  takeUp();
  await expect(granted).resolves.toBe(true);
  expect(access.requestBackground).toHaveBeenCalledTimes(requests);
});

it('goes on from the settings, and not when they don’t open', async () => {
  const [onContinue, onNotNow] = [jest.fn(), jest.fn()];
  showBackgroundLocationRationale(onContinue, onNotNow, 'Corvane');
  expect(asked()?.message).toMatch(/, Corvane needs .*background\.\n\nTo enable:\n Settings > Location/);
  press('Open Settings');
  await settle();
  expect(onContinue).toHaveBeenCalledTimes(1);
  // Now opening the settings fails, so the same button has to call onNotNow, and onContinue stays
  // at its one call from before.
  jest.mocked(openAppSettings).mockRejectedValue(new Error('none'));
  press('Open Settings');
  await settle();
  expect([onContinue.mock.calls.length, onNotNow.mock.calls.length]).toEqual([1, 1]);
});

// Only a text with both coordinates is taken, and the missing accuracy becomes 0. Half a position,
// damaged text and a chosen mock city all give undefined.
it.each([
  ['{"latitude":12.9,"longitude":77.6,"timestamp":5}', '', { latitude: 12.9, accuracy: 0 }],
  ['{"latitude":12.9}', '', undefined],
  ['damaged', '', undefined],
  ['{"latitude":12.9,"longitude":77.6}', 'chennai', undefined],
])('takes the position %s that the host had ready, in city "%s"', async (text, city, coords) => {
  nativeHost.MainAppUtils = { updateSharedPreferences() {}, getPrefetchedLocation: async () => text };
  setStringItem('mock_city', city);
  const found = await getPrefetchedLocation();
  // The setup before each test resets only mocks, the console and the level, so the city and the
  // host are put back here.
  deleteItem('mock_city');
  nativeHost.MainAppUtils = undefined;
  if (coords) expect(found?.coords).toMatchObject(coords);
  else expect(found).toBeUndefined();
});
