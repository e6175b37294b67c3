import { Linking } from 'react-native';
import { loadVendor } from '../vendors/vendors';
import { restartAfter } from './earlier-run';

/** The app's scripts can be replaced without a new package. */
export interface NewVersion {
  running(): Promise<string | undefined>;
  /** The version that is ready to take over at the next start; nothing when that is the running one. */
  waiting(): Promise<string | undefined>;
  /** Starts the app anew with the waiting version. False when that isn't possible now. */
  restart(): Promise<boolean>;
}

const updates = loadVendor('updates', (): typeof import('expo-updates') => require('expo-updates'));

export const newVersion: NewVersion = {
  running: async () => updates?.updateId ?? undefined,
  async waiting() {
    if (!updates?.isEnabled || !(await updates.checkForUpdateAsync()).isAvailable) return undefined;
    return (await updates.fetchUpdateAsync()).manifest?.id;
  },
  async restart() {
    if (!updates?.isEnabled) return false;
    await restartAfter(await Linking.getInitialURL(), updates.reloadAsync);
    return true;
  },
};
