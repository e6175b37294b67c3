import { getAndroidId } from 'expo-application';

/**
 * Tells this device from others. It stays when the app is installed anew, and
 * differs for apps of other makers.
 */
export const getDeviceId = (): string => getAndroidId();
