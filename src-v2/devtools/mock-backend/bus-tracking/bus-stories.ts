/*
 * Opens the bus tracking screens in a chosen situation, for the stories listed here and for other
 * callers. A story may pair a `prepare` step, which changes a switch or seeds tickets, with an
 * `open` step that navigates. Most bus stories go through `trackBuses`, which turns plain stop
 * names into the stop objects that the screen takes as parameters. Stories about a booking read
 * the last bought journey instead, so their tickets have to be seeded before they open.
 */
import { navigate } from '@/app/routes/navigate';
import { localName } from '@/maps/city/city-names';
import { type BusTrackingParams, buildBusTrackingNavParams } from '@/transit/buses/tracking-params';
import { goToLiveJourney } from '@/transit/live/exits';
import type { Story } from '../mock-feature';
import { boughtJourneys } from '../tickets/purchases';
import { seedLiveTickets } from '../tickets/seeded-tickets';
import { legInfoOf } from '../transit/answers/leg-info';
import { known } from '../transit/network/network';
import { busMeddling } from '../transit/transit-switches';
import { loadNetwork } from '../transit/world';
import { resetMockStop, USE_MOCK } from './stepped-bus';

/** Opens tracking for a route, or without one for a stop. Stops go by their names in the drawn city. */
export async function trackBuses(
  routeCode: string,
  from?: string,
  to?: string,
  more: BusTrackingParams = {},
) {
  const network = await loadNetwork();
  // An empty or unknown code gives no stops here, and names are then looked up in the whole
  // network.
  const onRoute = network.route(routeCode)?.calls.map(call => call.stop) ?? [];
  const stopOf = (wanted = '') => {
    // The route's own stops come first, so when several stops share a name, the one on this route
    // wins. A name that fits no bus stop gives undefined, and the screen opens without that stop.
    const stop = [...onRoute, ...network.stops].find(
      ({ name, vehicleType }) => name === localName(wanted) && vehicleType === 'BUS',
    );
    return stop && { code: stop.code, name: stop.name, lat: stop.lat, lon: stop.lon };
  };
  const search = routeCode
    ? ({ searchType: 'route', routeCode } as const)
    : ({ searchType: 'station' } as const);
  // `more` is spread last so that it can replace the values above it, as the premium story does
  // with `fromScreenType`.
  navigate('busTracking', {
    ...search,
    fromScreenType: 'universalSearch',
    sourceStop: stopOf(from),
    destinationStop: stopOf(to),
    ...more,
  });
}

async function trackBookedBus() {
  const journey = known(boughtJourneys().at(-1));
  const { legExtraInfo: info } = legInfoOf(await loadNetwork(), journey, 0);
  // Only a bus leg can be tracked. For another kind of leg, or when no parameters can be built,
  // nothing opens.
  const params = info.tag === 'Bus' ? buildBusTrackingNavParams(info.contents, journey.id, 0) : undefined;
  if (params) navigate('busTracking', params);
}

export function openSteppedBus() {
  // The switch stays on after the screen has opened, so the serviceability route goes on answering
  // with the stepped bus until the switch is turned off.
  USE_MOCK.set(true);
  resetMockStop();
  navigate('steppedBus');
}

/**
 * Copies each story with an edition added. The inline story at the end of `busStories` stays out
 * of this list and so carries no edition.
 */
const inTeravin = (stories: Story[]): Story[] => stories.map(story => ({ ...story, edition: 'ulvo' }));

const teravinStories = inTeravin([
  {
    id: 'bus-route',
    title: 'Where is my bus?',
    hint: 'Move the buses on by a stop until yours passes, or switch to a similar route',
    open: () => trackBuses('335E-DOWN', 'MG Road Metro'),
  },
  {
    id: 'bus-crowded',
    title: 'Twenty buses on one route',
    prepare: () => busMeddling.update({ crowdedLine: '335E' }),
    open: () => trackBuses('335E-DOWN', 'MG Road Metro'),
  },
  {
    id: 'bus-stop',
    title: 'All buses through a stop',
    hint: 'Add Whitefield as the destination; Hebbal needs two buses',
    // The empty route code makes `trackBuses` search by stop instead of by route.
    open: () => trackBuses('', 'Domlur'),
  },
  {
    id: 'bus-premium',
    title: 'The trips of a premium bus',
    open: () =>
      trackBuses('P-1-UP', 'Marathahalli', 'Whitefield', { fromScreenType: 'premiumBusSourceDestPicker' }),
  },
  {
    id: 'bus-booked',
    title: 'Follow a booked bus',
    hint: 'Move the buses on, stop by stop, until the trip ends',
    prepare: () => seedLiveTickets(['premium']),
    open: trackBookedBus,
  },
  {
    id: 'bus-withdrawn',
    title: 'A route without buses',
    prepare: () => busMeddling.update({ withdrawnLine: 'P-2' }),
    open: () => trackBuses('P-2-UP'),
  },
  {
    id: 'buses-nearby',
    title: 'Buses towards the nearest stop',
    open: () => navigate('busStopRouteTracking'),
  },
]);

export const busStories: Story[] = [
  ...teravinStories,
  {
    id: 'bus-inline',
    title: 'A booked bus in the live tab',
    prepare: () => seedLiveTickets(['bus']),
    open: () => goToLiveJourney(known(boughtJourneys().at(-1)).id),
  },
];
