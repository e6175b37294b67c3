/*
 * Checks how the network snapshot is fetched, kept, expired and replaced, and how nearby stops,
 * leg routes and route lines are worked out from it or from small samples. The tests run the real
 * loading code against a fake backend, whose recorded requests show when the network was used and
 * which version was sent. Before each test the rider is signed in, memory is emptied and the city
 * is Bangalore; tests then move the clock or the city themselves.
 */
import { act } from '@testing-library/react-native';
import { globalCache } from '@/app/cache/in-memory-cache';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { legBy } from '@/devtools/journey-simulation/sample-legs';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { getFrfsRoute } from './leg-route';
import { loadTransportData } from './load-transport-data';
import { findNearbyStations } from './nearby-stations';
import { processWaypoints } from './route-line';
import { PUBLIC_TRANSPORT_DATA_KEY } from './stored-network';
import { getTransportData, TRANSPORT_CACHE_TTL_MS } from './transport-data-store';
import { usePublicTransportUtils } from './use-public-transport-utils';

const SNAPSHOT = 'GET /publicTransport/data';
/**
 * An undefined entry stands for a request that named no held version.
 */
const sentVersions = () => backend.sent(SNAPSHOT).map(({ query }) => query.publicTransportConfigVersion);
/**
 * Empties the memory cache alone, so the copy in the device's storage is still there to be read.
 */
const restart = () => globalCache.clear();
/**
 * One millisecond past the limit, which outdates the stored confirmation as well as the copy in
 * memory.
 */
const passDay = () => jest.setSystemTime(Date.now() + TRANSPORT_CACHE_TTL_MS + 1);
const moveTo = (city: string) => act(() => void dispatch(sessionActions.setOperatingCity(city)));

beforeEach(async () => {
  await signedInRider();
  restart();
  moveTo('bangalore');
});

// Two users of the hook in one render must lead to a single request. The lower-case code also
// shows that the lookup ignores letter case.
test('screens that open before the snapshot share one request, and follow it and the city', async () => {
  const { result } = renderHookInApp(() => [usePublicTransportUtils(), usePublicTransportUtils()]);
  await eventually(() => expect(result.current[1]?.getStationByCode('mgr')?.code).toBe('MGR'));
  expect(sentVersions()).toEqual([undefined]);

  // With the new city's request refused, the stations of the old one must vanish rather than
  // linger.
  backend.answer(SNAPSHOT, refusal(400));
  moveTo('chennai');
  await pass(1000);
  expect(result.current[0]?.getStationByCode('MGR')).toBeUndefined();
  // The set ignores how many requests were made, but fails if one of them sent Bangalore's version
  // for another city.
  expect(new Set(sentVersions())).toEqual(new Set([undefined]));
});

// Such a city is sent as no city at all, yet it is still told apart from Bangalore on the device.
test('a city that the calls don’t list keeps none of the stops of the one before', async () => {
  await settled(loadTransportData());
  moveTo('tampere');
  backend.answer(SNAPSHOT, refusal(400));
  await settled(loadTransportData().catch(() => undefined));
  expect(getTransportData()).toBeUndefined();
  backend.answer(SNAPSHOT);
  await settled(loadTransportData());
  restart();
  await settled(loadTransportData());
  // Three requests for four loads: Bangalore's, the refused one and the one that succeeded. The
  // load after the restart is served from storage.
  expect(backend.sent(SNAPSHOT).map(({ query }) => query.city)).toEqual([
    '"Bangalore"',
    undefined,
    undefined,
  ]);
  expect(getTransportData()).toBeDefined();
});

// The second load sends nothing because the snapshot was confirmed within the day.
test('the stored snapshot serves after a restart, without a network and after its day in memory; once a day a newer one is asked for', async () => {
  await settled(loadTransportData());
  restart();
  await settled(loadTransportData());
  expect(sentVersions()).toEqual([undefined]);

  backend.answer(SNAPSHOT, noNetwork);
  restart();
  passDay();
  await settled(loadTransportData().catch(() => undefined));
  // The request names the held version even though it then fails for want of a network.
  expect(sentVersions().at(-1)).toBe('bangalore-1');
  // The memory copy has expired again, so this read has to come from storage, whatever its age.
  passDay();
  expect(getTransportData()?.stations.length).toBeGreaterThan(500);
});

