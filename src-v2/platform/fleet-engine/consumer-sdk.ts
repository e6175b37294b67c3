import { DeviceEventEmitter, NativeModules } from 'react-native';

interface Trip {
  providerId: string;
  tripId: string;
  token: string;
}

/** The host's module around Fleet Engine's consumer SDK. Most hosts have none. */
export interface ConsumerSdk {
  subscribeToTrip(trip: Trip): Promise<unknown>;
  unsubscribeFromTrip(): void;
  updateAuthToken(token: string): void;
}

/** What it tells while a trip is subscribed. Times are milliseconds since the epoch. */
export interface FleetEngineEvents {
  FleetEngineEta: { etaSeconds: number; stage: string };
  FleetEngineVehicle: { lat: number; lng: number; bearing: number; speedKmph: number; updateTimeMs: number };
  FleetEngineRoute: {
    /** From the vehicle onward. */
    points: readonly { lat: number; lng: number }[];
    traffic: readonly { startIndex: number; endIndex: number; speedType: number }[];
    remainingDistanceMeters: number;
    updateTimeMs: number;
  };
}

let findSdk = (): ConsumerSdk | undefined => NativeModules.ConsumerSdk ?? undefined;

/** Lets the mock backend stand in for the host's module. @internal */
export function replaceConsumerSdk(find: typeof findSdk) {
  findSdk = find;
}

export const isConsumerSdkAvailable = () => findSdk() !== undefined;
export const subscribeToTrip = async (trip: Trip) => findSdk()?.subscribeToTrip(trip);
export const unsubscribeFromTrip = () => findSdk()?.unsubscribeFromTrip();
export const updateAuthToken = (token: string) => findSdk()?.updateAuthToken(token);

const listenerOf =
  <Name extends keyof FleetEngineEvents>(name: Name) =>
  (listener: (event: FleetEngineEvents[Name]) => void) =>
    isConsumerSdkAvailable() ? DeviceEventEmitter.addListener(name, listener) : undefined;

export const addEtaListener = listenerOf('FleetEngineEta');
export const addVehicleListener = listenerOf('FleetEngineVehicle');
export const addRouteListener = listenerOf('FleetEngineRoute');
