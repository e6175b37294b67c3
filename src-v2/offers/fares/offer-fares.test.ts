/*
 * Checks which offer a ride option ends up with, and at what fare, for different wishes of the
 * rider. Each case goes through `offerChoiceFor` first, and its result is then given to both
 * resolvers.
 */
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { rideOffers } from '@/api/samples/bookings';
import { OFFER_REMOVED, offerChoiceFor, resolveAppliedOffer, resolvePostOfferAmount } from './offer-fares';

const [sample] = rideOffers;
/**
 * The code is the id in lower case with spaces around it, so “ typed ” matches “TYPED” only if
 * codes are normalized before they are compared.
 */
const offer = (offerId: string, estimatedPostOfferAmount: number, more = {}) => ({
  ...sample,
  offerId,
  offerCode: ` ${offerId} `,
  estimatedPostOfferAmount,
  offerType: 'DISCOUNT',
  autoApply: false,
  ...more,
});
/**
 * Each offer has its own fare, so a wrong pick shows in the amount as well as in the id. The
 * hidden one can still be reached by its code.
 */
const offerListResp = [
  offer('auto', 90, { autoApply: true }),
  offer('listed', 80),
  offer('typed', 70, { isHidden: true }),
  offer('back', 60, { offerType: 'CASHBACK' }),
];
const cab = { id: 'cab', offerInfo: { offerListResp } as unknown as CumulativeOfferResp };
/**
 * Eligibility goes by option id. A code listed for “auto” doesn't count for “cab”, even though cab
 * has an offer with that code.
 */
const typed = (code: string, ...eligibleVariantIds: string[]) => ({ code, eligibleVariantIds });

test.each([
  ['its automatic offer', {}, 'auto', 90],
  ['the offer that was chosen', { selectedOfferId: 'listed' }, 'listed', 80],
  ['its automatic offer where it lacks the chosen one', { selectedOfferId: 'other' }, 'auto', 90],
  ['none once the offer was removed', { selectedOfferId: OFFER_REMOVED }, undefined, undefined],
  ['the typed code', { appliedCouponState: typed('TYPED', 'cab') }, 'typed', 70],
  [
    'a code typed after the removal',
    { selectedOfferId: OFFER_REMOVED, appliedCouponState: typed('TYPED', 'cab') },
    'typed',
    70,
  ],
  [
    'its automatic offer beside a code for others',
    { appliedCouponState: typed('TYPED', 'auto') },
    'auto',
    90,
  ],
  ['a cashback, which leaves the fare', { selectedOfferId: 'back' }, 'back', undefined],
])('an option takes %s', (_, wishes, offerId, fare) => {
  const choice = offerChoiceFor(cab, wishes);
  expect(resolveAppliedOffer(cab, choice)?.offerId).toBe(offerId);
  expect(resolvePostOfferAmount(cab, choice)).toBe(fare);
});
