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
  /** A position that the host asked for while it started the app, as JSON text. */
  getPrefetchedLocation?(): Promise<string | null>;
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

/** Tells which link led to the installation. */
interface InstallReferrerModule {
  getReferrerDetails?(): Promise<Record<string, string | null | undefined>>;
}

/** A few texts that outlive the app's own storage, even when the app is installed anew. */
export interface BlockStoreModule {
  /** False says that nothing was stored. */
  setItem(key: string, text: string): Promise<unknown>;
  getItem(key: string): Promise<string | null | undefined>;
  removeItem(key: string): Promise<unknown>;
}

/** The phone's own number and its code messages, so that the rider types less. */
export interface SmsCodeModule {
  requestPhoneNumber?(): Promise<string>;
  /** The text of the next message that carries the app's signature. */
  waitForMessage?(): Promise<string>;
}

/** Updates from the store. The host sends "AppUpdateDownloaded" once one has been loaded in the background. */
interface AppUpdateModule {
  checkAndUpdateApp?(method: string): void;
  completeUpdate?(): void;
}

/** The menu of the app's icon. The host sends "QuickActionTriggered" for choices made while the app runs. */
export interface QuickActionModule {
  /** The choice that started the app. */
  checkPendingShortcut?(): Promise<{ type?: string } | null | undefined>;
}

/** Shows a running search for a driver outside the app. */
export interface LiveActivityManager {
  startLiveActivity(
    batch: { batchTime: number; batchingStartedAt: string; batchingExpireAt: string; totalBatches: number },
    tripCategory: string,
  ): unknown;
  killSearchingLiveActivity(): unknown;
  setLiveActivityIntent(intent: 'START' | 'UPDATE' | 'DO_NOTHING'): unknown;
  removeEndedLiveActivities(): unknown;
}

/** Decides feature flags for the rider's situation, which it reads from the app's shared preferences. */
interface DvkModule {
  /** A record that holds the key's value under the key. */
  getConfig(key: string): Record<string, unknown> | null | undefined;
}

interface NativeHost {
  MainAppUtils?: MainAppUtils;
  LocationServiceModule?: LocationServiceModule;
  AppInfoModule?: AppInfoModule;
  AppIconModule?: AppIconModule;
  AppUpdate?: AppUpdateModule;
  InstallReferrer?: InstallReferrerModule;
  QuickActionModule?: QuickActionModule;
  BlockStoreModule?: Partial<BlockStoreModule>;
  SmsCodeModule?: SmsCodeModule;
  LiveActivityManager?: LiveActivityManager;
  DVKModule?: DvkModule;
}

export const nativeHost: NativeHost = NativeModules;
