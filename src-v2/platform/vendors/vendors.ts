import Constants from 'expo-constants';
import type { vendors } from '../../../scripts/android/vendors';
import { startFailures } from '../host/start-failures';

export type VendorName = keyof typeof vendors;

/** Whether this build has the vendor's setting, and with it the vendor's native code. */
export const hasVendor = (name: VendorName): boolean =>
  String(Constants.expoConfig?.extra?.vendors).split(',').includes(name);

/**
 * A vendor's package, or nothing in a build without it. `load` has to `require` it: most throw as soon as they are
 * imported without their native code.
 */
export function loadVendor<Package>(name: VendorName, load: () => Package): Package | undefined {
  try {
    return hasVendor(name) ? load() : undefined;
  } catch (error) {
    startFailures.push({ what: `The vendor ${name} did not load:`, error });
    return undefined;
  }
}
