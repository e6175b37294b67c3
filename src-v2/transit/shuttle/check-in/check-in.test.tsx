/*
 * Drives the check-in flow against the mock backend, and the check-in window against chosen times.
 * The flow tests start from bookedSeat, press the hook's actions and wait for the state they
 * should reach. The boarding calls that the backend received show how often, and with which line
 * number, the app tried.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { metroJourney } from '@/api/samples/journeys';
import { getNumberItem } from '@/app/storage/storage';
import { boardingIsRefused } from '@/devtools/mock-backend/bus-boarding/boarding-routes';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, signedInRider, turn } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { readIsCheckedIn, shuttleBookingAdapter } from '../ticket/shuttle-booking';
import { isWithinCheckInWindow, useShuttleCheckInWindow } from './check-in-window';
import { useShuttleCheckInConfirm } from './use-shuttle-check-in-confirm';

const BOARD = 'POST /multimodal/:id/order/:leg/subleg/:sub/setOnboardedVehicleDetails';

/** By which numbers the bus's line was named in the calls. */
const linesTried = () => backend.sent(BOARD).map(({ call }) => /subleg\/(\d)/.exec(call)?.[1]);

afterEach(cleanupAsync);

/**
 * The steps build on each other: seeding gives the journey's id, the loaded journey gives the leg
 * and the vehicle number, and the hook needs them all when it renders.
 */
async function bookedSeat() {
  await signedInRider();
  const [journeyId = ''] = await settled(seedLiveTickets(['shuttle']));
  const journey = await settled(reloadJourney(journeyId));
  const { leg, legOrder, vehicleNumber } = shuttleBookingAdapter(undefined, journey);
  const onCheckedIn = jest.fn();
  const { result } = renderHookInApp(() =>
    useShuttleCheckInConfirm({ journeyId, leg, legOrder, vehicleNumber, onCheckedIn }),
  );
  // Looks up result.current at the moment of the press, so that the action comes from the latest
  // render and checks the latest state.
  const press = (name: 'open' | 'confirm' | 'retry' | 'cancel') => act(() => result.current[name]());
  const reaches = (state: object) => eventually(() => expect(result.current.state).toEqual(state));
  return { press, reaches, onCheckedIn };
}

test('two quick presses check in once, a refusal is told, and the next try hands on the journey as it is then', async () => {
  const { press, reaches, onCheckedIn } = await bookedSeat();
  // Nothing has been asked yet, so this press must leave the flow idle.
  press('confirm');
  await reaches({ type: 'idle' });
  press('open');
  boardingIsRefused.set(true);
  press('confirm');
  // A second call would add more numbers to linesTried below.
  press('confirm');
  press('cancel');
  await reaches({ type: 'error', message: 'This ticket is not valid on this bus' });
  // The backend may count a bus's only line as none, so a refusal is asked about once more.
  expect(linesTried()).toEqual(['1', '0']);
  press('retry');
  await reaches({ type: 'idle' });
  const [[journey]] = onCheckedIn.mock.calls;
  expect(readIsCheckedIn(journey.legs[0])).toBe(true);
  // The refused attempt isn't counted, as the ride is counted only after the boarding call has
  // succeeded.
  expect(getNumberItem('SHUTTLE_RIDE_COUNT')).toBe(1);
});

test('a backend that counts a bus’s only line as 0 checks the rider in, too', async () => {
  const { press, reaches, onCheckedIn } = await bookedSeat();
  backend.answer(BOARD, refusal(400), metroJourney);
  press('open');
  press('confirm');
  await reaches({ type: 'idle' });
  expect(onCheckedIn).toHaveBeenCalledTimes(1);
  expect(linesTried()).toEqual(['1', '0']);
});

test('without a network the rider can try again', async () => {
  const { press, reaches, onCheckedIn } = await bookedSeat();
  backend.answer(BOARD, noNetwork);
  press('open');
  press('confirm');
  // This failure brings no message for the rider, so the state carries an empty one.
  await reaches({ type: 'error', message: '' });
  press('cancel');
  await reaches({ type: 'idle' });
  expect(onCheckedIn).not.toHaveBeenCalled();
});

test('check-in opens half an hour before the trip, and is open where no time is known', () => {
  const settings = { applyCheckInWindow: true, checkInWindowSecs: 1800 };
  // An empty start stands for a missing list here, because undefined would bring in the default of
  // 10:00.
  const at = (clock: string, start: string | undefined = '2026-03-07T10:00:00Z') =>
    isWithinCheckInWindow(start ? [start] : undefined, Date.parse(`2026-03-07T${clock}Z`), settings);
  // 10:00:00 less 1800 seconds is 09:30:00, so one second earlier is still closed.
  expect([
    at('09:29:59'),
    at('09:30:00'),
    at('11:00:00'),
    at('01:00:00', ''),
    at('01:00:00', 'soon'),
  ]).toEqual([...[false, true, true, true, true]]);
  // The clock stands at 0, long before the start, yet without applyCheckInWindow no window is
  // applied.
  expect(isWithinCheckInWindow(['2026-03-07T10:00:00Z'], 0, {})).toBe(true);
});

test('who takes the phone out of the pocket at the stop can check in', async () => {
  freshApp();
  turn('setEdition', 'rombuDuzar');
  // 40 minutes ahead lies outside this edition's window. After the 35 minutes of sleep 5 are left,
  // which lies inside it.
  const startTimes = [new Date(Date.now() + 40 * 60_000).toISOString()];
  const { result } = renderHookInApp(() => useShuttleCheckInWindow(startTimes));
  expect(result.current).toBe(false);
  // The phone sleeps, and its timers with it.
  jest.setSystemTime(Date.now() + 35 * 60_000);
  // One second of timers is enough, as the answer comes from the clock and not from counting
  // ticks.
  await pass(1000);
  expect(result.current).toBe(true);
});
