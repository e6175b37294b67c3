import { openAuthSessionAsync } from 'expo-web-browser';
import { deviceInfo } from '../device/device-info';

/** Where a provider's answer has to arrive, in the address's fragment. */
export const returnAddress = () => `${deviceInfo.bundleId}://signed-in`;

/** Shows a provider's sign-in page and gives the fields of its answer; nothing when the rider closes it. */
export async function answerOfPage(address: string, _state: string): Promise<URLSearchParams | undefined> {
  const result = await openAuthSessionAsync(address, returnAddress());
  return result.type === 'success' ? new URLSearchParams(result.url.split('#')[1]) : undefined;
}
