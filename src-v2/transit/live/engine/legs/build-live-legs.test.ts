/*
 * Checks two rules about live legs on sample journeys: when a covering pass is shown beside a
 * ticket, and where the ends of a leg get a name or a position that the leg itself lacks. The
 * first goes through `buildLiveLegs`, the second through `planLeg` alone.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { legBy, line, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import type { PlannedLeg } from '../../../journey/live-leg';
import { buildLiveLegs } from './build-live-legs';
import { planLeg } from './planned-leg';

test.each([
  ['ACTIVE', false],
  ['CANCELLED', true],
] as const)(
  'beside a ticket that is %s, a pass that covers the ride is shown: %s',
  (contents, isPassShown) => {
    const [, metro] = metroJourney.legs as LegInfo[];
    const leg = {
      ...metro,
      hasApplicablePasses: true,
      bookingStatus: { tag: 'FRFSTicket', contents },
    } as LegInfo;
    // A bare plan is enough here: a missing duration or distance counts as 0, and spreading the
    // missing `latLong` of the origin adds nothing.
    const plan = () => ({ legOrder: '1', origin: {} }) as PlannedLeg;
    expect(buildLiveLegs([leg], plan)[0]?.hasApplicablePasses).toBe(isPassShown);
  },
);

test('an end of a leg that came without a name or a position has those of its street and its route', () => {
  const { legs } = sampleJourney;
  expect(legs.map(leg => planLeg(leg, {}).origin.stationName)).toEqual(['MG Road', 'Trinity', 'Majestic']);

  const stops = [stopNamed('A'), stopNamed('B')];
  // Keeps just the code and name of each stop, so the positions expected below can't come from the
  // leg's own line.
  const [originStop, destinationStop] = stops.map(({ code, name }) => ({ code, name }));
  const metro = legBy('Metro', 1, { routeInfo: [{ ...line(1, 'A', 'B'), originStop, destinationStop }] });
  const { origin, destination } = planLeg(metro, { route: { stops, waypoints: [] } });
  const { lat, lon } = stopNamed('A');
  expect([origin.latLong, destination.latLong]).toEqual([
    { lat, lon },
    { lat, lon },
  ]);
});
