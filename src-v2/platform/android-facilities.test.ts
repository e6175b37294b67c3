/*
 * Checks how the app works with an Android phone: updates from the store, shared places, pushes,
 * code messages, launcher icons, new scripts and vendors' packages. Mocked packages play the
 * phone, and putAway and takeUp send the app to the background and back. Tests that call buildWith
 * do so before they import the modules under test, so that these meet the fake packages. Modules
 * keep state between the steps of a test, so the order of the steps matters.
 */
import { setAlternateAppIcon } from 'expo-alternate-app-icons';
import { checkForUpdate, startUpdate } from 'expo-in-app-updates';
import { getSharedPayloads } from 'expo-sharing';
import * as sms from 'react-native-otp-verify';
import { navigationRef } from '@/app/routes/navigation-ref';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { appIconManager } from '@/config/app-icon/launcher-icon';
import { linkIntent } from '@/shell/incoming-links/address/link-intent';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { quickActions } from '@/testing/fake-phone';
import { buildWith } from '../../scripts/android/fake-vendors';
import { phoneLauncher } from './app-icon/phone-launcher';
import { appUpdate } from './app-update/app-update';
import { asOwnLink } from './links/shared-place';
import { waitForCodeMessage } from './sms-code/sms-code';

// Forgets the calls of the test before, but not the answers set with mockResolvedValue.
beforeEach(jest.clearAllMocks);

// The last column lists the arguments of each startUpdate call: [[true]] is one forced start,
// [[false]] a flexible one, and [] none. Where the store doesn't allow an immediate update,
// "force_update" falls back to the flexible one.
test.each([
  ['force_update', { immediateAllowed: true }, [[true]]],
  ['force_update', { immediateAllowed: false }, [[false]]],
  ['flexible_update', { immediateAllowed: true }, [[false]]],
  ['force_update', { updateAvailable: false }, []],
  ['ignore_update', {}, []],
])('%s, where the store says %j', async (method, answer, started) => {
  const offer = { updateAvailable: true, flexibleAllowed: true, storeVersion: '2', ...answer };
  jest.mocked(checkForUpdate).mockResolvedValue(offer);
  await appUpdate.checkAndUpdateApp(method, () => true);
  expect(jest.mocked(startUpdate).mock.calls).toEqual(started);
  // Back leads out of the store, and a forced update back into it.
  putAway();
  takeUp();
  const isForced = started[0]?.[0] === true;
  // Only a forced update is held, so its one start becomes two after the return. A flexible one
  // stays at one start, and the other rows at none.
  expect(startUpdate).toHaveBeenCalledTimes(isForced ? 2 : started.length);
});

test('the store doesn’t cover a ride, also when the rider comes back from a call', async () => {
  const offer = { updateAvailable: true, flexibleAllowed: true, immediateAllowed: true, storeVersion: '2' };
  jest.mocked(checkForUpdate).mockResolvedValue(offer);
  let isRiding = true;
  // The function is kept and asked again at each return, so the update withheld during the ride
  // opens at the first return after it.
  await appUpdate.checkAndUpdateApp('force_update', () => !isRiding);
  putAway();
  takeUp();
  expect(startUpdate).not.toHaveBeenCalled();
  isRiding = false;
  putAway();
  takeUp();
  expect(startUpdate).toHaveBeenCalledWith(true);
});

// The rows cover a place written as coordinates, a short link to a map, a link to another site,
// and geo addresses. In the last one the place after "q=" counts, as the position before it is
// only 0.0,0.0.
test.each([
  ['rider://expo-sharing', 'Meet me at 12.97, 77.59', true],
  ['rider://expo-sharing', 'Cubbon Park https://maps.app.goo.gl/abc', true],
  ['rider://expo-sharing', 'https://elsewhere.example/abc', false],
  ['geo:12.97,77.59?z=17', '', true],
  ['geo:0.0,0.0?q=12.97,77.59(Park)', '', true],
])('%s with "%s" leads to the place: %s', async (address, value, isFound) => {
  const url = 'https://www.google.com/maps/place/Park/@12.9,77.5,17z/data=!3d12.97!4d77.59';
  // Every fetch ends at an address with a place, so the row with another site shows that such a
  // link is turned down whatever it leads to. The address holds two positions, and the expected
  // one follows !3d and !4d, not the @.
  jest.spyOn(globalThis, 'fetch').mockResolvedValue({ url } as Response);
  jest.mocked(getSharedPayloads).mockReturnValue([{ value, shareType: 'text' }]);
  const toThePlace = { wants: 'rideToSharedPlace', place: { lat: 12.97, lon: 77.59 } };
  expect(linkIntent(await asOwnLink(address))).toEqual(isFound ? toThePlace : undefined);
});

