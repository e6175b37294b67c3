/*
 * Checks at which stop the rider counts as boarded, which stops and routes are then offered, and
 * what survives a change of route, position or data. The first block calls the nearest-stop search
 * directly, on three stops. The other tests dispatch slice actions to the store for a bus code and
 * read the outcome back, mostly through selectBoardingView. They share that store, so it is reset
 * and given the same bus before each test, and within a test the later steps build on the earlier
 * ones.
 */
import type { PublicTransportData, TransportStation } from '@/api/entities/transit/public-transport-data';
import { readSavedState } from '@/app/store/saved-state';
import { dispatch, store } from '@/app/store/store';
import { findNearestStationForBusOtp } from '../../network/route-stops';
import { selectBoardingView } from './boarding-view';
import { busOtpActions } from './bus-otp-slice';

/**
 * One metre in degrees. At the equator a degree is about as long to the east as to the north, so
 * one factor serves both.
 */
const METRE = 1 / 111_195;
/** Stops 600 m apart on a road to the east, at the equator. */
const stop = (code: string, index: number): TransportStation => ({
  code,
  name: `STOP ${code}`,
  lat: 0,
  lon: index * 600 * METRE,
  vehicleType: 'BUS',
});
/**
 * The index that map passes on sets the place: "ABC" puts A at 0 m, B at 600 m and C at 1200 m.
 */
const letters = (text: string) => [...text].map(stop);
const near = (east: number, north = 0) => ({ lat: north * METRE, lon: east * METRE });

describe('the stop at which the rider counts as boarded', () => {
  // The closest stop isn't simply taken: at 350 m, B is 250 m away and A 350 m, yet A counts, as B
  // still lies ahead. At 520 m, some 85 m from B, B counts already.
  test.each([
    ['before a stop, on the road', near(350, 30), 'A'],
    ['within reach of the stop ahead', near(520, 30), 'B'],
    ['past a stop, on the road', near(850, 30), 'B'],
    ['off the road, far from any stop', near(600, 150), 'A'],
    ['off the road, near a stop', near(600, 90), 'B'],
    ['beyond the end', near(1900), 'C'],
  ])('%s', (_, position, expected) => {
    expect(findNearestStationForBusOtp(letters('ABC'), position)?.code).toBe(expected);
  });

  test('is unknown without a position', () => {
    expect(findNearestStationForBusOtp(letters('ABC'), undefined)).toBeUndefined();
  });
});

const route = (code: string, reverseRoute?: string) => ({
  code,
  shortName: code,
  longName: '',
  vehicleType: 'BUS',
  reverseRoute,
});
/** A line up and down, and one that shares no stop with them. */
const bus: PublicTransportData = {
  publicTransportConfigVersion: '',
  stations: [...letters('ABCDEFGHIJ'), stop('X', 1), stop('Y', 5), stop('A', 0)],
  routes: [route('UP', 'DOWN'), route('DOWN'), route('UP'), route('OTHER')],
  routeStopMappings: Object.entries({ UP: 'ABCDEFGHIJ', DOWN: 'JIHGFEDCBA', OTHER: 'XY' }).flatMap(
    ([routeCode, stops]) => [...stops].map((stopCode, sequenceNum) => ({ routeCode, stopCode, sequenceNum })),
  ),
};

const CODE = 'K1234';
const view = () => selectBoardingView(store.getState(), CODE);
const codes = (stations: readonly TransportStation[]) => stations.map(({ code }) => code).join('');
const board = (at: string) =>
  dispatch(busOtpActions.updateSourceStation({ otp: CODE, payload: stop(at, 0) }));

// The reset comes first, because setBusOtpData keeps the position and chosen stops of a record
// that exists.
beforeEach(() => {
  dispatch(busOtpActions.resetState());
  dispatch(busOtpActions.setBusOtpData({ otp: CODE, payload: bus }));
});

test('the stops show without a position, and are cut to those ahead once it is there', () => {
  expect(view()).toMatchObject({ sourceStation: undefined, detectedRoute: { code: 'UP' } });
  // The data lists UP twice. The slice keeps the first route of each code, so three of four
  // remain.
  expect(view().routes).toHaveLength(3);
  expect(codes(view().destinationStopsList)).toBe('ABCDEFGHIJ');

  dispatch(busOtpActions.setRiderPosition({ otp: CODE, payload: near(3 * 600) }));
  expect(view().sourceStation?.code).toBe('D');
  expect(codes(view().destinationStopsList)).toBe('EFGHIJ');
  expect(view().filteredRouteSections.map(({ title, stations }) => [title, codes(stations)])).toEqual([
    ['UP ↓ towards Stop J', 'EFGHIJ'],
    ['DOWN ↑ towards Stop A', 'CBA'],
    ['OTHER ↓ towards Stop Y', 'XY'],
  ]);
});

test('the last two stops are always offered', () => {
  board('I');
  expect(codes(view().destinationStopsList)).toBe('IJ');
});

test('a chosen stop stays only while the route serves it, and a destination only ahead', () => {
  board('C');
  dispatch(busOtpActions.updateDestinationStation({ otp: CODE, payload: stop('E', 4) }));
  board('D');
  expect(view().destinationStation?.code).toBe('E');
  // DOWN serves E at index 5 and D at index 6, so E now lies behind the rider and is dropped.
  dispatch(busOtpActions.switchRouteIndex(CODE));
  expect(view()).toMatchObject({ sourceStation: { code: 'D' }, destinationStation: undefined });
  dispatch(busOtpActions.switchRouteIndex(CODE));
  expect(view()).toMatchObject({ detectedRoute: { code: 'OTHER' }, sourceStation: undefined });
  // Index 3 would be past the last of three routes, so the switch goes to index 1, not 0.
  dispatch(busOtpActions.switchRouteIndex(CODE));
  expect(view().detectedRoute?.code).toBe('DOWN');
  // No route has index 3, so the call changes nothing.
  dispatch(busOtpActions.selectRouteByIndex({ otp: CODE, payload: 3 }));
  expect(view().detectedRoute?.code).toBe('DOWN');

  dispatch(busOtpActions.setBusOtpData({ otp: CODE, payload: bus }));
  expect(view().detectedRoute?.code).toBe('UP');
});

test('the bus that the rider is on outlives a restart, also when they have met it before', () => {
  for (const otp of ['L1001', 'L1002', 'L1003', 'L1004', 'L1001'])
    dispatch(busOtpActions.setBusOtpData({ otp, payload: bus }));
  // Loading L1001 again moves its key to the end, so L1002 falls out of the three that are saved.
  expect(Object.keys(readSavedState('busOtp') ?? {})).toEqual(['L1003', 'L1004', 'L1001']);
});
