import { nativeHost } from '../host/native-host';

/** One of the phone's own numbers that the rider picks, or nothing where the host can't ask. */
export const requestPhoneNumber = async (): Promise<string | undefined> =>
  nativeHost.SmsCodeModule?.requestPhoneNumber?.();

/** The next message with a code, or nothing where the host reads none. */
export const waitForCodeMessage = async (_signal: AbortSignal): Promise<string | undefined> =>
  nativeHost.SmsCodeModule?.waitForMessage?.();
