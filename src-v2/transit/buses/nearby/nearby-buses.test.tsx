/*
 * Checks the nearby buses from pure helpers up to the rendered row. The first tests feed small
 * made-up arrivals to the functions for wording, line breaks, tiers and sections. The later ones
 * run the polling hook and NearbyBusesRow against a fake backend, with time moved on by pass.
 * Whether the screen is in front comes from a mocked variable that the tests share, so those that
 * poll set it first.
 */
import { act } from '@testing-library/react-native/pure';
import type { PassingRoutes, PassingVehicleInfo } from '@/api/entities/transit/passing-vehicles';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { refreshTransportData } from '../../network/load-transport-data';
import { lookupsIn } from '../../network/network-lookups';
import { clearTransportData, getTransportData } from '../../network/transport-data-store';
import {
  destinationNameOf,
  type NearbyBusArrival,
  serviceTiersOf,
  toNearbyBuses,
  towardsNameOf,
} from './arrivals';
import { etaLabelOf, etaOf } from './bus-eta';
import { NearbyBusesRow } from './NearbyBusesRow';
import { routeNumberLines } from './route-number-lines';
import { toStopDirectionSections } from './stop-directions';
import { useNearbyBusesPoll } from './use-nearby-buses-poll';

/**
 * Seconds since the epoch for a clock time in India on one fixed day. Date.UTC reads the hours as
 * UTC, so the offset is taken off: at(0, 5) is 18:35 UTC on the day before.
 */
const at = (hours: number, minutes: number) => (Date.UTC(2026, 0, 5, hours, minutes) - IST_OFFSET_MS) / 1000;
/**
 * The cast lets a partial arrival pass for whatever type the tested function takes, so a field
 * left out reaches it as undefined.
 */
const bus = (fields: Partial<NearbyBusArrival>) =>
  ({ laterEtaMinutes: [], isScheduled: false, ...fields }) as never;

// The fourth row has both minutes and a time, and the schedule wins. The sixth isn't scheduled but
// has no minutes, so it falls back to its time.
test.each([
  [{ etaMinutes: 0 }, 'arriving now'],
  [{ etaMinutes: -2 }, 'arriving now'],
  [{ etaMinutes: 1 }, 'arriving in 1 minutes'],
  [{ etaMinutes: 5, isScheduled: true, arrivalTimeUnix: at(0, 5) }, 'scheduled at 12:05 AM'],
  [{ isScheduled: true, arrivalTimeUnix: at(12, 0) }, 'scheduled at 12:00 PM'],
  [{ arrivalTimeUnix: at(23, 59) }, 'scheduled at 11:59 PM'],
  [{ isScheduled: true }, ''],
])('%j is told as "%s"', (fields, label) => {
  expect(etaLabelOf(etaOf(bus(fields)))).toBe(label);
});

// "M70CT" could break at 1 or 3, and 3 is nearer to the middle at 2.5. In " 5 - B " the separators
// around the break are dropped from both lines.
test.each([
  ['21G', ['21G']],
  ['M70CT', ['M70', 'CT']],
  ['570-EXT', ['570', 'EXT']],
  ['ABCDEF', ['ABC', 'DEF']],
  ['ABCDE', ['ABC', 'DE']],
  ['12B/C', ['12', 'B/C']],
  [' 5 - B ', ['5', 'B']],
])('the route number %s is written as %j', (routeNumber, lines) => {
  expect(routeNumberLines(routeNumber)).toEqual(lines);
});

test('names lose what leads up to them, and tiers have their order', () => {
  // Only the capitalised " To " splits a name, and a name with nothing after it gives undefined.
  expect(['Central To Airport', 'Central to Airport', ' To ', undefined].map(destinationNameOf)).toEqual([
    'Airport',
    'Central to Airport',
    undefined,
    undefined,
  ]);
  expect(towardsNameOf('TOWARDS  Airport')).toBe('Airport');
  // The repeated AC is merged. ORD and AC have a fixed order, and the two other tiers come after
  // them whatever their place in the input.
  const tiers = ['AC', 'XYZ', 'ORD', 'AC', 'ABC'].map(serviceTier => bus({ serviceTier }));
  expect(serviceTiersOf(tiers)).toEqual(['ORD', 'AC', 'ABC', 'XYZ']);
});

