const granted = { granted: true, canAskAgain: true, android: { accuracy: 'fine' } };
const isGranted = async () => granted;
let isServiceRunning = false;

/**
 * Stands in for expo-location: a phone that may be asked where it is, and doesn't find
 * out. The demo puts it somewhere.
 */
export const expoLocation = {
  Accuracy: { Lowest: 1, Low: 2, Balanced: 3, High: 4, Highest: 5, BestForNavigation: 6 },
  getForegroundPermissionsAsync: isGranted,
  requestForegroundPermissionsAsync: isGranted,
  getBackgroundPermissionsAsync: isGranted,
  requestBackgroundPermissionsAsync: isGranted,
  hasServicesEnabledAsync: async () => true,
  enableNetworkProviderAsync: async () => undefined,
  getCurrentPositionAsync: () => new Promise(() => {}),
  getLastKnownPositionAsync: async () => null,
  watchPositionAsync: async () => ({ remove() {} }),
  reverseGeocodeAsync: async () => [],
  geocodeAsync: async () => [],
  hasStartedLocationUpdatesAsync: async () => isServiceRunning,
  async startLocationUpdatesAsync() {
    isServiceRunning = true;
  },
  async stopLocationUpdatesAsync() {
    isServiceRunning = false;
  },
};
