import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { isFrontHeld } from '../routes/hold-front';
import { selectIsPaymentSetAside } from '../session/session-selectors';
import { store } from '../store/store';

const isSeen = () => !isFrontHeld() && !selectIsPaymentSetAside(store.getState());

/** A payment page gets each back press first while it is in front, and says whether it took it. */
export const paymentPage = {
  takesBackPress: () => isSeen() && VantaFragmentView.onBackPressed('paymentPage'),
};
