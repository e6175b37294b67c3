import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    paymentStatus: {
      orderId: string;
      /** How the payment page ended: "pending_vbv" while the bank's answer is open. */
      processResultStatus?: string;
      /** "FRFSPassPurchase" for a pass; anything else is a ticket. */
      domainType?: string;
      amount?: number;
      /** Opened after a restart, so the screen that sold it doesn't lie behind. */
      isResumed?: boolean;
    };
  }
}

export const ticketBookingScreens = declareScreens({
  paymentStatus: {
    navigator: 'mainNavigation',
    load: async () => (await import('./result/PaymentStatusFlow')).PaymentStatusFlow,
    options: { gestureEnabled: false },
    outsideParams: false,
  },
});
