import { NativeModules } from 'react-native';

/** The app's scripts can be replaced without a new package. */
export interface NewVersion {
  running(): Promise<string | undefined>;
  /** The version that is ready to take over at the next start; nothing when that is the running one. */
  waiting(): Promise<string | undefined>;
  /** Starts the app anew with the waiting version. False when that isn't possible now. */
  restart(): Promise<boolean>;
}

const updates: Partial<NewVersion> | undefined = NativeModules.ScriptUpdatesModule;

export const newVersion: NewVersion = {
  running: async () => (await updates?.running?.()) || undefined,
  waiting: async () => (await updates?.waiting?.()) || undefined,
  restart: async () => (await updates?.restart?.()) ?? false,
};
