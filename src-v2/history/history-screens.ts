import { declareScreens } from '@/app/routes/declare-screens';
import type { RefundData } from '@/payments/refunds/refund-data';
import type { IssueCategory } from './entries/issue-rides';
import type { InvoiceScreenParams } from './invoice/invoice-params';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    myRidesNavigator: undefined;
    /** Help opens it to let the rider pick the ride that an issue is about. */
    myRidesScreen: { isHelpAndSupportScreen?: boolean; issueCategory?: IssueCategory } | undefined;
    /** With a booking's id it shows that ride, also as a leg of a journey; else the journey. */
    myRideDetails: {
      bookingId?: string;
      journeyId?: string;
      subAutoDetails?: { legOrder: number };
      /** What the rider can report about it. */
      issueCategories?: readonly IssueCategory[];
    };
    refundDetailsScreen: { refundData: RefundData; instrumentLabel?: string };
    invoiceScreen: InvoiceScreenParams;
    helpAndSupportNavigator: undefined;
    helpAndSupportScreen: undefined;
  }
}

export const historyScreens = declareScreens({
  myRidesNavigator: { sameAs: 'myRidesScreen' },
  myRidesScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./list/MyRidesFlow')).MyRidesFlow,
  },
  myRideDetails: {
    navigator: 'ProfileTab',
    load: async () => (await import('./details/BookingDetailsFlow')).BookingDetailsFlow,
    outsideParams: false,
  },
  refundDetailsScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./refund/RefundDetailsFlow')).RefundDetailsFlow,
    outsideParams: false,
  },
  invoiceScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./invoice/InvoiceFlow')).InvoiceFlow,
    outsideParams: false,
  },
  helpAndSupportNavigator: { sameAs: 'helpAndSupportScreen' },
  helpAndSupportScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./help/HelpAndSupportFlow')).HelpAndSupportFlow,
  },
});
