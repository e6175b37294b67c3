import type { CardSheet } from './card-sheet-types';

/** Loaded on first use. It throws in a build that doesn't link Stripe, so callers check the key first. */
const loadStripe = () => import('@stripe/stripe-react-native');

export const stripeSheet: CardSheet = {
  async initPaymentSheet({ provider, sheet }) {
    const stripe = await loadStripe();
    await stripe.initStripe(provider);
    return stripe.initPaymentSheet(sheet);
  },
  presentPaymentSheet: async () => (await loadStripe()).presentPaymentSheet(),
};
