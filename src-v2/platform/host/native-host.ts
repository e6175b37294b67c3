import { NativeModules } from 'react-native';

// Native modules that no package offers. Whoever ships the app can add them to the Android project. This
// repository holds none of them, and callers do without.

interface MainAppUtils {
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

/** A few texts that outlive the app's own storage, even when the app is installed anew. */
export interface BlockStoreModule {
  /** False says that nothing was stored. */
  setItem(key: string, text: string): Promise<unknown>;
  getItem(key: string): Promise<string | null | undefined>;
  removeItem(key: string): Promise<unknown>;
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

/** A rider's number that another app has confirmed. */
export interface TruecallerProfile {
  phone_number: string;
  /** Two letters, "IN". */
  phone_number_country_code: string;
  email?: string;
  gender?: string;
  given_name?: string;
  birthdate?: string;
  picture?: string;
}

interface TrueCallerModule {
  isSupported?(): Promise<boolean>;
  /** Lets the rider consent and gives the confirmed profile. */
  requestProfile?(): Promise<TruecallerProfile>;
  getSignature?(text: string): Promise<{ signature?: string } | null | undefined>;
}

export interface CellTower {
  networkType: string;
  cellType: string;
  cellId: string | number;
  areaCode: string | number;
  signalStrengthDbm: number;
  isRegistered: boolean;
}

interface NativeHost {
  MainAppUtils?: MainAppUtils;
  BlockStoreModule?: Partial<BlockStoreModule>;
  TrueCallerModule?: TrueCallerModule;
  TelephonyModule?: { getDeviceInfo(): Promise<CellTower[]> };
  LiveActivityManager?: LiveActivityManager;
  DVKModule?: DvkModule;
}

export const nativeHost: NativeHost = NativeModules;
