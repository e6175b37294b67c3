import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { deadline } from '@/app/async/deadline';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import type { CustomerCard, RiderRecord } from '@/app/rider/rider-record';
import { selectSelectedPaymentMethod } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { CASH_PAYMENT_ID } from '../payment-instrument';
import { cardsApi } from './card-endpoints';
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

export const selectAreCardsOn = (state: AppState) => !!selectNewFeatureFlags(state).enableStripePayments;

export const selectDefaultCard = (state: AppState): CustomerCard | undefined =>
  selectCard(state, selectMethods(state)?.defaultPaymentMethodId);

/** What the next ride is paid with: the rider's choice, else the default card. A card that has gone is no choice. */
export function selectRidePaymentMethod(state: AppState): PaymentMethod {
  const chosen = selectSelectedPaymentMethod(state);
  if (chosen === 'Cash' || chosen?.cardId === CASH_PAYMENT_ID) return 'Cash';
  if (!selectMethods(state)) return chosen;
  return selectCard(state, chosen?.cardId) ?? selectDefaultCard(state) ?? null;
}

/** The id under which lists show a method. */
export const idOfMethod = (method: PaymentMethod) => (method === 'Cash' ? CASH_PAYMENT_ID : method?.cardId);

export const storePaymentMethod = (method: PaymentMethod) =>
  void dispatch(userActions.setSelectedPaymentMethod({ id: selectToken(store.getState()), payload: method }));

/** Fetches the saved cards anew. When that fails they stay as they were. */
export async function updatePaymentMethods() {
  // A request that is under way was sent before the change.
  await dispatch(cardsApi.util.getRunningQueryThunk('paymentMethodsGet', undefined));
  await answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true }))).catch(
    () => {},
  );
}

/** For so long a booking waits for them. */
const CARDS_WITHIN_MS = 8000;

/** After a failure the last list may lack a card that was just added. */
function selectIsListKnown(state: AppState) {
  const { data, isError } = selectMethodsQuery(state);
  return !!data && !isError;
}

/**
 * Without a choice of the rider's the default card pays, so a booking must not go out before it is known. False when
 * the cards don't come.
 */
export async function learnDefaultCard(): Promise<boolean> {
  const state = store.getState();
  if (!selectAreCardsOn(state) || selectSelectedPaymentMethod(state) || selectIsListKnown(state)) return true;
  const cards = () =>
    answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true })));
  await deadline(CARDS_WITHIN_MS, cards).catch(() => {});
  // The rider may have chosen while the booking waited.
  return !!selectRidePaymentMethod(store.getState()) || selectIsListKnown(store.getState());
}

/** Says why nothing was booked, and offers the way on that needs no card. */
export const tellCardsUnknown = () =>
  showToast(cardTexts.NotBookedWithoutCards, {
    tone: 'warning',
    durationMs: 8000,
    action: { textKey: cardTexts.PayThisRideInCash, onPress: () => storePaymentMethod('Cash') },
  });

/** Rejects when the backend hasn't taken it. */
export async function handleSetDefaultPaymentMethod(paymentMethodId: string) {
  await dispatch(
    endpoints.paymentMethodsPaymentMethodIdMakeDefaultPost.initiate({ paymentMethodId }),
  ).unwrap();
  // It must pay even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.defaultPaymentMethodId = paymentMethodId;
    }),
  );
  await updatePaymentMethods();
}

/** A booking keeps the card that paid it, which may have been the earlier default. Cash stays the rider's choice. */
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
  const card = selectCard(store.getState(), id);
  if (!card) return;
  storePaymentMethod(card);
  handleSetDefaultPaymentMethod(id).catch(error => logger.error('Failed to set default card:', error));
}

/** Rejects when the backend hasn't taken it. */
export async function deleteCard(paymentMethodId: string) {
  await dispatch(endpoints.paymentMethodsPaymentMethodIdDeleteDelete.initiate({ paymentMethodId })).unwrap();
  if (idOfMethod(selectSelectedPaymentMethod(store.getState())) === paymentMethodId) storePaymentMethod(null);
  // The card must go even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.list = methods.list.filter(card => card.cardId !== paymentMethodId);
    }),
  );
  await updatePaymentMethods();
}
