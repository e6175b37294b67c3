/*
 * Checks which screens data from outside can open by name, and which parameters get through. Both
 * ways of navigating are replaced by one recorder, so each test reads the outcome of openByName
 * from a list and needs no navigator. The import of all screens has to run first, as it brings in
 * the declarations that the names are looked up in.
 */
import { openByName } from '@/app/routes/open-by-name';
import './all-screens';

const mockOpened: unknown[] = [];
// The rest of the module stays real. Jest lifts this call above the imports and lets its factory
// use an outer variable only if the name begins with "mock".
jest.mock('@/app/routes/navigate', () => {
  const open = (...target: unknown[]) => mockOpened.push(target);
  return { ...jest.requireActual('@/app/routes/navigate'), navigate: open, popTo: open };
});
beforeEach(() => {
  // Emptied in place, because the recorder keeps pushing into this same array.
  mockOpened.length = 0;
});

const stop = { code: 'S1', name: 'Hebbal', lat: 13.03, lon: 77.59 };

test.each<[string, Record<string, unknown>]>([
  ['premiumBusSourceDestPicker', { selectedRouteCode: 'P1' }],
  ['singleModeTicketBooking', { routeCode: '335E', selectedSourceStopCode: 'S1' }],
  ['busOTPViaTicketBookingFlow', { otp: '', routeCode: '335E' }],
  ['busTracking', { routeCode: '335E' }],
  ['busTracking', { searchType: 'station', sourceStop: { code: 'S1' } }],
  ['journeyDetails', { destinationStop: stop, vehicleType: 'BUS' }],
  ['busOtpFlow', { displaySearchBar: true }],
  ['busStopRouteTracking', { stopCode: 'S1' }],
])('a banner opens %s for the line or stop that it names', (screen, params) => {
  // What only the app itself may hand over stays out.
  expect(openByName({ screen, params: { ...params, journeyId: 'somebody’s', resetKey: {} } })).toBe(true);
  // The two extra parameters must be gone, while those of the row arrive unchanged.
  expect(mockOpened).toEqual([[screen, params]]);
});

test.each<[string, unknown]>([
  ['journeyDetails', { destinationStop: { code: 'S1' } }],
  ['singleModeTicketBooking', {}],
])('%s stays closed for %j', (screen, params) => {
  const told = jest.spyOn(console, 'error').mockImplementation();
  expect(openByName({ screen, params })).toBe(false);
  expect([mockOpened, told.mock.calls.length]).toEqual([[], 1]);
  told.mockRestore();
});
