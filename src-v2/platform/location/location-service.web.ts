import type { DevicePosition } from './device-position';
import { locationAccess } from './location-access';
import type { LocationService } from './location-service';

let takePosition: ((position: DevicePosition) => Promise<void>) | undefined;
let watch: number | undefined;

async function stopLocationService() {
  if (watch !== undefined) navigator.geolocation.clearWatch(watch);
  watch = undefined;
}

/** A page watches the position for as long as it is open. */
export const locationService: LocationService = {
  outlivesApp: false,

  onPosition(take) {
    takePosition = take;
  },

  async startLocationService() {
    // A watch would stay silent, and the rider believe that somebody follows them.
    if ((await locationAccess.permission()) === 'BLOCKED') throw new Error('The position may not be known');
    watch ??= navigator.geolocation.watchPosition(
      position => void takePosition?.(position),
      // After a refusal the watch stays silent, even once the rider has allowed
      // it: it has to be started anew.
      error => error.code === error.PERMISSION_DENIED && void stopLocationService(),
      { enableHighAccuracy: true },
    );
  },

  stopLocationService,
  isLocationServiceRunning: async () => watch !== undefined,
};
