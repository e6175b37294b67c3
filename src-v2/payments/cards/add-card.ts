import { maskPersonalData } from '@/app/analytics/telemetry/mask-personal-data';
import { mayGetThroughLater } from '@/app/http/api-error';
import { untilThrough } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { selectAppReadableName, selectNewFeatureFlags } from '@/config/selectors';
import type { Theme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import { cardSheet } from '@/platform/card-sheet/card-sheet';
import type { CardSheetError } from '@/platform/card-sheet/card-sheet-types';
import { cardsApi } from './card-endpoints';
import { cardTexts } from './card-texts';
import { getStripePublishableKeyFromEnv } from './publishable-key';
import {
  cardAddedTo,
  fetchPaymentMethods,
  selectAreCardsOn,
  selectIsAddCardEnabled,
  selectIsListKnown,
  setIsAddCardEnabled,
  setIsCardUnlisted,
  watchPaymentMethod,
} from './saved-cards';

const MERCHANT_IDENTIFIER = 'merchant.in.rombu.rider';
const RETURN_URL = 'rider://stripe-redirect';

const { paymentIntentSetupGet, paymentMethodsGet } = cardsApi.endpoints;

const savedCards = () => paymentMethodsGet.select()(store.getState()).data?.list ?? [];
const setupIntent = () => paymentIntentSetupGet.select()(store.getState());
const refetchSetupIntent = () =>
  dispatch(paymentIntentSetupGet.initiate(undefined, { forceRefetch: true, subscribe: false }));

/** Waits for a setup intent that is on its way, and asks once more for one that didn't come. */
async function getActiveSetupIntentData() {
  await dispatch(cardsApi.util.getRunningQueryThunk('paymentIntentSetupGet', undefined));
  if (setupIntent().isUninitialized) throw new Error('Setup intent data not available');
  if (setupIntent().isError) await refetchSetupIntent();
  const { data, error, isError } = setupIntent();
  if (isError) {
    logger.error('Setup intent API error:', maskPersonalData(error));
    throw new Error('Failed to fetch setup intent data');
  }
  if (!data) throw new Error('Setup intent data not available');
  return data;
}

type SheetColors = Pick<Theme, 'primary' | 'onPrimary'>;

async function initPaymentSheet({ primary, onPrimary }: SheetColors) {
  const { customerId, ephemeralKey, setupIntentClientSecret } = await getActiveSetupIntentData();
  const state = store.getState();
  const { error } = await cardSheet.initPaymentSheet({
    provider: {
      publishableKey: getStripePublishableKeyFromEnv(selectUserProfile(state), selectAreCardsOn(state)),
      merchantIdentifier: MERCHANT_IDENTIFIER,
      threeDSecureParams: { backgroundColor: '#FFF', timeout: 5 },
    },
    sheet: {
      merchantDisplayName: selectAppReadableName(state),
      customerId,
      customerEphemeralKeySecret: ephemeralKey,
      setupIntentClientSecret,
      allowsDelayedPaymentMethods: true,
      returnURL: RETURN_URL,
      style: 'alwaysLight',
      customFlow: false,
      defaultBillingDetails: {
        address: { country: selectNewFeatureFlags(state).stripeDefaultBillingCountry },
      },
    },
    frame: {
      title: getTranslationString(cardTexts.AddNewCard),
      save: getTranslationString(cardTexts.SaveCard),
      cancel: getTranslationString('Cancel'),
      buttonColor: primary,
      buttonTextColor: onPrimary,
    },
  });
  if (!error) return;
  logger.error('Stripe Payment Initialization Error:', error.message);
  throw new Error(error.message);
}

/** Whether the cards are listed. False while nobody can: no answer comes, or the backend is in trouble. */
async function areCardsListed() {
  await whenInUse();
  if (selectIsListKnown(store.getState())) return true;
  return fetchPaymentMethods().then(
    () => true,
    error => !mayGetThroughLater(error),
  );
}

/** Shows the prepared sheet. Gives the reason when no card was saved. */
async function handleAddCard(onSaved: () => void): Promise<CardSheetError | null> {
  try {
    const { error } = await cardSheet.presentPaymentSheet();
    if (error) return error;
    showToast(cardTexts.CardAdded, { tone: 'success' });
    dispatch(setIsCardUnlisted(true));
    onSaved();
    // Riders come back from their bank's check on a bad line.
    await untilThrough(fetchPaymentMethods).catch(() => undefined);
    // A setup intent can save one card only, so the next card needs a new one.
    const refetched = await refetchSetupIntent();
    if (refetched.isError)
      logger.error('addCard refetchSetupIntent Error', maskPersonalData(refetched.error));
    return null;
  } catch (error) {
    return { code: 'Failed', message: `Unexpected error occurred ${error}` };
  }
}

export interface AddCardOptions {
  /** What the log says before the reason of a failure. */
  failureText: string;
  /** Runs before the sheet is prepared. */
  before?: () => Promise<void>;
  /**
   * Runs as soon as a card is saved, which may be long before it is listed. Gets
   * the ids of the cards beside it.
   */
  onSaved?: (earlierIds: string[]) => void;
}

/** Gives what finds the new card among those that are listed by then. */
async function saveCard(colors: SheetColors, { failureText, before, onSaved }: AddCardOptions) {
  dispatch(setIsAddCardEnabled(false));
  try {
    await before?.();
    await initPaymentSheet(colors);
    const earlierIds = savedCards().map(card => card.cardId);
    const isMethodUntouched = watchPaymentMethod();
    const error = await handleAddCard(() => onSaved?.(earlierIds));
    if (!error) return () => (isMethodUntouched() ? cardAddedTo(earlierIds, savedCards()) : undefined);
    if (error.code !== 'Canceled') showToast(cardTexts.CardNotAdded, { tone: 'danger' });
  } catch (error) {
    logger.error(failureText, error);
    showToast(cardTexts.CardSheetUnavailable, { tone: 'danger' });
  } finally {
    dispatch(setIsAddCardEnabled(true));
  }
  return undefined;
}

/**
 * Lets the rider save a card, and says how that went. Gives the new card as soon as it is listed, unless they
 * have chosen how to pay meanwhile; it never rejects.
 */
export async function addCard(colors: SheetColors, options: AddCardOptions) {
  if (!selectIsAddCardEnabled(store.getState())) return undefined;
  const isSameRider = watchRider();
  const findAdded = await saveCard(colors, options);
  if (!findAdded || !(await untilHeard(areCardsListed, isSameRider))) return undefined;
  dispatch(setIsCardUnlisted(false));
  return findAdded();
}
