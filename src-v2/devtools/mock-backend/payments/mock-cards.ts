/*
 * Plays the part of Stripe and the backend for saved cards. The wallet is one stored record with
 * the cards, the default and a count of used setup intents. The app fetches an intent's secret, a
 * card is saved against it, and the count then moves on so that the next card needs a new secret.
 * Deleted cards are kept aside for rides that were paid with them.
 */
import { createRoute, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';

const visa = { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 8, expYear: 2030, country: 'IN' };
const mastercard = {
  cardId: 'card-mastercard',
  brand: 'mastercard',
  last4: '5454',
  expMonth: 3,
  expYear: 2029,
};

/** It can be saved, and every charge on it fails. */
export const DECLINED_CARD_ID = 'card-declined';

export const testCards = [
  visa,
  mastercard,
  { cardId: 'card-amex', brand: 'amex', last4: '0005', expMonth: 11, expYear: 2031 },
  { cardId: DECLINED_CARD_ID, brand: 'visa', last4: '0341', expMonth: 1, expYear: 2030 },
];
type TestCard = (typeof testCards)[number];

const wallet = storedRecord<{
  defaultPaymentMethodId?: string;
  list: TestCard[];
  /** Rides that they have paid still name them. */
  deleted?: TestCard[];
  /**
   * Part of the current secret, so raising it makes the old secret useless.
   */
  intentsUsed: number;
}>('saved_cards', { defaultPaymentMethodId: visa.cardId, list: [visa, mastercard], intentsUsed: 0 });

export const setupIntentFails = mockSwitch('setupIntentFails', 'Setup intents fail');

/**
 * Finds only cards still in the wallet, so a deleted card can't be charged or made the default.
 */
export const findCard = (id: unknown) => wallet.get().list.find(({ cardId }) => cardId === id);
export const findUsedCard = (id: unknown) =>
  findCard(id) ?? wallet.get().deleted?.find(({ cardId }) => cardId === id);
const cardsWithout = (id?: string) => wallet.get().list.filter(({ cardId }) => cardId !== id);
/**
 * Asking again gives the same secret until a card is saved; then `seti_mock_0_secret_mock` gives
 * way to `seti_mock_1_secret_mock`.
 */
const openIntentSecret = () => `seti_mock_${wallet.get().intentsUsed}_secret_mock`;

/** Saves a card as Stripe would: a setup intent serves one card. False when the intent is used up. */
export function saveTestCard(card: TestCard, intentSecret: string | undefined) {
  if (intentSecret !== openIntentSecret()) return false;
  // The card becomes the default only if the wallet has none, as after the last card was deleted.
  const { defaultPaymentMethodId = card.cardId, intentsUsed } = wallet.get();
  // Saving a card that is already there moves it to the end instead of listing it twice.
  wallet.set({
    defaultPaymentMethodId,
    list: [...cardsWithout(card.cardId), card],
    intentsUsed: intentsUsed + 1,
  });
  return true;
}

const done = { result: 'Success' };

export const cardRoutes = [
  createRoute('GET', '/payment/methods', () => {
    // Picked out by name so that deleted cards and the intent count stay out of the answer.
    const { defaultPaymentMethodId, list } = wallet.get();
    return { defaultPaymentMethodId, list };
  }),
  createRoute('GET', '/payment/intent/setup', () =>
    setupIntentFails.get()
      ? refused(400, 'STRIPE_ERROR', 'No setup intent')
      : { customerId: 'cus_mock', ephemeralKey: 'ek_mock', setupIntentClientSecret: openIntentSecret() },
  ),
  createRoute('POST', '/payment/methods/:cardId/makeDefault', ({ params }) => {
    if (!findCard(params.cardId)) return refused(400, 'INVALID_REQUEST', 'No such card');
    wallet.update({ defaultPaymentMethodId: params.cardId });
    return done;
  }),
  createRoute('DELETE', '/payment/methods/:cardId/delete', ({ params }) => {
    const list = cardsWithout(params.cardId);
    const { defaultPaymentMethodId: before, deleted = [] } = wallet.get();
    // Looked up before the update, which takes the card out of the wallet.
    const card = findCard(params.cardId);
    // Deleting the default passes the role to the first card left: without the Visa, the
    // Mastercard takes over. With no card left there is no default. An unknown id changes nothing
    // and still succeeds.
    wallet.update({
      list,
      deleted: card ? [...deleted, card] : deleted,
      defaultPaymentMethodId: before === params.cardId ? list[0]?.cardId : before,
    });
    return done;
  }),
];
