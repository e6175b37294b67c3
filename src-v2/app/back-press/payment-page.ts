import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { isFrontHeld } from '../routes/hold-front';

/** An open payment page gets each back press first, and says whether it took it. Behind an SOS and the like it gets none. */
export const paymentPage = {
  takesBackPress: () => !isFrontHeld() && VantaFragmentView.onBackPressed('paymentPage'),
};
