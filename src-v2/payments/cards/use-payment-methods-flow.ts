/*
 * Gives the payment methods screen its cards, the id of the selected method and the calls behind
 * its buttons. Each call starts its work without being awaited, so `handleSetDefault` and
 * `handleDelete` catch failures themselves and tell the rider. Adding and editing go through the
 * same `addCard` and differ in their log text and in the card that `ensureDefault` gets
 * beforehand.
 */
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { cardTexts } from './card-texts';
import {
  deleteCard,
  ensureDefault,
  handleSetDefaultPaymentMethod,
  idOfMethod,
  payWithDefaultCard,
  selectRidePaymentMethod,
  tellNotDefault,
  tellNotDeleted,
} from './saved-cards';
import { useStripePayments } from './use-stripe-payments';

async function handleSetDefault(cardId: string) {
  try {
    await handleSetDefaultPaymentMethod(cardId);
    // Runs only once the new default has been accepted. If the request throws, this and the
    // success toast are skipped and the rider gets the failure message instead.
    payWithDefaultCard();
    showToast(cardTexts.PaymentMethodSetAsDefaultSuccessfully, { tone: 'success' });
  } catch (error) {
    tellNotDefault(error);
  }
}

async function handleDelete(cardId: string) {
  try {
    await deleteCard(cardId);
  } catch (error) {
    logger.error('[PaymentMethods] Delete card error:', error);
    tellNotDeleted(error);
  }
}

/** What the payment methods screen shows and does. */
export function usePaymentMethodsFlow() {
  const cards = useStripePayments();
  const selectedId = idOfMethod(useAppSelector(selectRidePaymentMethod));
  return {
    cards,
    selectedId,
    setDefault: (cardId: string) => void handleSetDefault(cardId),
    add: () =>
      void cards.addCard({
        failureText: '[PaymentMethods] Add card error:',
        before: () => ensureDefault(selectedId),
      }),
    /** Stripe's sheet edits the default card. */
    edit: (cardId: string) =>
      void cards.addCard({
        failureText: '[PaymentMethods] Edit card error:',
        before: () => ensureDefault(cardId),
      }),
    askToDelete(cardId: string) {
      // A card that has left the list gives two empty strings, so the question still opens. For
      // brand "visa" and last4 "4242" the message gets "VISA" and "4242".
      const { brand = '', last4 = '' } = cards.paymentMethodList.find(card => card.cardId === cardId) ?? {};
      showSystemAlert({
        title: getTranslationString(cardTexts.CardDeleteQuestion),
        message: getTranslationString(cardTexts.CardDeleteDescription, [brand.toUpperCase(), last4]),
        buttons: [
          { text: getTranslationString('Cancel'), isCancel: true },
          { text: getTranslationString(cardTexts.CardDelete), onPress: () => void handleDelete(cardId) },
        ],
      });
    },
  };
}
