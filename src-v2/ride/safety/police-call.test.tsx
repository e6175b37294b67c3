/*
 * Runs the rendered app against a mock backend and checks what becomes of a police call that
 * overlaps the end of an SOS. Before each test an SOS is raised and the list of dialled calls is
 * emptied. `closedByTeam` and `saidSafe` then bring the SOS to the brink of its end and return a
 * function that lets the phone hear of it, so a test picks that moment against the countdown of
 * the call. The outcome is read from three places: the store's SOS, the mock's pending alarms and
 * the dialled calls.
 */
import { act } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { dialled, shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import { activateSos, resumeSos } from '@/safety/sos/countdown';
import { selectSos } from '@/safety/sos/sos-slice';
import { backend } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

// The setup alone may wait 20 seconds for the SOS id, well past Jest's default limit of 5.
jest.setTimeout(120_000);
afterEach(cleanupAsync);

const MARK_SAFE = 'POST /sos/markRideAsSafe/:id/';
const sos = () => selectSos(store.getState());
/**
 * Gives the tags in the order of the mock's list, and the tests compare that order too. With a
 * resolved “SafetyFlow” and a pending “Police” it gives `['Police']`.
 */
const openFlows = () =>
  mockAlarms.list().flatMap(({ status, flow }) => (status === 'Pending' ? [flow.tag] : []));
/** Since the SOS, which calls them by itself. */
const policeCalls = () => dialled.get().list.length;

async function sayThatIAmSafe() {
  await rider.press('safety_mark_safe');
  await rider.press('safety-confirm-yes-btn');
}
/** The team has closed the SOS. Gives how the phone hears of it. */
async function closedByTeam() {
  const looks = backend.hold('GET /sos/:sosId/tracking');
  // A look must be held before the alarm changes. Otherwise the phone could learn of “Resolved” by
  // itself, before the test calls the returned function.
  await eventually(() => expect(looks.length).toBeGreaterThan(0));
  mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
  return () => looks[0]?.answer({ status: 'Resolved', sosState: 'SosActive' });
}
/** “I am safe” is on its way. Gives how its answer comes. */
async function saidSafe() {
  const asked = backend.hold(MARK_SAFE);
  await sayThatIAmSafe();
  // Until this runs the alarm stays pending in the mock, so a test can still find “SafetyFlow”
  // open in the time between.
  return () => {
    mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
    backend.answer(MARK_SAFE);
    asked[0]?.answer({ result: 'Success' });
  };
}

beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation();
  fakeLocationService();
  await startStory('safety');
  await renderApp();
  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  // The helpers change the alarm by this id, so no test may begin before it is there.
  await eventually(() => expect(sos().sosId).toBeTruthy(), 20_000);
  // Leaves the SOS time for its own call. If that came after the list is emptied, the counts below
  // would be one too high.
  await pass(1000);
  dialled.set({ list: [] });
});

// Both tests run for either way in which the SOS ends, which makes four cases.
describe.each([
  ['the safety team has closed it', closedByTeam],
  ['the answer to “I am safe” comes', saidSafe],
])('who calls the police during an SOS, while %s,', (_, begin) => {
  test('gets them, and the safety team hears of that call', async () => {
    const hear = await begin();
    await rider.press('safety-tool-CallPolice');
    await pass(2000);
    // The news comes two seconds into the countdown. One second later the SOS is gone from the
    // store, but the countdown must still be on the screen.
    hear();
    await pass(1000);
    expect([sos().sosId, await rider.sees('dialling-police')]).toEqual([undefined, true]);
    expect(await rider.sees(/safety team is alerted too/)).toBe(true);
    // Such news would lie on the button that calls at once.
    expect(toasts()).not.toContain('SosWasResolved');
    await pass(60_000);
    expect([policeCalls(), openFlows()]).toEqual([1, ['Police']]);
    expect(toasts()).not.toContain('YouAreMarkedSafe');
    await sayThatIAmSafe();
    await pass(10_000);
    expect(openFlows()).toEqual([]);
  });

  test('calls nobody after “Cancel”', async () => {
    const hear = await begin();
    await rider.press('safety-tool-CallPolice');
    // The SOS ends before the rider cancels, so the cancelling has to work on a countdown that has
    // outlived its SOS.
    hear();
    await pass(1000);
    await rider.press('safety_call_police_cancel');
    await pass(10_000);
    expect([policeCalls(), openFlows(), await rider.sees('safety_sos_button')]).toEqual([0, [], true]);
    expect(toasts()).not.toContain('PoliceNotCalled');
  });
});

test('a call to the police after “I am safe” is reported at once, and a late answer to that doesn’t close it', async () => {
  const hear = await saidSafe();
  await rider.press('safety-tool-CallPolice');
  expect(await rider.sees(/safety team is alerted too/)).toBe(true);
  await pass(8000);
  // Here the answer is held until after the call. The SOS is thus still open beside the new alarm,
  // and the answer may then resolve only “SafetyFlow”.
  expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow', 'Police']]);
  hear();
  await pass(60_000);
  expect([sos().sosId, openFlows()]).toEqual([undefined, ['Police']]);
  await sayThatIAmSafe();
  await pass(10_000);
  expect(openFlows()).toEqual([]);
});

