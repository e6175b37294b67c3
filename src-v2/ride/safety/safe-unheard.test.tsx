import { act } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { wait } from '@/app/async/wait';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import { activateSos, cancelSos } from '@/safety/sos/countdown';
import { selectSos } from '@/safety/sos/sos-slice';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { expoNotifications, phonePushes } from '@/testing/fake-notifications';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

const MARK_SAFE = 'POST /sos/markRideAsSafe/:id/';
const sos = () => selectSos(store.getState());
const openAlarms = () => mockAlarms.list().filter(({ status }) => status === 'Pending');
const shake = async () => {
  void shakePhone();
  await pass(2000);
};

/**
 * Clears the pushes first, so that a notification planned in an earlier test doesn't count in this
 * one. It returns only once the backend has given the SOS its id.
 */
async function raise() {
  phonePushes.reset();
  fakeLocationService();
  await startStory('safety');
  await renderApp();
  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  await eventually(() => expect(sos().sosId).toBeTruthy(), 20_000);
}

async function sayThatIAmSafe() {
  await rider.press('safety_mark_safe');
  await rider.press('safety-confirm-yes-btn');
}

test.each([
  ['shakes the phone', shake],
  ['presses SOS', () => rider.press('safety_sos_button')],
])(
  'who needs help again after “I am safe”, whose answer got lost with the line, %s and gets a new SOS',
  async (_, ask) => {
    await raise();
    const { sosId } = sos();
    // While the SOS runs and nothing has been said, a shake changes nothing: the id stays and no
    // SOS button is offered. That sets the baseline for the same gesture later on.
    await shake();
    expect([sos().sosId, await rider.sees('safety_sos_button')]).toEqual([sosId, false]);
    backend.answer('*', noNetwork);
    await sayThatIAmSafe();
    // The backend has heard it, and its answer got lost.
    mockAlarms.change(sosId ?? '', { status: 'Resolved' });
    await pass(80_000);
    expect(await rider.sees('sos-safeUnheard')).toBe(true);

    await ask();
    await pass(8000);
    // The line is still down, so the new SOS runs on the phone without an id. An id here would
    // mean that the old, resolved SOS had been taken for the new one.
    expect([sos().sosStage, sos().sosId]).toEqual(['Activated', undefined]);
    backend.answer('*');
    await pass(20_000);
    expect(openAlarms().map(({ id }) => id)).toEqual([sos().sosId]);
    expect(await rider.sees('safety_sos_button')).toBe(false);
  },
);

test('who puts the phone away after “I am safe”, which never arrives, hears that their SOS may go on, until it is over', async () => {
  await raise();
  backend.answer(MARK_SAFE, noNetwork);
  await sayThatIAmSafe();
  await pass(10 * 60_000);
  expect(openAlarms()).toHaveLength(1);
  // The defaults leave `id` and `notice` undefined if nothing is planned, so the expectation below
  // fails rather than the destructuring.
  const [[id, notice] = []] = Object.entries(phonePushes.planned);
  expect(notice?.content).toMatchObject({
    title: 'Do you still need help?',
    body: 'We haven’t heard that your SOS is over. If you need help, press SOS.',
  });

  await rider.press('safety_back');
  await rider.press('tab-HomeTab');
  expect([await rider.sees('at-hand-sos'), await rider.sees(/^SOS is active$/)]).toEqual([true, false]);
  // The key of the planned notice serves as its type in the tap, which has to lead back to the
  // tools.
  phonePushes.tap({ notification_type: id ?? '' });
  await pass(2000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('safetyTools');
  expect(await rider.sees('sos-safeUnheard')).toBe(true);
  backend.answer(MARK_SAFE);
  await sayThatIAmSafe();
  await pass(2000);
  expect([openAlarms(), phonePushes.planned]).toEqual([[], {}]);
});

test('after “I am safe” there is no second SOS button, unless the answer takes long', async () => {
  await raise();
  backend.delay(MARK_SAFE, 20_000);
  await sayThatIAmSafe();
  await pass(2000);
  expect([await rider.sees('sos-active'), await rider.sees('safety_sos_button')]).toEqual([true, false]);
  // The answer takes 20 seconds, but the button must be back within about 4.5: the 2 that have
  // passed and up to 2.5 of looking.
  expect(await rider.sees('safety_sos_button', 2500)).toBe(true);
  expect(await rider.sees('sos-safeUnheard')).toBe(true);
});

test('an SOS whose “I am safe” got lost is closed once the line is back, also if the rider has begun and cancelled another one', async () => {
  await raise();
  backend.answer(MARK_SAFE, noNetwork);
  await sayThatIAmSafe();
  await pass(80_000);
  await rider.press('safety_back');
  await shake();
  await act(async () => cancelSos());
  await pass(10_000);
  expect(openAlarms()).toHaveLength(1);
  backend.answer(MARK_SAFE);
  await pass(20_000);
  expect(openAlarms()).toEqual([]);
});

test('who needs help again, and loses the line in the countdown, isn’t called safe until they are', async () => {
  await raise();
  const { sosId } = sos();
  backend.answer(MARK_SAFE, noNetwork);
  await sayThatIAmSafe();
  await pass(80_000);
  backend.answer(MARK_SAFE);
  await shake();
  await pass(2000);
  expect(sos().sosStage).toBe('Activating');
  backend.answer('*', noNetwork);
  await pass(30_000);
  expect(openAlarms().map(({ id }) => id)).toEqual([sosId]);
  backend.answer('*');
  await pass(20_000);
  expect(openAlarms().map(({ id }) => id)).toEqual([sosId, sos().sosId]);
  expect(sos().sosId).not.toBe(sosId);
  await sayThatIAmSafe();
  await pass(20_000);
  expect(openAlarms()).toEqual([]);
});

test('who is safe isn’t told later that their SOS goes on, also where the phone plans that notice slowly', async () => {
  await raise();
  jest.spyOn(expoNotifications, 'setNotificationChannelAsync').mockImplementation(() => wait(2000));
  await sayThatIAmSafe();
  await pass(1000);
  expect(openAlarms()).toEqual([]);
  await pass(5000);
  expect(phonePushes.planned).toEqual({});
});
