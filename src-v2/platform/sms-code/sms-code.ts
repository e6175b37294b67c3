import { addListener, getHash, getOtp, requestHint } from 'react-native-otp-verify';

/** What the package hands over in place of a message after five minutes. */
const TIMED_OUT = 'Timeout Error.';

/** The phone hands a message to the app when it ends with one of these. */
export const getSenderHashes = (): Promise<string[]> => getHash();

/** One of the phone's own numbers, which the rider picks. */
export const requestPhoneNumber = (): Promise<string | undefined> => requestHint();

/** The next message that carries the app's hash; nothing when the signal ends the wait. */
export function waitForCodeMessage(signal: AbortSignal): Promise<string | undefined> {
  let subscription: ReturnType<typeof addListener> | undefined;
  return new Promise<string | undefined>((resolve, reject) => {
    const listen = () => void getOtp().catch(reject);
    subscription = addListener(message => (message === TIMED_OUT ? listen() : resolve(message)));
    signal.addEventListener('abort', () => resolve(undefined));
    listen();
  }).finally(() => subscription?.remove());
}
