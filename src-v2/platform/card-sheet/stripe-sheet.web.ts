/*
 * Draws a payment sheet in the page around Stripe's card fields and reports how the rider left it.
 * Preparing loads Stripe and keeps it with the setup in `prepared`; presenting takes both out and
 * hands them to `collectCard`, so a preparation has to come before each presentation. The sheet is
 * plain DOM added to the body, outside React, so `leave` has to take it down by hand.
 */
import type { Stripe } from '@stripe/stripe-js';
import type { View } from 'react-native';
import { addBackPressHandler } from '../back-button/back-button';
import { keepFocusInside } from '../keyboard-focus/keep-focus-inside';
import type { CardSheet, CardSheetResult, CardSheetSetup } from './card-sheet-types';

const styles = {
  backdrop:
    'position:fixed;inset:0;z-index:100;display:flex;align-items:flex-end;background:rgba(0,0,0,.65);outline:0',
  sheet:
    'box-sizing:border-box;width:100%;max-height:92%;overflow:auto;display:grid;gap:16px;padding:24px 20px 12px;' +
    'border-radius:24px 24px 0 0;background:#fff;color:#14171f;font:400 14px/1.4 system-ui,sans-serif',
  button: 'min-height:52px;border:0;border-radius:16px;font:700 16px system-ui,sans-serif;cursor:pointer',
};

function add<Tag extends 'div' | 'h2' | 'button'>(parent: HTMLElement, tag: Tag, style: string, text = '') {
  const element = document.createElement(tag);
  element.style.cssText = style;
  element.textContent = text;
  return parent.appendChild(element);
}

/** Not a modal `dialog`: that would lie over the bank's own check, which Stripe adds to the page. */
function drawSheet({ title, save, cancel, buttonColor, buttonTextColor }: CardSheetSetup['frame']) {
  const backdrop = add(document.body, 'div', styles.backdrop);
  Object.assign(backdrop, { role: 'dialog', ariaLabel: title, tabIndex: -1 });
  const sheet = add(backdrop, 'div', styles.sheet);
  add(sheet, 'h2', 'margin:0;font-size:20px', title);
  return {
    backdrop,
    fields: add(sheet, 'div', 'min-height:160px'),
    problem: Object.assign(add(sheet, 'div', 'color:#b3261e'), { role: 'alert' }),
    save: add(sheet, 'button', `${styles.button};background:${buttonColor};color:${buttonTextColor}`, save),
    cancel: add(sheet, 'button', `${styles.button};background:none;color:inherit`, cancel),
  };
}

function collectCard(stripe: Stripe, { sheet: intent, frame }: CardSheetSetup) {
  const elements = stripe.elements({ clientSecret: intent.setupIntentClientSecret });
  const card = elements.create('payment', {
    defaultValues: { billingDetails: intent.defaultBillingDetails },
  });
  const sheet = drawSheet(frame);
  card.mount(sheet.fields);

  // Settles only through `leave`: on cancel, when the fields can't load, or when the card is
  // saved. A refused card keeps the sheet open for another try.
  return new Promise<CardSheetResult>(resolve => {
    const cancel = () => {
      // The disabled save button doubles as the sign that a save is under way, and then cancelling
      // does nothing. The answer is still true, so that a back press doesn't reach the screen
      // underneath.
      if (!sheet.save.disabled) leave({ error: { code: 'Canceled', message: 'The sheet was closed' } });
      return true;
    };
    // Added when the sheet opens, this handler is asked before those of the screens already there.
    const releases = [addBackPressHandler(cancel), keepFocusInside(sheet.backdrop as unknown as View)];
    function leave(result: CardSheetResult) {
      for (const release of releases) release();
      card.destroy();
      sheet.backdrop.remove();
      resolve(result);
    }

    card.on('loaderror', ({ error }) =>
      leave({ error: { code: 'Failed', message: error.message ?? error.type } }),
    );
    sheet.cancel.onclick = cancel;
    sheet.save.onclick = async () => {
      sheet.save.disabled = true;
      // With `if_required` the answer comes back here unless the payment method has to leave the
      // page. A thrown error is put into the same shape as a refusal, so either way the button is
      // enabled again and the message shown.
      const { error } = await stripe
        .confirmSetup({
          elements,
          redirect: 'if_required',
          confirmParams: { return_url: window.location.href },
        })
        .catch((thrown: Error) => ({ error: thrown }));
      sheet.save.disabled = false;
      if (error) sheet.problem.textContent = error.message ?? '';
      else leave({});
    };
  });
}

let prepared: { stripe: Stripe; setup: CardSheetSetup } | undefined;

export const stripeSheet: CardSheet = {
  async initPaymentSheet(setup) {
    // The package's plain entry would call Stripe as soon as it is loaded.
    const { loadStripe } = await import('@stripe/stripe-js/pure');
    const stripe = await loadStripe(setup.provider.publishableKey);
    if (!stripe) return { error: { code: 'Failed', message: 'Stripe is not available' } };
    prepared = { stripe, setup };
    return {};
  },
  async presentPaymentSheet() {
    if (!prepared) return { error: { code: 'Failed', message: 'The sheet is not prepared' } };
    const { stripe, setup } = prepared;
    // Cleared before the sheet opens, so a second call gets "Failed" instead of a second sheet for
    // the same setup intent.
    prepared = undefined;
    return collectCard(stripe, setup);
  },
};
