import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { deadline } from '@/app/async/deadline';
import { latestRun } from '@/app/async/latest-only';
import { answerOf } from '@/app/http/answer-of';
import { isFromBackend, isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import type { CustomerCard, RiderRecord } from '@/app/rider/rider-record';
import { selectSelectedPaymentMethod } from '@/app/rider/user-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { duesApi } from '../dues/dues-endpoints';
import { orFind, tellOutcome } from '../lost-answers/until-answered';
import { CASH_PAYMENT_ID, cardOf } from '../payment-instrument';
import { cardsApi } from './card-endpoints';
import { cardTexts } from './card-texts';

type PaymentMethod = RiderRecord['selectedPaymentMethod'];

const cardsSlice = createSlice({
  name: 'cards',
  initialState: {
    isAddCardEnabled: true,
    /** A card was saved, and the list may lack it. */
    isCardUnlisted: false,
    /** With which the last ride was booked. */
    rideCardId: null as string | null,
    /** A default card that a booking has stored as the rider's choice. */
    unchosenId: null as string | null,
    /** Cards whose last charge has failed. */
    declined: [] as string[],
  },
  reducers: {
    /** From now on, dues are of this ride. Without a card it is paid in cash. */
    rideBooked(state, { payload: cardId }: PayloadAction<string | undefined>) {
      state.rideCardId = cardId ?? null;
      state.declined = state.declined.filter(id => id !== cardId);
    },
    setUnchosen(state, { payload }: PayloadAction<string | null>) {
      state.unchosenId = payload;
    },
    /** How a charge of dues ended. */
    cardCharged(state, { payload }: PayloadAction<{ cardId: string; isPaid: boolean }>) {
      const others = state.declined.filter(id => id !== payload.cardId);
      state.declined = payload.isPaid ? others : [...others, payload.cardId];
      // The backend may list the dues for a while longer.
      if (payload.isPaid && state.rideCardId === payload.cardId) state.rideCardId = null;
    },

    setIsAddCardEnabled(state, { payload }: PayloadAction<boolean>) {
      state.isAddCardEnabled = payload;
    },
    setIsCardUnlisted(state, { payload }: PayloadAction<boolean>) {
      state.isCardUnlisted = payload;
    },
  },
  extraReducers: builder =>
    // A ride is among the dues because its card couldn't be charged. Until they are
    // paid, no other ride can be booked.
    builder.addMatcher(
      duesApi.endpoints.paymentGetDueAmountGet.matchFulfilled,
      ({ rideCardId, declined }, { payload }) => {
        if (payload.rides.length > 0 && rideCardId && !declined.includes(rideCardId))
          declined.push(rideCardId);
      },
    ),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof cardsSlice> {}
}
addSlice(cardsSlice, { saved: { version: 1, fields: ['rideCardId', 'unchosenId', 'declined'] } });

const { setUnchosen } = cardsSlice.actions;
export const { setIsAddCardEnabled, setIsCardUnlisted, rideBooked, cardCharged } = cardsSlice.actions;
export const selectDeclinedCards = (state: AppState) => state.cards.declined;
export const selectIsAddCardEnabled = (state: AppState) => state.cards.isAddCardEnabled;

const { endpoints } = cardsApi;
const selectMethodsQuery = endpoints.paymentMethodsGet.select();
const selectMethods = (state: AppState) => selectMethodsQuery(state).data;
const selectCard = (state: AppState, id?: string) =>
  selectMethods(state)?.list.find(card => card.cardId === id);

export const selectAreCardsOn = (state: AppState) => !!selectNewFeatureFlags(state).enableStripePayments;

export const selectDefaultCard = (state: AppState): CustomerCard | undefined =>
  selectCard(state, selectMethods(state)?.defaultPaymentMethodId);

/**
 * What the next ride is paid with: the rider's choice, else the default card. A card that was deleted since
 * doesn't count. One past its printed month does: its bank may have renewed it.
 */
export function selectRidePaymentMethod(state: AppState): PaymentMethod {
  const chosen = selectSelectedPaymentMethod(state);
  const card = cardOf(chosen);
  if (chosen && !card) return 'Cash';
  if (!selectMethods(state)) return chosen;
  return selectCard(state, card?.cardId) ?? selectDefaultCard(state) ?? null;
}

/** The id under which lists show a method. */
export const idOfMethod = (method: PaymentMethod) => (method === 'Cash' ? CASH_PAYMENT_ID : method?.cardId);

/** Gives what tells whether nobody has chosen how to pay since, be it the same as before. */
export const watchPaymentMethod = latestRun();

export function storePaymentMethod(method: PaymentMethod) {
  watchPaymentMethod();
  changeRider.setSelectedPaymentMethod(method);
}

/** Fetches the saved cards anew. */
export async function fetchPaymentMethods() {
  // A request that is under way was sent before the change, so another one follows it.
  await dispatch(cardsApi.util.getRunningQueryThunk('paymentMethodsGet', undefined));
  return answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true })));
}

/** The same, but when it fails they stay as they were. */
export const updatePaymentMethods = () => fetchPaymentMethods().then(undefined, () => undefined);

/** The card that was added to these; nothing until it is listed, or if it can't be told from others. */
export function cardAddedTo(earlierIds: readonly string[], list: readonly CustomerCard[]) {
  const added = list.filter(({ cardId }) => !earlierIds.includes(cardId));
  return added.length === 1 ? added[0] : undefined;
}

/** How long a booking waits for the saved cards. */
const CARDS_WITHIN_MS = 8000;