test('an answer of the held version without stops changes nothing, one with corrected stops is taken over, and a damaged copy is fetched whole', async () => {
  await settled(loadTransportData());
  restart();
  passDay();
  // The same version with no lists in the answer must leave the held routes in place.
  backend.answer(SNAPSHOT, { publicTransportConfigVersion: 'bangalore-1' });
  await settled(loadTransportData());
  expect(getTransportData()?.routes).not.toEqual([]);

  passDay();
  // One station under the same version: the list is replaced by it, not merged with it.
  const corrected = { ...getTransportData()?.stations[0], name: 'Kengeri Terminal' };
  backend.answer(SNAPSHOT, { publicTransportConfigVersion: 'bangalore-1', stations: [corrected] });
  await settled(loadTransportData());
  expect(getTransportData()?.stations.map(({ name }) => name)).toEqual(['Kengeri Terminal']);

  restart();
  backend.answer(SNAPSHOT);
  // Broken JSON under the snapshot's key, while the stored version stays. The last request must
  // not send that version, or the backend could answer without the data.
  keyValueStore.set(PUBLIC_TRANSPORT_DATA_KEY, '{"stations": [');
  await settled(loadTransportData());
  expect(sentVersions()).toEqual([undefined, 'bangalore-1', 'bangalore-1', undefined]);
  expect(getTransportData()?.routes).not.toEqual([]);
});

test('the spatial index finds what a scan finds', async () => {
  await settled(loadTransportData());
  const stations = getTransportData()?.stations ?? [];
  // Default radius, a type with a limit, and a wide radius with both.
  for (const [radius, type, limit] of [[800], [undefined, 'metro', 3], [5000, 'BUS', 10]] as const) {
    const around = (list: typeof stations) => findNearbyStations(12.975, 77.606, list, radius, type, limit);
    // The first call gives an index the chance to be built for this very array; the copy in the
    // comparison is a different array with the same stations.
    around(stations);
    expect(around(stations)).toEqual(around([...stations]));
    // Guards against two empty results passing as equal.
    expect(around(stations).length).toBeGreaterThan(2);
  }
});

test('a route is fetched until it has come once, and cut to the stops of the leg', async () => {
  const ROUTE = 'GET /frfs/route/:code/';
  const point = { lat: 1, lon: 1 };
  const stops = ['A', 'B', 'C', 'D'].map(code => ({ code }));
  const route = { code: 'r', shortName: '1', longName: '', startPoint: point, endPoint: point, stops };
  // The first request is refused and the second answered. The third ride sends none, hence two
  // calls for three rides.
  backend.answer(ROUTE, refusal(400), route);
  const ride = (from: string, to: string) => {
    const leg = legBy('Bus', 0, {
      routeCode: 'r',
      originStop: { code: from },
      destinationStop: { code: to },
    });
    return settled(getFrfsRoute(leg, 'Bangalore'));
  };
  expect(await ride('B', 'C')).toBeUndefined();
  // B to C is the slice from 1 to 3 of A, B, C, D, while the last stop remains the end of the
  // whole route. Riding C to B turns the order round, so that end becomes A.
  expect(await ride('B', 'C')).toMatchObject({ stops: stops.slice(1, 3), lastStop: { code: 'D' } });
  expect(await ride('C', 'B')).toMatchObject({
    stops: [{ code: 'C' }, { code: 'B' }],
    lastStop: { code: 'A' },
  });
  expect(backend.calls(ROUTE)).toHaveLength(2);
});

// The line has points at latitudes 0 to 5. From 1.1 to 4.1 the points 2 and 3 remain between the
// leg's own ends; the other way round, 4 down to 1 remain.
test('a route’s line is cut between the ends of a leg, in either direction', () => {
  const at = (lat: number) => ({ lat, lon: 0 });
  const cut = (from: number, to: number) =>
    processWaypoints('Bus', [0, 1, 2, 3, 4, 5].map(at), at(from), at(to)).coordinates.map(
      each => each.latitude,
    );
  expect(cut(1.1, 4.1)).toEqual([1.1, 2, 3, 4.1]);
  expect(cut(4.1, 1.1)).toEqual([4.1, 4, 3, 2, 1, 1.1]);
});
