import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';

/** An open payment page gets each back press first, and says whether it took it. */
export const paymentPage = {
  takesBackPress: () => VantaFragmentView.onBackPressed('paymentPage'),
};
