import Constants from 'expo-constants';
import { startFailures } from '../host/start-failures';

/** The rows of `scripts/android/vendors.js`, which says what each needs. */
export type VendorName =
  | 'firebase'
  | 'cleverTap'
  | 'moEngage'
  | 'meta'
  | 'clarity'
  | 'google'
  | 'apple'
  | 'updates'
  | 'stripe'
  | 'twilio'
  | 'ads';

/** Whether this build has the vendor's setting, and with it the vendor's native code. */
export const hasVendor = (name: VendorName): boolean =>
  String(Constants.expoConfig?.extra?.vendors).split(',').includes(name);

/**
 * A vendor's package, or nothing in a build without it. `load` has to `require` it: most throw as soon as
 * they are imported without their native code.
 */
export function loadVendor<Package>(name: VendorName, load: () => Package): Package | undefined {
  try {
    return hasVendor(name) ? load() : undefined;
  } catch (error) {
    startFailures.push({ what: `The vendor ${name} did not load:`, error });
    return undefined;
  }
}
