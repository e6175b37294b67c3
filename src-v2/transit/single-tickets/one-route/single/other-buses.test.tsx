/*
 * Drives the ticket screen through its sheet of other buses against a stub backend. Each test
 * starts from bus 335E with two stops chosen, and those that open the sheet first set the answer
 * of routeAvailability, then press through it. What counts is the body of the last fare search and
 * what the rider sees afterwards.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import { timeOfDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { refreshTransportData } from '../../../network/load-transport-data';
import { stopsOfRoute } from '../../../network/route-stops';
import { getTransportData } from '../../../network/transport-data-store';
import { SingleModeTicketBooking } from './SingleModeTicketBooking';

afterEach(cleanupAsync);

/**
 * The network has to be loaded before the route can be looked up in it, so the refresh is settled
 * first.
 */
const onRoute335 = async () => {
  await startStory('transit');
  await settled(refreshTransportData());
  const data = getTransportData();
  const route = data?.routes.find(({ shortName }) => shortName === '335E');
  if (!data || !route) throw new Error('There is no bus 335E');
  // Takes the first, second and fourth stops. The second is where a moved ticket should begin, and
  // still lies before the destination.
  const [from, next, , to] = stopsOfRoute(data, route);
  return { route, from, next, to };
};

const showTicket = ({ route, from, to }: Awaited<ReturnType<typeof onRoute335>>) =>
  renderInApp(
    <SingleModeTicketBooking
      routeCode={route.code}
      selectedSourceStopCode={from?.code}
      selectedDestinationStopCode={to?.code}
    />,
  );

test('a bus whose route the stored network lacks is sold all the same', async () => {
  const stops = await onRoute335();
  const { from, to } = stops;
  const bus = {
    routeCode: 'new-route',
    routeLongName: 'To Majestic',
    routeShortName: '999',
    routeTimings: [],
  };
  // The code new-route is in this answer but not in the stored network, so the ticket must carry
  // over the rider's two stops instead of looking them up.
  backend.answer('POST /multimodal/routeAvailability', { availableRoutes: [{ ...bus, source: 'LIVE' }] });
  showTicket(stops);
  await rider.press('other-buses');
  await rider.press(/999/);
  await rider.press('leg-choice-confirm');
  await pass(1000);
  expect(backend.bodies('POST /frfs/search').at(-1)).toMatchObject({
    routeCode: 'new-route',
    fromStationCode: from?.code,
    toStationCode: to?.code,
  });
  // The name can only come from the chosen bus, as there is no stored route to give it.
  expect(await rider.sees(/999/)).toBe(true);
});

test('the other buses come nearer while their list is open, and are gone once they have left', async () => {
  const stops = await onRoute335();
  // Timings are seconds since the city's midnight, while the clock gives milliseconds: hence the
  // division before the minutes are added.
  const inMinutes = (minutes: number) => timeOfDayInCity(serverNow()) / 1000 + minutes * 60;
  const bus = { routeCode: 'R', routeShortName: '999', routeTimings: [inMinutes(6), inMinutes(20)] };
  backend.answer('POST /multimodal/routeAvailability', {
    availableRoutes: [{ ...bus, routeLongName: 'To Majestic', source: 'LIVE' }],
  });
  showTicket(stops);
  await rider.press('other-buses');
  const minute = 60_000;
  const seen = [];
  // The waits add up. After one second the buses are still shown at 6 and 20 minutes, after three
  // more minutes at 3 and 17, and after nine in all the first has left and the second is 11
  // minutes away.
  for (const wait of [1000, 3 * minute, 6 * minute]) {
    await pass(wait);
    seen.push(screen.getByText(/^Live: /).props.children);
  }
  expect(seen).toEqual(['Live: 6 min, 20 min', 'Live: 3 min, 17 min', 'Live: 11 min']);
});

test('another kind of bus on the same route gets a ticket of its own, or none', async () => {
  const stops = await onRoute335();
  const { route } = stops;
  const bus = {
    routeCode: route.code,
    routeLongName: 'To Majestic',
    routeShortName: '335E',
    routeTimings: [],
  };
  backend.answer('POST /multimodal/routeAvailability', {
    availableRoutes: [
      { ...bus, source: 'GTFS', serviceTierType: 'ORDINARY', serviceTierName: 'Ordinary' },
      { ...bus, source: 'GTFS', serviceTierType: 'AC', serviceTierName: 'AC' },
    ],
  });
  showTicket(stops);
  // The ordinary ticket must be on sale first, or its absence at the end would prove nothing about
  // the change to AC.
  expect(await rider.sees('ticket-total', 20_000)).toBe(true);
  await rider.press('other-buses');
  await rider.press(/335E.*AC/);
  await rider.press('leg-choice-confirm');
  await pass(10_000);
  expect(backend.bodies('POST /frfs/search').at(-1)).toMatchObject({ serviceTier: 'AC' });
  // The demo sells only ordinary tickets there.
  expect(await rider.sees('ticket-total')).toBe(false);
  expect(await rider.sees('fare-retry')).toBe(true);
});

test.each([false, true])(
  'where the ticket begins at another stop (%s), the rider reads which',
  async isMoved => {
    const stops = await onRoute335();
    turn('setSwitch', 'routeMovesStop', isMoved);
    showTicket(stops);
    expect(await rider.sees('ticket-total', 20_000)).toBe(true);
    const notice = new RegExp(`^Bus 335E doesn’t stop where you chose. Board it at ${stops.next?.name}.$`);
    // The notice has to be absent in the false case too, so one expectation serves both.
    expect(await rider.sees(notice)).toBe(isMoved);
  },
);
