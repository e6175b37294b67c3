import { startActivityAsync } from 'expo-intent-launcher';
// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { Linking, PermissionsAndroid } from 'react-native';

export interface Dialer {
  /** Opens the dialer with the number; the rider presses the call button. */
  open(number: string): Promise<unknown>;
  /** Places the call where the app may, else opens the dialer. It never asks for the permission. */
  call(number: string): Promise<unknown>;
}

const open = async (number: string) => Linking.openURL(`tel:${number}`);

export const dialer: Dialer = {
  open,
  async call(number) {
    const mayCall = await PermissionsAndroid.check('android.permission.CALL_PHONE').catch(() => false);
    if (!mayCall) return open(number);
    return startActivityAsync('android.intent.action.CALL', { data: `tel:${number}` }).catch(() =>
      open(number),
    );
  },
};
