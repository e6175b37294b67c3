import type { CardSheet } from './card-sheet-types';
import { stripeSheet } from './stripe-sheet';

const noKey = { error: { code: 'Failed', message: 'No publishable key is set' } };

/** The card sheet in use: Stripe's, unless the mock backend has put its test cards here. */
export const cardSheet: CardSheet = {
  initPaymentSheet: async setup =>
    setup.provider.publishableKey ? stripeSheet.initPaymentSheet(setup) : noKey,
  presentPaymentSheet: stripeSheet.presentPaymentSheet,
};
