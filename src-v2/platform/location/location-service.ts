import * as Location from 'expo-location';
import * as TaskManager from 'expo-task-manager';
import type { DevicePosition } from './device-position';

const TASK = 'live-location';

/** Tells the rider's position again and again, for as long as it is shared. */
export interface LocationService {
  /** False where it ends with the page. */
  outlivesApp: boolean;
  /**
   * Sets what is done with each position. Called while the scripts load: Android may start them for this.
   */
  onPosition(take: (position: DevicePosition) => Promise<void>): void;
  /** Fails without the permission, and on Android while the app is in the background. */
  startLocationService(options: { intervalMs: number; title: string; body: string }): Promise<void>;
  stopLocationService(): Promise<void>;
  isLocationServiceRunning(): Promise<boolean>;
}

const isLocationServiceRunning = () => Location.hasStartedLocationUpdatesAsync(TASK);

export const locationService: LocationService = {
  outlivesApp: true,

  onPosition(take) {
    TaskManager.defineTask<{ locations?: Location.LocationObject[] }>(TASK, async ({ data }) => {
      const newest = data?.locations?.at(-1);
      if (newest) await take(newest);
    });
  },

  startLocationService: ({ intervalMs, title, body }) =>
    Location.startLocationUpdatesAsync(TASK, {
      accuracy: Location.Accuracy.High,
      timeInterval: intervalMs,
      // A phone that isn't moved has to wake the task too: it renews the sharing and sends an unsent SOS.
      distanceInterval: 0,
      foregroundService: { notificationTitle: title, notificationBody: body, killServiceOnDestroy: false },
    }),

  async stopLocationService() {
    if (await isLocationServiceRunning()) await Location.stopLocationUpdatesAsync(TASK);
  },

  isLocationServiceRunning,
};
