import { type DevicePosition, devicePosition } from '@/platform/location/device-position';
import { locationAccess } from '@/platform/location/location-access';
import { locationService } from '@/platform/location/location-service';
import { isInFront } from './fake-app-state';

export const fixAt = (latitude: number, longitude: number): DevicePosition => ({
  coords: { latitude, longitude, accuracy: 8, speed: null },
  timestamp: Date.now(),
});

/**
 * Puts a service that only notes whether it runs in the place of the phone's, and a GPS that never
 * answers. As on Android it can't be started from behind another app, and asks for positions only if
 * location was on when it was started.
 */
export function fakeLocationService() {
  const service = { isRunning: false, asksForPositions: false, refusesToStart: false };
  jest.spyOn(locationService, 'isLocationServiceRunning').mockImplementation(async () => service.isRunning);
  jest.spyOn(locationService, 'startLocationService').mockImplementation(async () => {
    if (service.refusesToStart || !isInFront()) throw new Error('Not allowed');
    service.isRunning = true;
    service.asksForPositions = await locationAccess.areServicesOn();
  });
  jest.spyOn(locationService, 'stopLocationService').mockImplementation(async () => {
    service.isRunning = false;
    service.asksForPositions = false;
  });
  jest.spyOn(devicePosition, 'current').mockImplementation(() => new Promise(() => {}));
  jest.spyOn(devicePosition, 'lastKnown').mockImplementation(() => new Promise(() => {}));
  return service;
}
