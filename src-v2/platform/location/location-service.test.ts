/*
 * Runs the browser's location service against a fake `navigator` and a stubbed permission: a start
 * sets up a watch, its error callback is then fired by hand, and the service has to count as
 * stopped and refuse a new start.
 */
import { locationAccess } from './location-access';
import { locationService } from './location-service.web';

const options = { intervalMs: 1000, title: '', body: '' };

test('a browser in which the rider withdraws the permission says so, rather than share nothing in silence', async () => {
  let refuse = (_: object) => {};
  const watchPosition = (_: unknown, onError: typeof refuse) => {
    refuse = onError;
    return 1;
  };
  Object.assign(globalThis, { navigator: { geolocation: { watchPosition, clearWatch() {} } } });
  const permission = jest.spyOn(locationAccess, 'permission').mockResolvedValue('GRANTED');
  await locationService.startLocationService(options);
  expect(await locationService.isLocationServiceRunning()).toBe(true);

  permission.mockResolvedValue('BLOCKED');
  // Only a code equal to `PERMISSION_DENIED` makes the service clear its watch.
  refuse({ code: 1, PERMISSION_DENIED: 1 });
  await expect(locationService.startLocationService(options)).rejects.toBeDefined();
  expect(await locationService.isLocationServiceRunning()).toBe(false);
});
