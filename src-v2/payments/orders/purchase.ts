import { createSlice, type WithSlice } from '@reduxjs/toolkit';
import { selectIsPaymentSetAside } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { whenState } from '@/app/store/when-state';
import { showToast } from '@/design/toast/show-toast';
import { orderTexts } from './order-texts';

const purchasesSlice = createSlice({
  name: 'purchases',
  initialState: { underWay: 0 },
  reducers: {
    purchaseBegan(state) {
      state.underWay += 1;
    },
    purchaseEnded(state) {
      state.underWay = Math.max(0, state.underWay - 1);
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof purchasesSlice> {}
}
addSlice(purchasesSlice, { keptByLogout: 'all' });

const { purchaseBegan, purchaseEnded } = purchasesSlice.actions;

/** Leads back to the payment page that the rider had set aside, until they have paid there or closed it. */
function finishOpenPayment() {
  dispatch(sessionActions.setPaymentSetAside(false));
  showToast(orderTexts.EarlierPaymentFirst, { tone: 'info', durationMs: 6000 });
  return whenState(({ session }) => !session.paymentSdkActive);
}

/**
 * Runs a purchase. It lasts until `buy` has shown its rider how it ended, not only while the payment
 * page is open, and until then they are led nowhere else. There is one payment page, so it begins
 * once an earlier one is closed.
 */
export async function asPurchase<Result>(buy: () => Promise<Result>): Promise<Result> {
  dispatch(purchaseBegan());
  try {
    if (selectIsPaymentSetAside(store.getState())) await finishOpenPayment();
    return await buy();
  } finally {
    dispatch(purchaseEnded());
  }
}

/** Whether the rider is at a purchase. One whose payment page they have set aside keeps them from nothing. */
export const selectIsBuying = (state: AppState) =>
  state.purchases.underWay > 0 && !selectIsPaymentSetAside(state);
