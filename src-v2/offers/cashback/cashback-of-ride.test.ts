/*
 * Checks that a stated type decides, and that an offer without one counts as cashback only if
 * nothing was taken off the fare.
 */
import { cashbackOfRide } from './cashback-of-ride';

test.each([
  ['CASHBACK', 0, true],
  ['DISCOUNT', 40, false],
  [undefined, 0, true],
  [undefined, 40, false],
])(
  'an offer of the type %s that has lowered the fare by %d promises cashback: %s',
  (offerType, saved, isPromised) => {
    // Only the fields the function depends on are filled in, hence the cast to never below.
    const offers = { offers: [{ offerType }], totalAmountSavedV2: { amount: saved, currency: 'INR' } };
    expect(!!cashbackOfRide(offers as never)).toBe(isPromised);
  },
);
