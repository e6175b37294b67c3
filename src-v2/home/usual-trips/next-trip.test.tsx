/*
 * Follows one rendered `useNextTrip` through a change of trip, a lost network and a screen out of
 * sight, with a faked backend and time moved on by hand. The steps build on each other: each
 * starts from the state that the one before has left.
 */
import { backend, noNetwork } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import type { QuickTripSuggestion } from '../quick-trips/quick-trip-suggestions';
import { useNextTrip } from './use-next-trip';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`. The value is read on each call, so a change takes effect at the next
 * render.
 */
let mockIsInFront = true;
jest.mock('@/app/routes/use-is-in-front', () => ({ useIsInFront: () => mockIsInFront }));

const CALL = 'POST /multimodal/routeServiceability';
/**
 * The code doubles as the stop's name, so `stopName` tells which trip the card is for.
 */
const tripFrom = (code: string) =>
  ({
    directBooking: {
      vehicleType: 'BUS',
      routeCode: 'R',
      fromStop: { code, name: code },
      toStop: { code: 'END', name: 'End' },
    },
  }) as QuickTripSuggestion;
/**
 * One tracked bus and no schedules, so a time can only be a live one: 300 seconds become 5
 * minutes.
 */
const arrivesIn = (stop_id: string, eta_seconds: number) => ({
  legs: [
    {
      legOrder: 0,
      routeWithLiveVehicles: [
        {
          routeCode: 'R',
          routeShortName: 'R',
          schedules: [],
          liveVehicles: [
            {
              locationUTCTimestamp: '',
              number: '1',
              position: { lat: 1, lon: 1 },
              serviceTierType: 'ORDINARY',
              eta: [{ stop_id, eta_seconds, arrival_time: 0, arrival_time_unix: 0 }],
            },
          ],
        },
      ],
    },
  ],
});

test('the card never tells another trip’s time or one of minutes ago, and asks for none while nobody sees it', async () => {
  freshApp();
  backend.answer(CALL, arrivesIn('A', 300));
  const { result, rerender } = renderHookInApp(useNextTrip, tripFrom('A'));
  await pass(100);
  expect(result.current?.etaMinutes).toBe(5);

  // Holding the answer back makes the moment between two trips visible: the card already names
  // stop B, but must not keep the 5 minutes of stop A.
  const held = backend.hold(CALL);
  rerender(tripFrom('B'));
  await pass(100);
  expect([result.current?.stopName, result.current?.etaMinutes]).toEqual(['B', undefined]);
  held[0]?.answer(arrivesIn('B', 120));
  await pass(100);
  expect(result.current?.etaMinutes).toBe(2);

  backend.answer(CALL, noNetwork);
  await pass(2 * 60_000);
  expect(result.current?.etaMinutes).toBeUndefined();
  backend.answer(CALL, arrivesIn('B', 120));
  await pass(30_000);
  expect(result.current?.etaMinutes).toBe(2);

  // Changing the variable renders nothing by itself, hence the rerender. What was sent before is
  // forgotten only after it, so that just the following minute counts.
  mockIsInFront = false;
  rerender(tripFrom('B'));
  backend.forgetSent();
  await pass(60_000);
  expect(backend.calls()).toEqual([]);
});