/**
 * Whether the list of cards is up to date. After a failed call, and while it is asked for again, it may lack a
 * card that was just added.
 */
export const selectIsListKnown = (state: AppState) => selectMethodsQuery(state).isSuccess;

/**
 * Makes sure that a booking knows how it is paid. If the rider has chosen nothing, the default card pays, so
 * the saved cards are loaded first. Gives false if they don't come.
 */
export async function learnDefaultCard(): Promise<boolean> {
  const state = store.getState();
  const isListed = selectMethods(state) && !state.cards.isCardUnlisted;
  if (!selectAreCardsOn(state) || selectRidePaymentMethod(state) || isListed) return true;
  const cards = () =>
    answerOf(dispatch(endpoints.paymentMethodsGet.initiate(undefined, { forceRefetch: true })));
  await deadline(CARDS_WITHIN_MS, cards).catch(() => {});
  // The rider may have chosen while the booking waited.
  return !!selectRidePaymentMethod(store.getState()) || selectIsListKnown(store.getState());
}

/** Gives what tells whether no ride has been asked for since. */
export const watchRequests = latestRun();

/** Says why nothing was booked, and offers to pay this ride in cash. */
export const tellCardsUnknown = () =>
  showToast(cardTexts.NotBookedWithoutCards, {
    tone: 'warning',
    durationMs: 8000,
    isTrue: watchRequests(),
    action: { textKey: cardTexts.PayThisRideInCash, onPress: () => storePaymentMethod('Cash') },
  });

const beginChoosing = latestRun();

/**
 * Makes a card the default. Rejects if the backend doesn't confirm that. Once another one
 * is chosen, it isn't tried again.
 */
export async function handleSetDefaultPaymentMethod(paymentMethodId: string) {
  const { paymentMethodsPaymentMethodIdMakeDefaultPost: makeDefault } = endpoints;
  const isLatest = beginChoosing();
  const choose = () => dispatch(makeDefault.initiate({ paymentMethodId })).unwrap();
  await orFind(choose, choose, () => !isLatest());
  // Also changed here, so that the card pays even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.defaultPaymentMethodId = paymentMethodId;
    }),
  );
  await updatePaymentMethods();
}

export function tellNotDefault(error: unknown) {
  logger.error('Failed to set default card:', error);
  if (isUnanswered(error) && !isFromBackend(error))
    return tellOutcome(error, cardTexts.FailedToSetDefaultPaymentMethod);
  showSystemAlert({
    title: getTranslationString('Error'),
    message: getTranslationString(cardTexts.FailedToSetDefaultPaymentMethod),
    buttons: [{ text: getTranslationString('OK') }],
  });
}

/**
 * Lets the new default card pay in place of an earlier one. What the rider has
 * chosen for the next ride stays.
 */
export function payWithDefaultCard() {
  const { unchosenId } = store.getState().cards;
  if (unchosenId && idOfMethod(selectSelectedPaymentMethod(store.getState())) === unchosenId)
    storePaymentMethod(null);
}

/**
 * Stores the card that pays a ride: a default one has to stay this ride's after a
 * reload, when the cards aren't known.
 */
export function keepRideCard(card: CustomerCard) {
  if (!selectSelectedPaymentMethod(store.getState())) dispatch(setUnchosen(card.cardId));
  storePaymentMethod(card);
}

/** Makes a card the default unless it is that already. Cash never is. */
export async function ensureDefault(id: string | undefined) {
  if (!id || id === CASH_PAYMENT_ID || id === selectDefaultCard(store.getState())?.cardId) return;
  await handleSetDefaultPaymentMethod(id);
}

/**
 * The rider's choice for the next ride. A card also becomes the default; an id
 * that isn't listed changes nothing.
 */
export function choosePaymentMethod(id: string) {
  if (id === CASH_PAYMENT_ID) return storePaymentMethod('Cash');
  const card = selectCard(store.getState(), id);
  if (!card) return;
  dispatch(setUnchosen(null));
  storePaymentMethod(card);
  handleSetDefaultPaymentMethod(id).catch(error => {
    if (idOfMethod(selectSelectedPaymentMethod(store.getState())) === id) tellNotDefault(error);
  });
}

/** Tells why a card wasn't deleted. A backend that has failed, and still lists it, has kept it. */
export function tellNotDeleted(error: unknown) {
  if (isFromBackend(error) && selectIsListKnown(store.getState())) tellFailure(cardTexts.CardNotDeleted);
  else tellOutcome(error, cardTexts.CardNotDeleted);
}

/** Deletes a saved card. Rejects if the backend doesn't confirm that. */
export async function deleteCard(paymentMethodId: string) {
  const { paymentMethodsPaymentMethodIdDeleteDelete: remove } = endpoints;
  const isGone = async () =>
    (await fetchPaymentMethods()).list.every(({ cardId }) => cardId !== paymentMethodId);
  const call = () => dispatch(remove.initiate({ paymentMethodId })).unwrap();
  try {
    // A card that is gone can't be deleted once more.
    await orFind<object | true>(call, async () => (await isGone()) || call());
  } catch (error) {
    // It may have been deleted all the same, or elsewhere.
    if (!(await isGone().catch(() => false))) throw error;
  }
  if (idOfMethod(selectSelectedPaymentMethod(store.getState())) === paymentMethodId) storePaymentMethod(null);
  // Also removed here, so that the card is gone even if the list can't be fetched.
  dispatch(
    cardsApi.util.updateQueryData('paymentMethodsGet', undefined, methods => {
      methods.list = methods.list.filter(card => card.cardId !== paymentMethodId);
    }),
  );
  await updatePaymentMethods();
}
