/*
 * Checks that the fare a rider sees is the fare that the booked offer gives. A case changes the
 * offer or the chosen options through the coupon actions, reads the fare text from the store,
 * books with a stubbed backend and picks the offer id out of the request. The fareWith helper then
 * prices that id from the sample offers alone, without the selectors under test, so a mismatch
 * between screen and request shows up.
 */
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { rideOffers } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch, store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { askForRide } from '../../booking/confirm/ask-for-ride';
import { selectOfferedFareText } from '../../booking/looking/search-fare';
import { fareText } from '../../search/cards/fare-text';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { applyCouponCode, chooseOffer, removeOffer } from './coupon-actions';

const id = 'search-1';
const currency = 'INR';

const offer = (offerId: string, estimatedPostOfferAmount: number, more = {}) => ({
  ...rideOffers[0],
  offerId,
  offerCode: offerId,
  offerType: 'DISCOUNT',
  autoApply: false,
  estimatedPostOfferAmount,
  ...more,
});
const option = (tier: string, cost: number, offers: object[], more = {}) =>
  ({
    id: tier,
    serviceTierType: tier,
    tripMode: 'DynamicOffer',
    tripCategory: 'OneWay',
    cost,
    fareBreakup: [],
    smartTipSuggestion: {},
    estimatedFareWithCurrency: { amount: cost, currency },
    offerInfo: { offerListResp: offers } as unknown as CumulativeOfferResp,
    ...more,
  }) as unknown as PricingItem;

const automatic = { autoApply: true };
/**
 * CITY is shared by auto, suv and fixed but missing from cab, which lets the cases switch to an
 * option that takes the code or to one that lacks it.
 */
const auto = option('auto', 100, [offer('WELCOME', 90, automatic), offer('CITY', 80)]);
const cab = option('cab', 200, [offer('CABS', 150), offer('LUXURY', 170, automatic)]);
/**
 * The amount after BACK equals the cost, 300, since a cashback doesn't lower what is paid for the
 * ride.
 */
const suv = option('suv', 300, [offer('CITY', 240), offer('BACK', 300, { offerType: 'CASHBACK' })]);
const fixed = option('fixed', 400, [offer('WELCOME', 360, automatic), offer('CITY', 320)], {
  tripMode: 'OneWayOneShot',
});
const all = [auto, cab, suv, fixed];

const choose = (...payload: PricingItem[]) =>
  dispatch(searchActions.setSelectedPricingItems({ id, payload }));

/** What these options cost with the offer that the backend was told, worked out from the offers alone. */
function fareWith(offerId: unknown, items: readonly PricingItem[]) {
  // One offer id is told for all the options, and an option without it counts at its full cost.
  // With WELCOME, auto gives 90 and cab 200, hence ₹90–200, although cab has an automatic offer of
  // its own at 170.
  const fares = items.map(({ cost, offerInfo }) => {
    const taken = offerInfo?.offerListResp.find(known => known.offerId === offerId);
    return taken?.estimatedPostOfferAmount ?? cost;
  });
  return fareText(Math.min(...fares), Math.max(...fares), currency);
}

async function book(items: readonly PricingItem[]) {
  const [first, ...others] = items;
  // Besides stopping an empty booking, this narrows the type, as askForRide is given a list with a
  // certain first item.
  if (!first) throw new Error('Nothing is chosen');
  await settled(askForRide({ searchId: id, items: [first, ...others] }));
  const [sent] = backend.sent('*').filter(({ call }) => /select2|confirm/.test(call));
  // The id is looked for in the body first and then in the query; undefined means that no offer
  // was told.
  return sent?.body?.selectedOfferId ?? sent?.query.selectedOfferId;
}

beforeEach(async () => {
  await signedInRider();
  backend.answer('*', { result: 'Success', bookingId: 'booking-1', confirmTtl: 300 });
  changeRider.setSearchId(id);
  dispatch(searchActions.setPricingItems({ id, payload: all }));
  dispatch(searchActions.setSelectedOfferId({ id, payload: null }));
  dispatch(searchActions.setAppliedCouponState({ id, payload: null }));
  choose(auto);
});

// Order matters inside a case: BACK is typed after suv is chosen, because auto would refuse it.
// When cab replaces auto after CITY was typed, the code no longer fits and cab's automatic LUXURY
// applies, so 170 is expected. With auto, cab and suv under CITY the fares are 80, 200 and 240,
// which gives ₹80–240.
test.each<[string, () => unknown, string | undefined, string]>([
  ['the automatic offer', () => {}, 'WELCOME', '₹90'],
  ['a typed code', () => applyCouponCode('city'), 'CITY', '₹80'],
  ['an offer from the list', () => chooseOffer('CITY'), 'CITY', '₹80'],
  ['no offer', removeOffer, undefined, '₹100'],
  ['an offer brought back', () => [removeOffer(), applyCouponCode('welcome')], 'WELCOME', '₹90'],
  ['a code that another option lacks', () => [applyCouponCode('city'), choose(cab)], 'LUXURY', '₹170'],
  ['a code that another option takes', () => [applyCouponCode('city'), choose(suv)], 'CITY', '₹240'],
  ['a cashback', () => [choose(suv), applyCouponCode('back')], 'BACK', '₹300'],
  ['several options', () => choose(auto, cab), 'WELCOME', '₹90–200'],
  ['several options and a code', () => [applyCouponCode('city'), choose(auto, cab, suv)], 'CITY', '₹80–240'],
  ['a fixed fare and a code', () => [choose(fixed), applyCouponCode('city')], 'CITY', '₹320'],
])('%s: the fare on screen is the fare that is booked', async (_, prepare, offerId, fare) => {
  prepare();
  // Read after prepare, since some cases change the selection.
  const chosen = selectSelectedPricingItems(store.getState());
  expect(selectOfferedFareText(store.getState(), chosen)).toBe(fare);
  const told = await book(chosen);
  expect([told, fareWith(told, chosen)]).toEqual([offerId, fare]);
});

// Here the options are booked without being chosen: auto stays selected, so CITY is still the
// offer asked for. That is why cab costs its full 200 and doesn't fall back to LUXURY at 170, as
// it does when the rider chooses it.
test.each([
  ['takes the offer', [suv], 'CITY', '₹240'],
  ['lacks it', [cab], 'CITY', '₹200'],
])('a boost to a vehicle that %s keeps what was asked for', async (_, items, offerId, fare) => {
  applyCouponCode('city');
  // A function, so that the fare is read afresh from the store after the boost is accepted.
  const shown = () => selectOfferedFareText(store.getState(), items);
  expect(shown()).toBe(fare);
  const told = await book(items);
  expect([told, fareWith(told, items)]).toEqual([offerId, fare]);
  // The acceptance has no payload of its own, so the pending boost with its item ids goes into the
  // store first.
  const boost = { itemIds: items.map(item => item.id), isSent: true, runId: 'run-1' };
  dispatch(searchActions.setPendingBoost({ id, payload: boost }));
  dispatch(searchActions.boostAccepted({ id, payload: undefined }));
  expect(shown()).toBe(fare);
});
