import * as Location from 'expo-location';

/**
 * "BLOCKED" is a refusal for good: asking again shows nothing. "LIMITED" lets the app know the neighbourhood
 * only, which is too little to be picked up by.
 */
export type LocationPermission = 'GRANTED' | 'LIMITED' | 'DENIED' | 'BLOCKED';

export interface LocationAccess {
  permission(): Promise<LocationPermission>;
  request(): Promise<LocationPermission>;
  /** Whether the app may know the position also while it is closed. */
  backgroundPermission(): Promise<LocationPermission>;
  requestBackground(): Promise<LocationPermission>;
  areServicesOn(): Promise<boolean>;
  /** Shows the system's dialog that turns location services on. */
  turnServicesOn(): Promise<boolean>;
}

function stateOf(found: Location.LocationPermissionResponse): LocationPermission {
  if (found.granted) return found.android?.accuracy === 'coarse' ? 'LIMITED' : 'GRANTED';
  return found.canAskAgain ? 'DENIED' : 'BLOCKED';
}

/** Whether the app may know where the phone is, and whether the phone knows it. */
export const locationAccess: LocationAccess = {
  permission: async () => stateOf(await Location.getForegroundPermissionsAsync()),
  request: async () => stateOf(await Location.requestForegroundPermissionsAsync()),
  backgroundPermission: async () => stateOf(await Location.getBackgroundPermissionsAsync()),
  requestBackground: async () => stateOf(await Location.requestBackgroundPermissionsAsync()),
  areServicesOn: () => Location.hasServicesEnabledAsync(),
  async turnServicesOn() {
    try {
      await Location.enableNetworkProviderAsync();
    } catch {
      // The rider said no.
    }
    return Location.hasServicesEnabledAsync();
  },
};
