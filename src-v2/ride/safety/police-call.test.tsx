import { act } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { store } from '@/app/store/store';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { dialled } from '@/devtools/mock-backend/safety/mock-phone';
import { activateSos } from '@/safety/sos/countdown';
import { selectSos } from '@/safety/sos/sos-slice';
import { backend } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

const MARK_SAFE = 'POST /sos/markRideAsSafe/:id/';
const sos = () => selectSos(store.getState());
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
  await eventually(() => expect(looks.length).toBeGreaterThan(0));
  mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
  return () => looks[0]?.answer({ status: 'Resolved', sosState: 'SosActive' });
}
/** “I am safe” is on its way. Gives how its answer comes. */
async function saidSafe() {
  const asked = backend.hold(MARK_SAFE);
  await sayThatIAmSafe();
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
  await eventually(() => expect(sos().sosId).toBeTruthy(), 20_000);
  await pass(1000);
  dialled.set({ list: [] });
});

describe.each([
  ['the safety team has closed it', closedByTeam],
  ['the answer to “I am safe” comes', saidSafe],
])('who calls the police during an SOS, while %s,', (_, begin) => {
  test('gets them, and the safety team hears of that call', async () => {
    const hear = await begin();
    await rider.press('safety-tool-CallPolice');
    await pass(2000);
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
    hear();
    await pass(1000);
    await rider.press('safety_call_police_cancel');
    await pass(10_000);
    expect([policeCalls(), openFlows(), await rider.sees('safety_sos_button')]).toEqual([0, [], true]);
  });
});

test('a call to the police after “I am safe” is reported at once, and a late answer to that doesn’t close it', async () => {
  const hear = await saidSafe();
  await rider.press('safety-tool-CallPolice');
  expect(await rider.sees(/safety team is alerted too/)).toBe(true);
  await pass(8000);
  expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow', 'Police']]);
  hear();
  await pass(60_000);
  expect([sos().sosId, openFlows()]).toEqual([undefined, ['Police']]);
  await sayThatIAmSafe();
  await pass(10_000);
  expect(openFlows()).toEqual([]);
});

test('beside an SOS that runs, a call to the police makes no second one', async () => {
  await rider.press('safety-tool-CallPolice');
  await pass(10_000);
  expect([policeCalls(), openFlows()]).toEqual([1, ['SafetyFlow']]);
});