test('a long direction is cut until it is expanded', () => {
  const group = (stopCode: string, count: number) => ({
    stopCode,
    towards: '',
    buses: Array(count).fill(bus({})),
  });
  const shown = (expanded: string[], selectedStopCode?: string) =>
    toStopDirectionSections([group('A', 5), group('B', 3)], {
      selectedStopCode,
      expandedStopCodes: new Set(expanded),
      maxVisibleRoutes: 3,
    }).map(section => [section.routes.length, section.hiddenRouteCount, section.canCollapse]);
  // The numbers are the routes shown, the routes hidden and whether the group can collapse: 5
  // buses with a limit of 3 leave 2 hidden.
  expect(shown([])).toEqual([
    [3, 2, false],
    [3, 0, false],
  ]);
  // Expanding B changes nothing, as its 3 buses fit the limit and there is nothing to collapse.
  expect(shown(['A', 'B'])).toEqual([
    [5, 0, true],
    [3, 0, false],
  ]);
  // No group has the code C, so the selection is ignored and both groups stay.
  expect([shown([], 'B').length, shown([], 'C').length]).toEqual([1, 2]);
});

const NOW = Date.UTC(2026, 0, 5, 6);
/**
 * The arrival lies the given minutes after NOW, in seconds; negative minutes make a bus that has
 * already gone.
 */
const vehicle = (vehicleNumber: string, minutes: number): PassingVehicleInfo => ({
  eta: { arrival_time: 0, arrival_time_unix: NOW / 1000 + minutes * 60, stop_id: 'S' },
  serviceTierType: 'ORDINARY',
  vehicleNumber,
});
const route = (routeCode: string, fields: Partial<PassingRoutes>): PassingRoutes => ({
  routeCode,
  routeShortName: routeCode,
  isLastStop: false,
  liveVehicles: [],
  schedules: [],
  ...fields,
});

test('the row has the next bus of each route that goes on, soonest first', () => {
  const buses = toNearbyBuses(
    [
      route('ends here', { isLastStop: true, liveVehicles: [vehicle('1', 1)] }),
      route('no bus', {}),
      route('live', { liveVehicles: [vehicle('2', 9), vehicle('3', 4)], schedules: [vehicle('4', 20)] }),
      route('timetable', { schedules: [vehicle('6', -1), vehicle('5', 2)] }),
    ],
    { nowMs: NOW, longNameOf: code => `Here To ${code}` },
  );
  // The route that ends here and the one without buses drop out. Of the live buses 4 comes before
  // 9, and the scheduled 20 joins the later ones. The timetable bus at -1 is past, so the one at 2
  // leads with nothing after it.
  expect(
    buses.map(each => [each.vehicleNumber, each.isScheduled, each.etaMinutes, each.laterEtaMinutes]),
  ).toEqual([
    ['5', true, 2, []],
    ['3', false, 4, [9, 20]],
  ]);
  expect(buses[0]).toMatchObject({ serviceTier: 'ORD', destination: 'timetable' });
});

/**
 * Jest lifts jest.mock above the imports and lets its factory use outer variables only if their
 * names start with "mock". The inner function reads the value at each call, so a test can change
 * it midway.
 */
let mockIsInFront = true;
jest.mock('@/app/routes/use-is-in-front', () => ({ useIsInFront: () => mockIsInFront }));

const POLL = 'GET /multimodal/track/stop/:stopCode/routes';
const answer = [route('A', { liveVehicles: [vehicle('1', 5)] })];
/**
 * Has to equal the poll interval in the app's configuration, because the tests count requests by
 * it.
 */
const INTERVAL_MS = 10_000;

