import { openAuthSessionAsync } from 'expo-web-browser';

export interface PaymentWindow {
  /** Settles when the rider is back in the app. */
  returned: Promise<unknown>;
  close(): void;
}

/** Opens the payment provider's page. Android's browser tab can only be closed by the rider. */
export const openPaymentWindow = (link: string): PaymentWindow | undefined => ({
  // Unlike `openBrowserAsync`, this waits until the app is in front again.
  returned: openAuthSessionAsync(link),
  close() {},
});
