/*
 * Checks what routeServiceability answers about shuttles on the loaded network. The time is handed
 * in with the world, so each case picks its own moment. The first test goes through a whole day
 * for one pair of stops, and the second asks about two stops that have to be replaced by others
 * nearby.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { routeServiceability } from '../bus-tracking/route-serviceability';
import { loadNetwork, type World } from '../transit/world';

/**
 * Months count from 0, so this is 8 June 2026 at midnight in the local time zone.
 */
const MIDNIGHT = new Date(2026, 5, 8).getTime();
const MINUTE = 60_000;

test('at any hour a shuttle leaves within 30 minutes, one has 2 seats and one has passed', async () => {
  const network = await loadNetwork();
  const codeOf = (name: string) => network.stops.find(stop => stop.name === name)?.code ?? '';
  const stops = { sourceStopCode: codeOf('MG Road Metro'), destinationStopCode: codeOf('Bellandur') };
  // Steps of 47 minutes give 31 moments from 00:03 to 23:33. As 47 and 60 share no factor, the
  // minute within the hour differs from step to step.
  for (let minute = 3; minute < 1440; minute += 47) {
    const now = MIDNIGHT + minute * MINUTE;
    const world: World = { network, now, conditions: { shuttlesAround: now } };
    const answer = routeServiceability(world, {
      ...stops,
      allowUpcomingTrips: true,
      allowClusteredStops: true,
    });
    // Flattens legs, routes and schedules into one list of trips. A trip without an arrival at the
    // source stop gets 0, which keeps it out of the checks for at > 0.
    const trips = answer.legs.flatMap(leg =>
      leg.routeWithLiveVehicles.flatMap(route =>
        route.schedules.map(({ eta = [], availableSeats }) => ({
          at: eta.find(({ stop_id }) => stop_id === route.overrideSourceStopCode)?.eta_seconds ?? 0,
          unix: eta[0]?.arrival_time_unix ?? 0,
          availableSeats,
        })),
      ),
    );
    // Half an hour in seconds, with two minutes of tolerance: 1920.
    expect(trips.some(({ at }) => at > 0 && at < 1800 + 120)).toBe(true);
    expect(trips.some(({ unix }) => unix * 1000 < now)).toBe(true);
    expect(trips.some(({ at, availableSeats }) => at > 0 && availableSeats === 2)).toBe(true);
    // Trips are told apart by their local day of the month, and at least eight different days have
    // to appear.
    const days = new Set(trips.map(({ unix }) => new Date(unix * 1000).getDate()));
    expect(days.size).toBeGreaterThanOrEqual(8);
  }
});

test('stops that no shuttle calls at are answered with the nearest pair of one line', async () => {
  const network = await loadNetwork();
  const stopAt = (name: string) => network.stops.find(stop => stop.name === name);
  const [from, to] = [stopAt('Residency Road'), stopAt('HSR Layout Park')];
  const answer = routeServiceability(
    { network, now: MIDNIGHT, conditions: { shuttlesAround: MIDNIGHT } },
    {
      sourceStopCode: from?.code,
      destinationStopCode: to?.code,
      allowUpcomingTrips: true,
      allowClusteredStops: true,
    },
  );
  const { effectiveSourceStop = '', effectiveDestinationStop = '' } = answer.effectiveStops ?? {};
  const [source, destination] = [effectiveSourceStop, effectiveDestinationStop].map(code =>
    network.stop(code),
  );
  expect(answer.legs[0]?.routeWithLiveVehicles.map(({ routeTag }) => routeTag)).toContain('Metro_feeder');
  // Narrows the four stops for the compiler and ends the test with a plain message if one wasn't
  // found, before distances are measured.
  if (!from || !to || !source || !destination) throw new Error('A stop is missing');
  expect(distanceMetres(from, source)).toBeLessThan(2500);
  expect(distanceMetres(to, destination)).toBeLessThan(2500);
});
