import Constants from 'expo-constants';
import { openAuthSessionAsync } from 'expo-web-browser';

/**
 * Where a provider's answer has to arrive, in the address's fragment. The edition's website says that its
 * page belongs to this app, while any other could take over a scheme of the app's own.
 */
export const returnAddress = (): string => Constants.expoConfig?.extra?.signedInPage;

/** Shows a provider's sign-in page and gives the fields of its answer; nothing when the rider closes it. */
export async function answerOfPage(address: string, _state: string): Promise<URLSearchParams | undefined> {
  const result = await openAuthSessionAsync(address, returnAddress());
  return result.type === 'success' ? new URLSearchParams(result.url.split('#')[1]) : undefined;
}
