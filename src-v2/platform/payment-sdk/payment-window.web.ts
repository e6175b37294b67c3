import type { PaymentWindow } from './payment-window';

const CHECK_EVERY_MS = 400;

/**
 * Opens the payment provider's page in a tab. Browsers allow that only during a
 * press; a blocked tab gives nothing.
 */
export function openPaymentWindow(link: string): PaymentWindow | undefined {
  const tab = window.open('', '_blank');
  if (!tab) return undefined;
  // The provider's page must not be able to steer the app's.
  tab.opener = null;
  tab.location.replace(link);

  let timer: ReturnType<typeof setInterval>;
  const returned = new Promise<void>(resolve => {
    timer = setInterval(() => {
      // A page that isolates itself reads as closed while the rider is still on it.
      if (tab.closed && document.visibilityState === 'visible') resolve();
    }, CHECK_EVERY_MS);
  });
  return {
    returned,
    close() {
      clearInterval(timer);
      tab.close();
    },
  };
}