test('a campaign’s message goes to the service that has sent it, and no ride’s message does', async () => {
  const { packages } = buildWith(['cleverTap', 'moEngage']);
  const { takeCampaign } = await import('./push/campaigns');
  const messages: Record<string, string>[] = [
    { wzrk_pn: 'true' },
    { push_from: 'moengage' },
    { notification_type: 'TRIP_UPDATED' },
  ];
  // True means that a service has taken the message. The ride's message gives false, and the
  // checks below show that each service got its own message and no other.
  expect(messages.map(takeCampaign)).toEqual([true, true, false]);
  expect(packages['clevertap-react-native'].createNotification.mock.calls).toEqual([[messages[0]]]);
  const moEngage = packages['react-native-moengage'].default;
  expect(moEngage.passFcmPushPayload.mock.calls).toEqual([[messages[1]]]);
  expect(moEngage.initialize).toHaveBeenCalledWith(expect.any(String));
});

test('the wait for a code outlasts the phone’s five minutes, and leaves no listener behind', async () => {
  const message = waitForCodeMessage(new AbortController().signal);
  // The test plays the phone by calling the registered listener itself, first with the timeout and
  // then with the code.
  const { calls, results } = jest.mocked(sms.addListener).mock;
  for (const text of ['Timeout Error.', '1234 is your code']) calls[0]?.[0](text);
  expect(await message).toBe('1234 is your code');
  // The second call begins the phone's wait anew after the timeout. The listener stays the same,
  // since the first one registered also hears the code.
  expect(sms.getOtp).toHaveBeenCalledTimes(2);
  expect(results[0]?.value.remove).toHaveBeenCalled();
});

test('a launcher icon changes once the rider has left the app, and only once in a run', async () => {
  // Whoever tries an icon and goes back to the old one keeps that.
  for (const icon of ['vr_diwali', 'default']) await appIconManager.applyUserChoice(icon);
  putAway();
  // Lets promise callbacks that are already queued run, so that a change of icon begun by putAway
  // would show in the check below.
  await Promise.resolve();
  takeUp();
  expect(jest.mocked(setAlternateAppIcon)).not.toHaveBeenCalled();

  // The choice is accepted at once, though the icon itself changes later.
  expect(await appIconManager.applyUserChoice('vr_prod_logo')).toBe(true);
  // Over the tabs lies a screen, from which the rider may have gone to another app to pay.
  const state = { routes: [{ name: 'mainNavigation', state: { index: 1, stale: false } }] };
  // Two trips out of the app must leave the icon alone: the first with this screen open, the
  // second while rides are looked for. The third, from Home, changes it.
  const paying = [
    jest.spyOn(navigationRef, 'isReady').mockReturnValue(true),
    jest.spyOn(navigationRef, 'getRootState').mockReturnValue(state as never),
  ];
  putAway();
  takeUp();
  // The navigation is no longer mocked from here on, so the next two trips differ only in their
  // stage.
  for (const spy of paying) spy.mockRestore();
  const goTo = (stage: BottomSheetStage) => dispatch(sessionActions.setBottomSheetStage({ stage }));
  goTo(BottomSheetStage.LookingForRides);
  putAway();
  takeUp();
  expect(jest.mocked(setAlternateAppIcon)).not.toHaveBeenCalled();
  goTo(BottomSheetStage.Home);
  putAway();
  await Promise.resolve();
  takeUp();
  // A change has been made in this run, so changeIcon refuses another before it reaches the
  // package. The one call that got there carries the alias: "vr_prod_logo" becomes "VrProdLogo".
  await expect(phoneLauncher?.changeIcon('vr_diwali')).rejects.toThrow();
  expect(jest.mocked(setAlternateAppIcon).mock.calls).toEqual([['VrProdLogo']]);
  // The key remembered from the change goes before the name that the package reports.
  expect(await phoneLauncher?.getCurrentIcon()).toBe('vr_prod_logo');
});

test('a new version of the scripts waits once it is downloaded', async () => {
  const updates = buildWith(['updates']).packages['expo-updates'];
  const { newVersion } = await import('./new-version/new-version');
  expect(await newVersion.waiting()).toBeUndefined();
  updates.checkForUpdateAsync.mockResolvedValue({ isAvailable: true });
  updates.fetchUpdateAsync.mockResolvedValue({ manifest: { id: 'update-2' } });
  // The scripts that were fetched are told as waiting, while the app still runs the old ones.
  expect([await newVersion.running(), await newVersion.waiting()]).toEqual(['update-1', 'update-2']);
});

