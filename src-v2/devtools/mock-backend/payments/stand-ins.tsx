/*
 * Shows test screens with a few choices where the app would open a payment page, a card sheet or a
 * screen of the payment SDK. They share one helper that puts up an overlay and lets a single
 * choice count; the answer goes back as a resolved promise or through the SDK request's finish.
 * Installing replaces methods on shared objects and registers three SDK actions, so it must come
 * before the app uses them. The switch for real providers is read at each call and so works at
 * once, but it has no say over the SDK actions.
 */
import { quietly } from '@/app/async/quietly';
import { paymentProvider } from '@/payments/page/payment-provider';
import { showOverlay } from '@/payments/sdk/PaymentOverlays';
import { cardSheet } from '@/platform/card-sheet/card-sheet';
import type { CardSheetResult } from '@/platform/card-sheet/card-sheet-types';
import { stripeSheet } from '@/platform/card-sheet/stripe-sheet';
import { type SdkRequest, serveSdkAction } from '@/platform/payment-sdk/payment-sdk';
import { openPaymentWindow, type PaymentWindow } from '@/platform/payment-sdk/payment-window';
import { mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';
import { DECLINED_CARD_ID, saveTestCard, testCards } from './mock-cards';
import { orderIdOfLink, settleMockOrder } from './mock-orders';
import type { StandInOption, StandInProps } from './StandInPage';

const UPI_ADDRESS = 'asha.rao@testbank';

/**
 * Shared by the three SDK screens: registration sets it, and the link status and the management
 * screen read it.
 */
const upi = storedRecord('upi', { isLinked: false });
export const upiStatusNeverComes = mockSwitch('upiStatusNeverComes', 'The UPI status never comes');

export const realProviders = mockSwitch('realProviders', 'The real payment window and card sheet', {
  hint: 'For journeys that play the providers’ servers',
});

/** Shows a stand-in, whose code loads on first use. The first choice closes it. */
function show({ options, onBack, ...texts }: StandInProps) {
  // The page loads asynchronously, so closing can come before there is an overlay to hide. This
  // flag then keeps the late page from being shown at all.
  let isOpen = true;
  let hide: (() => void) | undefined;
  const close = () => {
    isOpen = false;
    hide?.();
  };
  // Closes first and acts afterwards, and only while open. A second press, or going back after a
  // choice, therefore does nothing, and no request is answered twice from here.
  const closing = (act: () => void) => () => {
    if (!isOpen) return;
    close();
    act();
  };
  const goBack = closing(onBack);
  const once = options.map(option => ({ ...option, choose: closing(option.choose) }));
  void quietly('The stand-in was not loaded:', () => import('./StandInPage')).then(page => {
    // A page that fails to load counts as going back, so whoever waits for an answer still gets
    // one. If it was closed meanwhile, goBack has no effect.
    if (!page) goBack();
    else if (isOpen) hide = showOverlay(<page.StandInPage {...texts} options={once} onBack={goBack} />);
  });
  return { close, goBack };
}

const testMethods = [
  { id: 'paid', title: 'Test UPI', detail: 'The payment succeeds', picture: 'upi' },
  { id: 'failed', title: 'Test card', detail: 'The bank declines it', picture: { icon: 'card' } },
  { id: 'pending', title: 'Test net banking', detail: 'It stays pending', picture: { icon: 'clock' } },
  {
    id: 'refunded',
    title: 'Test wallet',
    detail: 'Paid, then refunded: the purchase fails',
    picture: { icon: 'refresh' },
  },
] as const;

function openTestMethods(link: string): PaymentWindow {
  // The promise's executor runs at once, so the real resolver is in place before the options and
  // onBack below use it.
  let comeBack = () => {};
  const returned = new Promise<void>(resolve => {
    comeBack = resolve;
  });
  const options = testMethods.map(method => ({
    ...method,
    choose() {
      // Settles the order before the window reports its return, so that a status asked for
      // afterwards already shows the choice. Going back skips this and leaves the order as it was.
      settleMockOrder(orderIdOfLink(link), method.id, method.title);
      comeBack();
    },
  }));
  const { close } = show({
    title: 'Choose how to pay',
    note: 'Test mode: no money moves.',
    options,
    onBack: comeBack,
  });
  // The promise says only that the payer is back, not how it went; that is for the order's status
  // to tell. Closing from outside hides the screen without resolving it.
  return { returned, close };
}

/**
 * Never rejects for a refused or closed sheet: an empty result means success, and anything else
 * comes as an error inside the result.
 */
const offerTestCards = (intentSecret: string | undefined) =>
  new Promise<CardSheetResult>(resolve => {
    const options = testCards.map(
      (card): StandInOption => ({
        id: card.cardId,
        title: `${card.brand.toUpperCase()} •• ${card.last4}`,
        detail: card.cardId === DECLINED_CARD_ID ? 'Is always declined' : 'Always pays',
        picture: card,
        // The card is saved against the intent of the latest setup. When saveTestCard refuses, the
        // sheet reports a failure. The declining card takes the same path here, so choosing it is
        // not an error in itself.
        choose: () =>
          resolve(
            saveTestCard(card, intentSecret)
              ? {}
              : { error: { code: 'Failed', message: 'The intent is used up' } },
          ),
      }),
    );
    const onBack = () => resolve({ error: { code: 'Canceled', message: 'The sheet was closed' } });
    show({
      title: 'Add a test card',
      note: 'Test mode: Stripe’s sheet would ask for a card here.',
      options,
      onBack,
    });
  });

function answerLinkStatus({ finish }: SdkRequest) {
  // Returns without calling finish, which leaves the request unanswered for as long as the switch
  // is on.
  if (upiStatusNeverComes.get()) return undefined;
  const { isLinked } = upi.get();
  const vpaAccounts = isLinked ? [{ vpa: UPI_ADDRESS }] : [];
  // Before linking, the answer is FRESH with an unbound device and no accounts; after it, LINKED
  // with a bound device and the one test address.
  finish({
    status: isLinked ? 'LINKED' : 'FRESH',
    sessionTokenResponse: { status: 'SUCCESS', isDeviceBound: isLinked, vpaAccounts },
  });
  return undefined;
}

function showRegistration({ finish }: SdkRequest) {
  const link = () => {
    // Stored before finish is called, so that a status request made in response already finds the
    // account linked.
    upi.set({ isLinked: true });
    finish({ status: 'SUCCESS' });
  };
  const fail = () => finish({ status: 'FAILURE', errorCode: 'SMS_NOT_SENT' });
  return show({
    title: 'Register for UPI',
    note: 'Test mode: the payment service would verify your number here.',
    options: [
      { id: 'link', title: 'Link Test Bank', detail: UPI_ADDRESS, picture: 'upi', choose: link },
      {
        id: 'fail',
        title: 'Let it fail',
        detail: 'The number can’t be verified',
        picture: { icon: 'alert' },
        choose: fail,
      },
    ],
    onBack: () => finish({ status: 'backpressed' }),
  });
}

function showManagement({ finish }: SdkRequest) {
  // Both the only option and the back button end the request this way, since nothing can be
  // changed on this screen.
  const leave = () => finish({ status: 'backpressed' });
  const title = upi.get().isLinked ? UPI_ADDRESS : 'No UPI address yet';
  return show({
    title: 'Manage payments',
    note: 'Test mode: the payment service would list your saved methods here.',
    options: [{ id: 'done', title, detail: 'Press to go back', picture: 'upi', choose: leave }],
    onBack: leave,
  });
}

/** Takes the place of the payment provider's page, of Stripe's sheet and of the payment SDK's own screens. */
export function installPaymentStandIns() {
  // Both ways return a window with the same two members, so the caller needn't know which one it
  // got.
  paymentProvider.open = link => (realProviders.get() ? openPaymentWindow(link) : openTestMethods(link));

  // Presenting the sheet takes no arguments, so the secret is kept from the latest initialisation.
  // The sheet must be initialised anew for each setup, or the former secret is used again.
  let intentSecret: string | undefined;
  cardSheet.offersTestCards = true;
  cardSheet.initPaymentSheet = async setup => {
    intentSecret = setup.sheet.setupIntentClientSecret;
    return realProviders.get() ? stripeSheet.initPaymentSheet(setup) : {};
  };
  cardSheet.presentPaymentSheet = () =>
    realProviders.get() ? stripeSheet.presentPaymentSheet() : offerTestCards(intentSecret);

  serveSdkAction('upiGetSessionToken', answerLinkStatus);
  serveSdkAction('onboarding', showRegistration);
  serveSdkAction('paymentManagement', showManagement);
}
