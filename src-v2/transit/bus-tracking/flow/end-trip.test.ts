/*
 * Checks when the arrival of a bus also completes the whole journey. Each test starts the app at
 * home, runs `endTrip` and counts the calls to the `complete` endpoint. `endTrip` resolves to true
 * in all cases, because a journey that goes on isn't a failure.
 */
import { metroJourney } from '@/api/samples/journeys';
import { dispatch } from '@/app/store/store';
import { booked, legBy, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { journeyActions } from '../../journey/journey-slice';
import { endTrip } from './booked-trip-actions';

test('a journey whose legs the phone doesn’t know goes on if a ride follows the bus', async () => {
  await startStory('home');
  const { journeyId } = sampleJourney;
  // No legs are put in the store, so `endTrip` has to load them from this answer.
  backend.answer('GET /multimodal/:id/booking/info', metroJourney);
  expect(await settled(endTrip({ journeyId, legOrder: 0 } as Parameters<typeof endTrip>[0]))).toBe(true);
  expect(backend.calls('POST /multimodal/:id/complete')).toHaveLength(0);
});

test.each([
  ['goes on while a driver is being asked', 'TaxiEstimate DRIVER_QUOTE_REQUESTED', 0],
  ['goes on while a driver is on the way', 'TaxiRide NEW', 0],
  ['ends once the ride to the bus is over', 'TaxiRide COMPLETED', 1],
])('a journey whose last bus has arrived %s', async (_, taxi, completions) => {
  await startStory('home');
  const { journeyId } = sampleJourney;
  // The taxi has order 0 and the bus order 1, so no leg follows the bus and the taxi's status
  // alone decides the outcome.
  const legs = [legBy('Taxi', 0, {}, { bookingStatus: booked(taxi) }), legBy('Bus', 1, {})];
  dispatch(journeyActions.setJourneyResp({ id: journeyId, payload: { ...sampleJourney, legs } }));
  // Used in the last case, the one that expects a completion.
  backend.answer('POST /multimodal/:id/complete', {
    journeyChangeLogCounter: 0,
    journeyStatus: 'COMPLETED',
    legs: [],
  });
  expect(await settled(endTrip({ journeyId, legOrder: 1 } as Parameters<typeof endTrip>[0]))).toBe(true);
  expect(backend.calls('POST /multimodal/:id/complete')).toHaveLength(completions);
});