test('what has opened the app waits for a sign-in, and isn’t done again when the scripts start anew', async () => {
  const { keyValueStore } = await import('./storage/key-value-store');
  // Plays one start of the scripts. Each start gets the same key-value store, so what one start
  // has written is there for the next, as on a phone.
  const start = async (link: string, shortcut: string) => {
    buildWith(['updates']);
    jest.doMock('./storage/key-value-store', () => ({ keyValueStore }));
    jest.doMock('expo-quick-actions', () => ({ ...quickActions, initial: { id: shortcut } }));
    const { Linking } = await import('react-native');
    const initial = jest.mocked(Linking.getInitialURL).mockResolvedValue(link);
    // Plays a link that reaches the running app: it becomes the initial address too, and each
    // listener is told.
    const hear = (url: string) => {
      initial.mockResolvedValue(url);
      for (const [, tell] of jest.mocked(Linking.addEventListener).mock.calls) tell({ url });
    };
    const { incomingLinks } = await import('./links/incoming-links');
    const { shortcuts } = await import('./shortcuts/shortcuts');
    const { newVersion } = await import('./new-version/new-version');
    // The shortcut is taken during the start, while launch is handed out as a function, so that
    // the test can ask for the link again after each step.
    return { initial, hear, launch: incomingLinks.launch, shortcut: shortcuts.takePending(), newVersion };
  };
  const ride = 'https://www.rombu.example/u?vp=shareRide&rideId=r1';
  const first = await start(ride, 'bookRide');
  expect([await first.launch(), first.shortcut]).toEqual([ride, 'bookRide']);
  // The rider looks up the code in another app, comes back by the icon, and signs in with another account.
  first.initial.mockResolvedValue(null);
  // The phone names no link any more, so this one comes from what the app has kept.
  expect(await first.launch()).toBe(ride);
  // A sign-in's answer arrives as a link too, but must not push out the ride that still waits.
  first.hear('https://app.example/signed-in#id_token=t');
  expect(await first.launch()).toBe(ride);

  first.initial.mockResolvedValue(ride);
  // After a restart by the app itself, the phone still reports the old link and shortcut. The
  // second start has to take both as done, hence null and undefined.
  await first.newVersion.restart();
  const second = await start(ride, 'bookRide');
  expect([await second.launch(), second.shortcut]).toEqual([null, undefined]);
  // The same link counts again when it is heard anew, because then it has been opened once more.
  second.hear(ride);
  expect(await second.launch()).toBe(ride);
  // No restart came before this start, so the same link and shortcut are a new opening and are
  // both given.
  const third = await start(ride, 'bookRide');
  expect([await third.launch(), third.shortcut]).toEqual([ride, 'bookRide']);
});

test('a vendor that throws while it loads is left out, and the others stay', async () => {
  const { packages } = buildWith(['firebase', 'meta']);
  packages['@react-native-firebase/analytics'].getAnalytics.mockImplementation(() => {
    throw new Error('No Firebase app');
  });
  const { outsideServices } = await import('./outside-services/outside-services');
  const { startFailures } = await import('./host/start-failures');
  // A service that was left out is falsy, so only the names of the others remain.
  const there = Object.entries(outsideServices).flatMap(([name, service]) => (service ? name : []));
  // Firebase's analytics throws, yet its crash reports stay, as does the other vendor; the one
  // failure is kept in startFailures.
  expect(there).toEqual(['crashReports', 'meta']);
  expect(startFailures).toHaveLength(1);
});

test('the push message of a driver’s call goes to the voice package, and no other does', async () => {
  const { Voice } = buildWith(['twilio']).packages['@twilio/voice-react-native-sdk'];
  const { phonePushes } = await import('@/testing/fake-notifications');
  // Listening has to start before the messages below are received.
  (await import('./push/push')).push.start();
  const call = { twi_message_type: 'twilio.voice.call', twi_call_sid: 'CA1' };
  // A ride's message goes first, so the single call expected at the end shows that it was passed
  // over.
  phonePushes.receive({ notification_type: 'TRIP_STARTED' });
  phonePushes.receive(call);
  expect(Voice.mock.results[0]?.value.handleFirebaseMessage.mock.calls).toEqual([[call]]);
});