describe('the poll', () => {
  beforeEach(() => {
    freshApp();
    mockIsInFront = true;
  });
  const start = () => renderHookInApp((stops: string[]) => useNearbyBusesPoll(stops), ['S']);

  test('rests while another screen is in front or the app is in the background', async () => {
    backend.answer(POLL, answer);
    const { rerender } = start();
    // One request goes out at the start and one after 10 seconds; the extra 500 ms keeps the check
    // clear of the boundary.
    await pass(INTERVAL_MS + 500);
    expect(backend.sent(POLL)).toHaveLength(2);

    mockIsInFront = false;
    // Changing the plain variable renders nothing, so the hook sees the new value only through
    // this rerender.
    rerender(['S']);
    await pass(30_000);
    expect(backend.sent(POLL)).toHaveLength(2);

    mockIsInFront = true;
    rerender(['S']);
    // No time passes, which shows that coming back to the front asks at once and doesn't wait for
    // the next interval.
    await pass(0);
    expect(backend.sent(POLL)).toHaveLength(3);

    act(() => void dispatch(sessionActions.setAppState('background')));
    await pass(30_000);
    expect(backend.sent(POLL)).toHaveLength(3);
  });

  test('keeps the buses through a short loss of connection, and forgets them after a long one', async () => {
    backend.answer(POLL, answer, noNetwork);
    const { result } = start();
    // At 25 seconds the polls at 10 and 20 have failed, but the last success is less than three
    // intervals old, so the buses stay.
    await pass(2.5 * INTERVAL_MS);
    expect(result.current).toMatchObject({ groups: [{ stopCode: 'S' }], error: undefined });
    // At 40 seconds the grace of 30 is used up, and the next failure replaces the buses with the
    // error.
    await pass(1.5 * INTERVAL_MS);
    expect(result.current).toMatchObject({ groups: undefined, error: 'network' });
  });

  test('shows a retry for a moment even when it fails at once', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    // The answers go, in order, to the first load, the first retry and the second retry.
    backend.answer(POLL, refusal(), refusal(), answer);
    const { result } = start();
    await pass(100);
    expect(result.current.error).toBe('other');
    act(() => result.current.retry());
    // The retry has failed by now, but it stays visible for at least 2000 ms: still at 1500, no
    // longer at 2500.
    await pass(1500);
    expect(result.current.isRetrying).toBe(true);
    await pass(1000);
    expect(result.current.isRetrying).toBe(false);
    act(() => result.current.retry());
    // A success ends the retry at once, without that minimum.
    await pass(100);
    expect(result.current).toMatchObject({ isRetrying: false, groups: [{ stopCode: 'S' }] });
  });

  test('never shows the buses of another stop', async () => {
    const held = backend.hold(POLL);
    const { result, rerender } = start();
    // Lets the request for S go out before the stop changes, so that held[0] belongs to S and
    // held[1] to T.
    await pass(0);
    rerender(['T']);
    // The answer for S comes after the hook has moved on to T and must not appear under it.
    held[0]?.answer(answer);
    await pass(100);
    expect(result.current.groups).toBeUndefined();
    held[1]?.answer(answer);
    await pass(100);
    expect(result.current.groups).toMatchObject([{ stopCode: 'T' }]);
  });
});

test.each([
  ['has only the buses of the nearest stop, also while the one across the road fails', false, 'A'],
  ['has, at a terminus, the buses that leave across the road', true, 'B'],
])('the row %s', async (_, isLastStop, shown) => {
  await startStory('transit');
  mockIsInFront = true;
  // The stops must be loaded before one can be picked from them.
  await settled(refreshTransportData());
  const stations = getTransportData()?.stations ?? [];
  const isBusStop = ({ vehicleType }: TransportStation) => vehicleType === 'BUS';
  // Takes a bus stop that shares its name with another code, since the row needs a second side of
  // the road.
  const stop = stations
    .filter(isBusStop)
    .find(({ name, code }) =>
      stations.some(other => isBusStop(other) && other.name === name && other.code !== code),
    );
  if (!stop) throw new Error('No stop has a twin');
  // Puts the rider exactly at the stop, so that it is the nearest one.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: stop.lat, longitude: stop.lon } }));
  // The chosen stop answers with route A. The other side refuses in the first case and has route B
  // in the second, where A ends at the chosen stop and so isn't shown.
  backend.answer(POLL, ({ call }) => {
    if (call.includes(`/${stop.code}/`)) return [route('A', { isLastStop, liveVehicles: [vehicle('1', 5)] })];
    return isLastStop ? [route('B', { liveVehicles: [vehicle('2', 5)] })] : refusal(500);
  });
  renderInApp(<NearbyBusesRow />);
  expect(await rider.sees(`nearby_bus_${shown}`, 5000)).toBe(true);
});

test('a rider whose line is slow to bring the city’s stops isn’t told that none is near', async () => {
  freshApp();
  clearTransportData();
  mockIsInFront = true;
  // The position is known, so only the stops are still awaited.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.97, longitude: 77.59 } }));
  backend.hold('GET /publicTransport/data');
  renderInApp(<NearbyBusesRow />);
  expect(await rider.sees('nearby_buses_loading', 1000)).toBe(true);
  // After the longest wait of 10 seconds the missing stops count as a network problem, not as "no
  // stop near".
  await pass(10_000);
  expect(await rider.sees(/^We couldn’t load the buses$/)).toBe(true);
});

test('a stop in another part of the city isn’t across the road, whatever its name', () => {
  const stop = (code: string, lat: number) => ({
    code,
    lat,
    lon: 80.2,
    name: 'Post Office',
    vehicleType: 'BUS',
  });
  // The latitudes put "opposite" about 55 metres away and "elsewhere" about 11 kilometres, under
  // one name.
  const stations = [stop('here', 13), stop('opposite', 13.0005), stop('elsewhere', 13.1)];
  const network = lookupsIn({ stations, routes: [], routeStopMappings: [] } as never);
  expect(network.getBusStopSides('here').map(({ code }) => code)).toEqual(['here', 'opposite']);
});
