import type { LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import type { PricingItem } from '../pricing/pricing-item';
import { parseGateArea } from './pickup-gates';
import { processPricingItems } from './process-pricing-items';
import { getRideSearchPayload, pickupTimeOf, type SearchOptions, type Trip } from './ride-search-payload';
import { mkSearchLocation } from './search-location';

const place = (title: string, lat: number, address = {}): LocationObject => ({
  title,
  lat,
  lng: 77,
  addressComponents: { area: 'Koramangala, 4th Block', ...address },
});
const [home, stop, work] = [place('Home', 12), place('Shop', 12.1), place('Work', 12.2)];

const NOW = '2026-01-05T10:00:00.000Z';
const LATER = '2026-01-05T12:00:00.000Z';
beforeEach(() => jest.useFakeTimers({ now: new Date(NOW) }));
afterEach(() => jest.useRealTimers());

const trip = { source: home, stops: [stop, work], isInterCity: false, isFareProductOneway: true };

test.each<[string, Partial<Trip & SearchOptions>, string | undefined, object]>([
  ['a ride', {}, 'ONE_WAY', { stopCount: 1, drop: 12.2, startTime: undefined }],
  ['a ride for later where there are none', { pickupTime: LATER }, 'ONE_WAY', { startTime: undefined }],
  ['a ride for later', { pickupTime: LATER, enableScheduledRides: true }, 'ONE_WAY', { startTime: LATER }],
  [
    'a ride for later with public transport',
    { pickupTime: LATER, enableScheduledRides: true, doMultimodalSearch: true },
    'ONE_WAY',
    { startTime: undefined },
  ],
  ['a rental', { isFareProductOneway: false, stops: [] }, 'RENTAL', { stopCount: 0, startTime: NOW }],
  [
    'a trip out of town and back',
    { isInterCity: true, pickupTime: LATER, dropTime: LATER },
    'INTER_CITY',
    { stopCount: 2, drop: undefined, roundTrip: true },
  ],
  ['an ambulance', { isAmbulance: true, isInterCity: true, pickupTime: NOW }, 'AMBULANCE', { drop: 12.2 }],
  [
    'public transport',
    { publicTransport: { routeCode: '500D' }, isFareProductOneway: false },
    'PTSearch',
    { drop: 12.2, platformType: 'MULTIMODAL', routeCode: '500D' },
  ],
  ['public transport to nowhere', { publicTransport: {}, stops: [] }, undefined, {}],
  ['no pickup', { source: null }, undefined, {}],
  ['a pickup without an address', { source: { lat: 1, lng: 1 } }, undefined, {}],
  ['no destination', { stops: [] }, undefined, {}],
])('the search for %s', (_, more, product, expected) => {
  const payload = getRideSearchPayload({ ...trip, ...more });
  expect(payload?.fareProductType).toBe(product);
  const contents = (payload?.contents ?? {}) as Record<string, unknown> & {
    stops?: unknown[];
    destination?: { gps: { lat: number } };
  };
  const { stops, destination } = contents;
  expect({ ...contents, stopCount: stops?.length, drop: destination?.gps.lat }).toMatchObject(expected);
});

test.each([
  [{ pickupTime: undefined, isInterCity: false }, undefined],
  [{ pickupTime: undefined, isInterCity: true }, NOW],
  [{ pickupTime: '2026-01-05T09:59:00.000Z', isInterCity: false }, NOW],
  [{ pickupTime: LATER, isInterCity: false }, LATER],
])('a trip with %j starts at %s', (times, start) => {
  expect(pickupTimeOf({ ...trip, ...times })).toBe(start);
});

test('a phone that is hours ahead still books for later, and a rental for now starts now', () => {
  jest.setSystemTime(new Date('2026-01-05T13:00:00.000Z'));
  recordServerClock(NOW);
  const later = { ...trip, pickupTime: LATER, enableScheduledRides: true };
  const startOf = (search: Trip & SearchOptions) =>
    getRideSearchPayload({ ...search, pickupTime: pickupTimeOf(search) })?.contents.startTime;
  expect([startOf(later), startOf({ ...trip, isFareProductOneway: false })]).toEqual([LATER, NOW]);
  recordServerClock(new Date().toISOString());
});

test.each([
  ['Tower A', undefined, 'Tower A'],
  ['Tower A', '  ', 'Tower A'],
  ['Tower A', 'Tower A', 'Tower A'],
  ['Tower A', 'Tower A, 12', 'Tower A, 12'],
  ['Tower A', '12', 'Tower A, 12'],
  ['4th Block', '12', '12'],
  ['', '12', '12'],
])('the place "%s" with the door "%s" is found at "%s"', (title, door, found) => {
  expect(mkSearchLocation(place(title, 1, { door }))?.address.door).toBe(found);
});

test.each([
  ['Pickup_SL1_Gate_G7', { specialLocationId: 'SL1', gateId: 'G7' }],
  ['Pickup_A_Gate_B_Gate_C', { specialLocationId: 'A_Gate_B', gateId: 'C' }],
  ['Pickup__Gate_G7', undefined],
  ['Pickup_SL1_Gate_', undefined],
  ['Gate_G7', undefined],
])('the area %s names the gate %j', (area, gate) => expect(parseGateArea(area)).toEqual(gate));

test('options of other gates, unfit ones and the wrong air go; the wanted vehicle comes first', () => {
  const item = (id: string, more: Partial<PricingItem> = {}) =>
    ({ id, tripMode: 'DynamicOffer', isValueAddNP: true, isAirConditioned: true, ...more }) as PricingItem;
  const items = [
    item('anywhere'),
    item('other gate', { area: 'Pickup_Z_Gate_2' }),
    item('queue', { area: 'Pickup_Z_Gate_2', tripMode: 'RideOtp' }),
    item('hot', { isAirConditioned: false }),
    item('unfit', { isValueAddNP: false }),
    item('wanted', { area: 'Pickup_Z_Gate_1', vehicleVariant: 'SUV' }),
  ];
  const zone = { id: 'Z', fetchAllGateFareProduct: true, gatesInfo: [] };
  const source = { ...home, gateInfo: { id: '1' }, specialLocation: zone } as unknown as LocationObject;
  const shown = (vehicleVariant: string) =>
    processPricingItems(items, {
      source,
      oneClickRide: { vehicleVariant },
      toastMessage: 'Not there',
      sourceType: 'AC',
      dispatch,
    }).map(({ id }) => id);

  expect(shown('SUV')).toEqual(['wanted', 'anywhere', 'queue']);
  expect(store.getState().session.toastProps.visible).toBe(false);
  expect(shown('BIKE')).toEqual(['anywhere', 'queue', 'wanted']);
  expect(store.getState().session.toastProps.message).toBe('Not there');
});
