import { act, fireEvent, screen } from '@testing-library/react-native';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { backend, noNetwork } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

jest.setTimeout(120_000);

const CONFIRM_DROP = 'POST /edit/result/:id/confirm';
const POSITION = 'POST /ride/:id/driver/location';

async function openRide(story = 'driver-on-the-way') {
  await startStory(story);
  turn('setDriving', false);
  await renderApp();
  expect(await rider.sees('trip-pickup', 20_000)).toBe(true);
}

async function chooseWhitefield() {
  await rider.press('trip_details_edit_drop');
  await rider.type('place-choice-input', 'whitef');
  await rider.press(/^Whitefield$/);
}

const toastComes = (toast: string) => eventually(() => expect(toasts()).toContain(toast), 30_000);

describe('a new destination', () => {
  test('changes only on the rider’s press, and two quick presses send once', async () => {
    await openRide();
    await chooseWhitefield();
    expect(await rider.sees('revised-fare', 10_000)).toBe(true);
    expect(mockTrip.get().drop?.title).toBe('Koramangala');
    const button = screen.getByTestId('edit_destination_confirm');
    act(() => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
    await toastComes('DestinationUpdated');
    expect(backend.bodies(CONFIRM_DROP)).toHaveLength(1);
  });

  test('counts as made when the answer was lost but the booking shows it', async () => {
    await openRide();
    await chooseWhitefield();
    await rider.sees('revised-fare', 10_000);
    mockTrip.update({ drop: { id: 'new', title: 'Whitefield', lat: 12.9698, lon: 77.75 } });
    backend.answer(CONFIRM_DROP, noNetwork);
    await rider.press('edit_destination_confirm');
    await toastComes('DestinationUpdated');
  });

  test.each([
    ['refusesNextChange', 'Your driver can’t take this change'],
    ['revisedFareNeverComes', 'No connection. Check your internet and try again.'],
  ])('leads back to the list with %s', async (name, toast) => {
    await openRide();
    turn('setSwitch', name, true);
    await chooseWhitefield();
    await toastComes(toast);
    expect(await rider.sees('place-choice-input')).toBe(true);
  });

  test('is not offered again once its attempts are used up', async () => {
    await openRide();
    mockTrip.update({ edits: { drop: 2 } });
    await chooseWhitefield();
    await toastComes('Youhavereachedthemaximumnumberofattemptstochangethedroplocation');
    await pass(1000);
    await rider.press('trip_details_edit_drop');
    expect(await rider.sees('edit-destination', 1000)).toBe(false);
  });
});

test('the rider keeps the driver when no better one is found', async () => {
  await openRide();
  turn('setSwitch', 'noBetterDriver', true);
  await rider.press('better-driver-search');
  expect(await rider.sees(/^No closer driver was found$/, 35_000)).toBe(true);
});

test('Fleet Engine spares the poll beyond its first token, and the poll takes over when it falls silent', async () => {
  await openRide('ride-fleet-engine');
  await pass(5000);
  const polls = backend.bodies(POSITION).length;
  await pass(140_000);
  expect(backend.bodies(POSITION)).toHaveLength(polls);
  turn('setSwitch', 'fleetEngineIsSilent', true);
  await pass(14_000);
  expect(backend.bodies(POSITION).length).toBeGreaterThan(polls);
});
