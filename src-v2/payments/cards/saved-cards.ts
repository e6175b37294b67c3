import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { deadline } from '@/app/async/deadline';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import type { CustomerCard, RiderRecord } from '@/app/rider/rider-record';
import { selectSelectedPaymentMethod } from '@/app/rider/user-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { CASH_PAYMENT_ID } from '../payment-instrument';
import { cardsApi } from './card-endpoints';
import { hasExpired } from './card-expiry';
import { cardTexts } from './card-texts';

type PaymentMethod = RiderRecord['selectedPaymentMethod'];

const cardsSlice = createSlice({
  name: 'cards',
  initialState: { isAddCardEnabled: true },
  reducers: {
    setIsAddCardEnabled(state, { payload }: PayloadAction<boolean>) {
      state.isAddCardEnabled = payload;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof cardsSlice> {}
}
addSlice(cardsSlice);

export const { setIsAddCardEnabled } = cardsSlice.actions;
export const selectIsAddCardEnabled = (state: AppState) => state.cards.isAddCardEnabled;

const { endpoints } = cardsApi;
const selectMethodsQuery = endpoints.paymentMethodsGet.select();
const selectMethods = (state: AppState) => selectMethodsQuery(state).data;
const selectCard = (state: AppState, id?: string) =>
  selectMethods(state)?.list.find(card => card.cardId === id);
const selectGoodCard = (state: AppState, id?: string) => {
  const card = selectCard(state, id);
  return card && !hasExpired(card) ? card : undefined;
};

export const selectAreCardsOn = (state: AppState) => !!selectNewFeatureFlags(state).enableStripePayments;

export const selectDefaultCard = (state: AppState): CustomerCard | undefined =>
  selectCard(state, selectMethods(state)?.defaultPaymentMethodId);

/**
 * What the next ride is paid with: the rider's choice, else the default card. A card that was deleted or
 * has expired since doesn't count.
 */
export function selectRidePaymentMethod(state: AppState): PaymentMethod {
  const chosen = selectSelectedPaymentMethod(state);
  if (chosen === 'Cash' || chosen?.cardId === CASH_PAYMENT_ID) return 'Cash';
  if (!selectMethods(state)) return chosen && !hasExpired(chosen) ? chosen : null;
  const defaultId = selectMethods(state)?.defaultPaymentMethodId;
  return selectGoodCard(state, chosen?.cardId) ?? selectGoodCard(state, defaultId) ?? null;
}

/** The id under which lists show a method. */
export const idOfMethod = (method: PaymentMethod) => (method === 'Cash' ? CASH_PAYMENT_ID : method?.cardId);

export const storePaymentMethod = (method: PaymentMethod) => changeRider.setSelectedPaymentMethod(method);

/** Fetches the saved cards anew. When that fails they stay as they were. */
export async function updatePaymentMethods() {
  // A request that is under way was sent before the change, so another one follows it.
  await dispatch(cardsApi.util.getRunningQueryThunk('paymentMethodsGet', undefined));
  await answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true }))).catch(
    () => {},
  );
}

/** How long a booking waits for the saved cards. */
const CARDS_WITHIN_MS = 8000;

/** Whether the list of cards is up to date. After a failed call it may lack a card that was just added. */
function selectIsListKnown(state: AppState) {
  const { data, isError } = selectMethodsQuery(state);
  return !!data && !isError;
}

/**
 * Makes sure that a booking knows how it is paid. If the rider has chosen nothing, the default card pays, so
 * the saved cards are loaded first. Gives false if they don't come.
 */
export async function learnDefaultCard(): Promise<boolean> {
  const state = store.getState();
  if (!selectAreCardsOn(state) || selectRidePaymentMethod(state) || selectIsListKnown(state)) return true;
  const cards = () =>
    answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true })));
  await deadline(CARDS_WITHIN_MS, cards).catch(() => {});
  // The rider may have chosen while the booking waited.
  return !!selectRidePaymentMethod(store.getState()) || selectIsListKnown(store.getState());
}

/** Says why nothing was booked, and offers to pay this ride in cash. */
export const tellCardsUnknown = () =>
  showToast(cardTexts.NotBookedWithoutCards, {
    tone: 'warning',
    durationMs: 8000,
    action: { textKey: cardTexts.PayThisRideInCash, onPress: () => storePaymentMethod('Cash') },
  });

/** Makes a card the default. Rejects if the backend doesn't confirm that. */
export async function handleSetDefaultPaymentMethod(paymentMethodId: string) {
  await dispatch(
    endpoints.paymentMethodsPaymentMethodIdMakeDefaultPost.initiate({ paymentMethodId }),
  ).unwrap();
  // Also changed here, so that the card pays even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.defaultPaymentMethodId = paymentMethodId;
    }),
  );
  await updatePaymentMethods();
}

/**
 * Drops the chosen card, so that the default card pays. A booking stores the card that paid it as the
 * choice, and that may be an earlier default. A choice of cash stays.
 */
export function payWithDefaultCard() {
  if (selectRidePaymentMethod(store.getState()) !== 'Cash') storePaymentMethod(null);
}

/** Makes a card the default unless it is that already. Cash never is. */
export async function ensureDefault(id: string | undefined) {
  if (!id || id === CASH_PAYMENT_ID || id === selectDefaultCard(store.getState())?.cardId) return;
  await handleSetDefaultPaymentMethod(id);
}

/** The rider's choice for the next ride. A card also becomes the default; an id that isn't listed changes nothing. */
export function choosePaymentMethod(id: string) {
  if (id === CASH_PAYMENT_ID) return storePaymentMethod('Cash');
  const card = selectGoodCard(store.getState(), id);
  if (!card) return;
  storePaymentMethod(card);
  handleSetDefaultPaymentMethod(id).catch(error => logger.error('Failed to set default card:', error));
}

/** Deletes a saved card. Rejects if the backend doesn't confirm that. */
export async function deleteCard(paymentMethodId: string) {
  const { error } = await dispatch(
    endpoints.paymentMethodsPaymentMethodIdDeleteDelete.initiate({ paymentMethodId }),
  );
  // It may be only the answer that was lost. Then the card is off the list.
  if (error) await updatePaymentMethods();
  if (error && selectCard(store.getState(), paymentMethodId)) throw error;
  if (idOfMethod(selectSelectedPaymentMethod(store.getState())) === paymentMethodId) storePaymentMethod(null);
  // Also removed here, so that the card is gone even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.list = methods.list.filter(card => card.cardId !== paymentMethodId);
    }),
  );
  await updatePaymentMethods();
}
