/*
 * Checks which stop a rider is told to leave at when the app knows too little to say it plainly.
 * The first test plays a whole metro ride through the rendered app, and every request fails from
 * the moment the rider begins to follow it. The second leaves the screens out, loads a made-up bus
 * route for one leg and looks at the plan drawn from it.
 */
import { legBy } from '@/devtools/journey-simulation/sample-legs';
import { boughtJourneys } from '@/devtools/mock-backend/tickets/purchases';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { refreshStoredJourney } from './engine/journey-actions';
import { planLeg } from './engine/legs/planned-leg';
import { loadLegSources, storedSourcesOf } from './engine/tracking/leg-sources';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
jest.setTimeout(240_000);

test('who follows their metro ride first without a line isn’t sent out at the next station', async () => {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'cancel-ticket') as Promise<void>);
  await settled(refreshStoredJourney(boughtJourneys().at(-1)?.id ?? ''));
  await rider.sees('ticket-follow-journey', 10_000);
  // The line goes only after the ticket is on screen, as the journey itself has to be fetched
  // first. From here on following, checking in and picking a station have to work with what is
  // stored.
  backend.answer('*', noNetwork);
  for (const sign of [
    'ticket-follow-journey',
    'new_live_journey_check_in',
    'check-in-confirm',
    'confirm-station-0',
  ])
    await rider.press(sign);
  await pass(60_000);
  await rider.press((await rider.sees('popup-follow')) ? 'popup-follow' : 'view-details');
  expect(await rider.sees(/^Get off at Majestic$/, 5000)).toBe(true);
  // Three stations lie between MG Road and Majestic.
  expect(await rider.sees(/^Get off at the next stop$/)).toBe(false);
});

test('on a round trip to its terminus, nobody is told that it is the next stop', async () => {
  freshApp();
  // The letters give the latitudes, 13.55 for A up to 13.58 for D. Both A's are alike in code and
  // place, so only their order tells them apart.
  const stops = ['A', 'B', 'C', 'D', 'A'].map(name => ({
    code: name,
    name,
    lat: 12.9 + name.charCodeAt(0) / 100,
    lon: 77.6,
  }));
  const [start, boarding] = stops;
  backend.answer('GET /frfs/route/:code/', {
    code: 'R',
    shortName: 'R',
    longName: 'R',
    startPoint: { lat: 13, lon: 77 },
    endPoint: { lat: 13, lon: 77 },
    stops,
    waypoints: stops.map(({ lat, lon }) => ({ lat, lon })),
  });
  // The rider boards at B, index 1, and leaves at A. A search for the code A from the front finds
  // index 0, before they board, and not index 4.
  const leg = legBy('Bus', 0, { routeCode: 'R', originStop: boarding, destinationStop: start });
  await settled(loadLegSources(leg, 'Bangalore'));
  expect(planLeg(leg, storedSourcesOf(leg)).lacksStops).toBe(true);
});