describe('who has asked for the police and wasn’t connected reads so until they call or are safe:', () => {
  // Looks at the toast that is up now. Another toast, or this one once it is hidden, gives false.
  const isTold = () => {
    const { visible, messageTextKey } = store.getState().session.toastProps;
    return visible && messageTextKey === 'PoliceNotCalled';
  };
  // Leaves the app in the background one second into the countdown, before the call is made. A
  // test that goes on with the app must call `takeUp` itself.
  const putPhoneAway = async () => {
    await rider.press('safety-tool-CallPolice');
    await pass(1000);
    await act(async () => putAway());
    await pass(1000);
  };

  test('the phone was put away in the countdown, and then the safety team closes the SOS', async () => {
    await putPhoneAway();
    // While the SOS runs, its own screen shows the call that is still due, so the toast isn't
    // needed. It takes over once the SOS has ended.
    expect([await rider.sees('sos-due-call'), isTold()]).toEqual([true, false]);
    mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
    await pass(60_000);
    await act(async () => takeUp());
    await pass(60_000);
    expect([sos().sosId, isTold()]).toEqual([undefined, true]);
    await rider.press(/^Call police$/);
    await pass(2000);
    expect([policeCalls(), openFlows(), isTold()]).toEqual([1, ['Police'], false]);
  });

  test('it was put away after “I am safe”, whose answer comes only then', async () => {
    const hear = await saidSafe();
    await rider.press('safety-tool-CallPolice');
    await pass(7000);
    // Asks for the police a second time, after the first call has gone through. The single call
    // expected below is that first one, and the toast is about the second.
    await putPhoneAway();
    hear();
    await pass(30_000);
    await act(async () => takeUp());
    expect([policeCalls(), openFlows(), isTold()]).toEqual([1, ['Police'], true]);
    await sayThatIAmSafe();
    await pass(30_000);
    expect([openFlows(), isTold()]).toEqual([[], false]);
  });

  test('it was put away during the SOS, and they call only after “I am safe”: the team hears of that call', async () => {
    await putPhoneAway();
    await act(async () => takeUp());
    const hear = await saidSafe();
    // The SOS is still in the store, but the rider has already said that they are safe. The call
    // must therefore raise an alarm of its own, which the late answer leaves open.
    await rider.press('sos-due-call');
    await pass(5000);
    expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow', 'Police']]);
    hear();
    await pass(30_000);
    expect([openFlows(), toasts().includes('YouAreMarkedSafe')]).toEqual([['Police'], false]);
  });

  // The second row calls the function from `saidSafe` at once, so that SOS is over before the
  // police are asked for. The first row leaves it running.
  test.each([
    ['during an SOS', async () => {}],
    ['after one', async () => void (await (await saidSafe())())],
  ])('another screen came over the countdown %s', async (_, begin) => {
    await begin();
    await rider.press('safety-tool-CallPolice');
    await pass(2000);
    act(() => navigate('homeTab_homeScreen'));
    await pass(10_000);
    expect([policeCalls(), isTold()]).toEqual([0, true]);
    await rider.press(/^Call police$/);
    await pass(1000);
    expect([policeCalls(), isTold()]).toEqual([1, false]);
  });

  test('another screen came over the countdown, and the rider goes on with that one: the word goes by itself', async () => {
    await rider.press('safety-tool-CallPolice');
    act(() => navigate('homeTab_homeScreen'));
    await pass(10_000);
    expect(isTold()).toBe(true);
    await pass(60_000);
    expect([policeCalls(), isTold()]).toEqual([0, false]);
  });

  test('another screen came over the countdown, and no word of that lies on the buttons of the next one', async () => {
    // In the first round the home screen covers the countdown for a second, then the tools return.
    // The second round asks again, and one second later no toast from the first may be up. Its
    // countdown stays in view until “Cancel”.
    for (const isCovered of [true, false]) {
      await rider.press('safety-tool-CallPolice');
      await pass(1000);
      expect(isTold()).toBe(false);
      if (isCovered) act(() => navigate('homeTab_homeScreen'));
      await pass(1000);
      if (isCovered) act(() => navigate('safetyTools', { isRideEnded: false }));
    }
    await rider.press('safety_call_police_cancel');
    await pass(10_000);
    expect([policeCalls(), isTold()]).toEqual([0, false]);
  });
});

test('who asks for the police before the app has started up gets them', async () => {
  await (await saidSafe())();
  await pass(1000);
  await rider.press('safety-tool-CallPolice');
  // Resuming comes while the countdown already runs, with the earlier SOS ended. It must not stop
  // the call.
  await act(async () => resumeSos());
  await pass(7000);
  expect(policeCalls()).toBe(1);
});

test('who shakes the phone while the police are being called after “I am safe” still gets them', async () => {
  await saidSafe();
  await rider.press('safety-tool-CallPolice');
  // Not awaited, so the shake falls into the countdown. It must neither stop the call nor add a
  // third alarm.
  void shakePhone();
  await pass(7000);
  expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow', 'Police']]);
});

test('beside an SOS that runs, a call to the police makes no second one', async () => {
  await rider.press('safety-tool-CallPolice');
  await pass(10_000);
  expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow']]);
});
