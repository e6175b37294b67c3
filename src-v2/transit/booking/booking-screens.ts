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
      /** True after a restart, when the screen that sold the ticket isn't behind this one. */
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
    givesWayTo: 'nothing',
  },
});
