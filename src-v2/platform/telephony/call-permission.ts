// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { PermissionsAndroid } from 'react-native';

/** The permission to place a call without the rider pressing the dialer's button. */
export const callPermission = {
  request: async () => (await PermissionsAndroid.request('android.permission.CALL_PHONE')) === 'granted',
};
