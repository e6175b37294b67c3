/*
 * Checks how a position is found when the device fails, when access is missing and when a mock
 * city stands in. The device's position and access are mocked, while storage is real, so the mock
 * city is set through the same keys that the code reads. Each position is reduced to its latitude,
 * which shows where it came from.
 */
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { devicePosition } from '@/platform/location/device-position';
import { locationAccess } from '@/platform/location/location-access';
import { getBestPossibleLocation, getCurrentLocation } from './current-position';

jest.mock('@/platform/location/device-position', () => ({
  devicePosition: { current: jest.fn(), lastKnown: jest.fn() },
}));
jest.mock('@/platform/location/location-access', () => ({
  locationAccess: { permission: jest.fn(), areServicesOn: jest.fn() },
}));
const device = jest.mocked(devicePosition);
const access = jest.mocked(locationAccess);

const at = (latitude: number) => ({
  coords: { latitude, longitude: 1, accuracy: null, speed: null },
  timestamp: 0,
});
/**
 * Turns a failure into its message, so that a found position and an error can both be checked with
 * resolves.
 */
const latitudeOf = async (asked: Promise<{ coords: { latitude: number } }>) =>
  asked.then(({ coords }) => coords.latitude).catch(({ message }) => message);

beforeEach(() => {
  jest.resetAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  access.permission.mockResolvedValue('GRANTED');
  access.areServicesOn.mockResolvedValue(true);
  // A city left over from an earlier case would answer before the device is asked.
  deleteItem('mock_city');
  deleteItem('mock_city_location');
});

it('measures with less and less accuracy, and at last takes the last known position', async () => {
  device.current.mockRejectedValueOnce(new Error('no fix')).mockResolvedValueOnce(at(2));
  await expect(latitudeOf(getBestPossibleLocation())).resolves.toBe(2);
  // The second attempt succeeds, so the third one, with 'low', is never made.
  expect(device.current.mock.calls).toEqual([['high'], ['balanced']]);

  device.current.mockRejectedValue(new Error('no fix'));
  // Both calls fail all three measurements and fall back on the last known position. The first
  // gets latitude 3; the second gets 0, which counts as no position and ends in the error.
  device.lastKnown.mockResolvedValueOnce(at(3)).mockResolvedValueOnce(at(0));
  await expect(latitudeOf(getBestPossibleLocation())).resolves.toBe(3);
  await expect(latitudeOf(getBestPossibleLocation())).resolves.toBe('Unable to get any location');
});

it('says why there is no position', async () => {
  access.areServicesOn.mockResolvedValue(false);
  await expect(latitudeOf(getCurrentLocation())).resolves.toBe('GPS is not enabled');
  // The services are still off here, so the new message shows that the permission is checked
  // first.
  access.permission.mockResolvedValue('BLOCKED');
  await expect(latitudeOf(getCurrentLocation())).resolves.toBe('Location permission not granted');
});

it.each([
  ['chennai', undefined, 13.0827],
  ['chennai', '{"lat":12.9,"lon":80.1}', 12.9],
  ['chennai', '{"lat":12.9}', 7],
  ['atlantis', undefined, 7],
])('stands in mock city %s with the point %s', async (city, point, latitude) => {
  // Latitude 7 marks the device's own answer: it is expected where the city is unknown or the
  // stored point lacks its longitude. A complete point wins over the city's own.
  device.current.mockResolvedValue(at(7));
  setStringItem('mock_city', city);
  if (point) setStringItem('mock_city_location', point);
  await expect(latitudeOf(getCurrentLocation())).resolves.toBe(latitude);
});
