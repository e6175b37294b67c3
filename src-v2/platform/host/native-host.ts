import { NativeModules } from 'react-native';

/**
 * Modules of the Android host, written for this app. Each may be missing (always in the browser), and callers
 * go on without it.
 */
export interface MainAppUtils {
  /** Hands values to native code, which reads them under exactly these keys. */
  updateSharedPreferences(values: Record<string, string>): void;
  getSharedPreferencesForKey?(key: string): Promise<string>;
  /** The flow status that the host fetched for this token before the scripts started, as JSON text. */
  getPrefetchedFlowStatus?(token: string): Promise<string | null>;
  getBootTimings?(): Promise<Partial<BootTimings> | null>;
}

export interface BootTimings {
  startedInForeground: boolean;
  onCreateWallMs: number;
  processStartToOnCreateMs: number;
}

/** Shares the rider's position, also while the app is closed. */
export interface LocationServiceModule {
  isLocationServiceRunning(): Promise<boolean>;
  startLocationService(
    sharingId: string,
    durationSeconds: number,
    intervalMs: number,
    minDisplacementMeters: number,
    token: string,
  ): Promise<void>;
  stopLocationService(): Promise<void> | void;
}

export interface AppInfoModule {
  getUTSId?(): Promise<string>;
  getMoEngageAppId?(): Promise<string>;
  getOtaBaseUrl?(): Promise<string>;
  getAdvertisementId?(): Promise<string>;
  getAppSignatures?(): Promise<string[]>;
}

/** Shows another launcher icon. */
export interface AppIconModule {
  getConstants?(): { availableIcons?: string[] };
  availableIcons?: string[];
  getCurrentIcon?(): Promise<string>;
  changeIcon?(key: string): Promise<unknown>;
}

export interface NativeHost {
  MainAppUtils?: MainAppUtils;
  LocationServiceModule?: LocationServiceModule;
  AppInfoModule?: AppInfoModule;
  AppIconModule?: AppIconModule;
}

export const nativeHost: NativeHost = NativeModules;
