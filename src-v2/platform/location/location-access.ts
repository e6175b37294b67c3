import * as Location from 'expo-location';

/** "BLOCKED" is a refusal for good: asking again shows nothing. */
export type LocationPermission = 'GRANTED' | 'DENIED' | 'BLOCKED';

const stateOf = ({
  granted,
  canAskAgain,
}: {
  granted: boolean;
  canAskAgain: boolean;
}): LocationPermission => {
  if (granted) return 'GRANTED';
  return canAskAgain ? 'DENIED' : 'BLOCKED';
};

/** Whether the app may know where the phone is, and whether the phone knows it. */
export const locationAccess = {
  permission: async () => stateOf(await Location.getForegroundPermissionsAsync()),
  request: async () => stateOf(await Location.requestForegroundPermissionsAsync()),

  areServicesOn: () => Location.hasServicesEnabledAsync(),
  /** Shows the system's dialog that turns location services on. */
  async turnServicesOn(): Promise<boolean> {
    try {
      await Location.enableNetworkProviderAsync();
    } catch {
      // The rider said no.
    }
    return Location.hasServicesEnabledAsync();
  },
};
