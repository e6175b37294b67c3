/*
 * Checks that a search which the mock backend started, and not this phone, can be called off from
 * its screen. Each kind of trip runs twice: once with the app started after the search exists, and
 * once with the app already open on the fares of another trip. Either way the rider has to see the
 * search, cancel it, and have the backend end in a cancellation.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { store } from '@/app/store/store';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import type { MockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { hasOneTier } from '@/devtools/mock-backend/ride/ride-switches';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import type { Sign } from '@/testing/ways/way';
import { checkFlowStatus } from '../../lifecycle/flow-status/check-flow-status';

// Drivers are asked at the backend, by a search that this phone learns of.

jest.setTimeout(180_000);
// The `pure` entry of the testing library registers no cleanup of its own, so the app is unmounted
// here.
afterEach(cleanupAsync);

const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};

async function lookUpTrip() {
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
  await sees('confirm-pickup');
  await rider.press('confirm-pickup');
  await sees(/^Slide to book \w/);
}

const searches: [string, Partial<MockTrip>][] = [
  ['for a vehicle that is offered no more', { tierTypes: ['SUV'] }],
  ['for several vehicles, the first of which is offered no more', { tierTypes: ['SUV', 'AUTO_RICKSHAW'] }],
  ['for a cab by the hour', { kind: 'RENTAL', isConfirmed: true }],
];

describe.each(searches)('a search %s is called off', (_, trip) => {
  test.each([false, true])('while the fares of another trip are open: %s', async isChoosing => {
    await startStory('home');
    turn('setNobodyAnswers', true);
    hasOneTier.set(true);
    if (isChoosing) {
      await renderApp();
      await lookUpTrip();
    }
    startMockRide('BOOKING_REQUESTED', trip);
    // An app that is open already has to be told to check the status; one that starts now finds
    // the search while starting.
    if (isChoosing) await act(async () => void checkFlowStatus(true));
    else await renderApp();
    await sees('looking-for-rides');
    await pass(3000);

    // The next look at fares moves the mock on.
    const phases = new Set<string>();
    // The phases are collected at store changes, since the last one may already lie beyond
    // 'RIDER_CANCELLED' when the test looks.
    const stop = store.subscribe(() => phases.add(mockBookings.current().state.currentPhase));
    await rider.press('cancel-search');
    await eventually(() => expect(store.getState().session.isSearchRunning).toBe(false));
    stop();
    expect([...phases]).toContain('RIDER_CANCELLED');
  });
});
