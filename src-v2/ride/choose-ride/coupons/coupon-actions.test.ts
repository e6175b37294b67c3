/*
 * Runs the coupon actions against the store and reads the result back from it. Before a test, one
 * search gets two options, auto and cab, with auto chosen and neither an offer choice nor a code
 * set. The tests then apply, choose or remove offers, and the applied helper works out which offer
 * holds for the chosen option through the fare resolver. Nothing passes between the steps except
 * the state of that search, so their order within a test matters.
 */
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { rideOffers } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch, store } from '@/app/store/store';
import { offerChoiceFor, resolveAppliedOffer } from '@/offers/fares/offer-fares';
import { signedInRider } from '@/testing/fresh-app';
import { searchResultsApplied } from '../../search/record/ride-search-actions';
import { selectSearch } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { acceptOffer, applyCouponCode, chooseOffer, removeOffer } from './coupon-actions';

const id = 'search-1';
/**
 * The id doubles as the code, so a test can name an offer by either. Overrides are spread last and
 * win over autoApply: false.
 */
const offer = (offerId: string, more = {}) => ({
  ...rideOffers[0],
  offerId,
  offerCode: offerId,
  autoApply: false,
  ...more,
});
const item = (itemId: string, ...offers: object[]) =>
  ({
    id: itemId,
    serviceTierType: itemId,
    offerInfo: { offerListResp: offers } as unknown as CumulativeOfferResp,
  }) as never;

const automatic = offer('AUTO', { autoApply: true });
/**
 * The spaces in ' typed ' show that codes match regardless of padding. Of the two automatic
 * offers, AUTO comes first and applies by itself, while SECOND has to be chosen.
 */
const auto = () => item('auto', automatic, offer(' typed '), offer('SECOND', { autoApply: true }));
/**
 * CABS exists here alone, so with auto chosen the code is known to the search and still refused.
 */
const cab = () => item('cab', automatic, offer('typed'), offer('CABS'));

/**
 * Gives undefined when no offer holds, and trims the id because one sample has spaces around it.
 */
const applied = () => {
  const search = selectSearch(store.getState(), id);
  const [first] = search.pricingItems.filter(({ id: itemId }) => search.selectedItemIds.includes(itemId));
  return resolveAppliedOffer(first, offerChoiceFor(first, search))?.offerId.trim();
};

beforeEach(async () => {
  await signedInRider();
  changeRider.setSearchId(id);
  dispatch(searchActions.setPricingItems({ id, payload: [auto(), cab()] }));
  dispatch(searchActions.setSelectedPricingItems({ id, payload: [auto()] }));
  dispatch(searchActions.setSelectedOfferId({ id, payload: null }));
  dispatch(searchActions.setAppliedCouponState({ id, payload: null }));
});

test.each([
  ['  ', false, 'AUTO'],
  ['nothing', false, 'AUTO'],
  ['cabs', false, 'AUTO'],
  ['auto', true, 'AUTO'],
  ['second', true, 'SECOND'],
  [' Typed', true, 'typed'],
])('the code "%s" is taken: %s', (code, isTaken, offerId) => {
  expect(applyCouponCode(code)).toBe(isTaken);
  expect(applied()).toBe(offerId);
});

// The first removal stores OFFER_REMOVED. A typed code sets just the coupon state, so removing
// that code uncovers the stored removal and not AUTO.
test('an automatic offer comes back by its code alone, and a typed one leaves what was there before', () => {
  removeOffer();
  expect(applied()).toBeUndefined();
  expect(applyCouponCode('TYPED')).toBe(true);
  removeOffer();
  expect(applied()).toBeUndefined();
  expect(applyCouponCode('auto')).toBe(true);
  expect(applied()).toBe('AUTO');
  for (const replace of [() => applyCouponCode('typed'), () => chooseOffer('CABS')]) {
    replace();
    expect(applyCouponCode('auto')).toBe(true);
  }
});

// BETTER is automatic and goes through chooseOffer by its id, while typed goes through
// applyCouponCode by its code.
test.each(['BETTER', 'typed'])('the promoted offer %s takes the place of the automatic one', offerId => {
  const promoted = offer(offerId, { autoApply: offerId === 'BETTER' });
  dispatch(searchActions.setPricingItems({ id, payload: [item('auto', automatic, promoted)] }));
  acceptOffer(promoted as never);
  expect(applied()).toBe(offerId);
});

test('a refused code takes the one before it away, and a choice from the list replaces it', () => {
  applyCouponCode('typed');
  applyCouponCode('wrong');
  expect(applied()).toBe('AUTO');
  applyCouponCode('typed');
  chooseOffer('AUTO');
  expect(selectSearch(store.getState(), id).appliedCouponState).toBeNull();
});

// All three changes return early while the search counts as being booked, so AUTO remains.
test('the offer with which a ride is being booked stays', () => {
  const setBooking = (payload: boolean) => dispatch(searchActions.setEstimatesStarted({ id, payload }));
  setBooking(true);
  for (const change of [removeOffer, () => chooseOffer('typed'), () => applyCouponCode('typed')]) change();
  expect(applied()).toBe('AUTO');
  setBooking(false);
});

test('a code outlives new fares, whose options have other ids', () => {
  applyCouponCode('typed');
  // Among the renewed options new-cab alone has the code, so the eligible ids are worked out again
  // from the new list and the old ids drop out.
  const renewed = [item('new-auto', automatic), item('new-cab', offer('TYPED'))];
  dispatch(
    searchResultsApplied({
      searchId: id,
      pricingItems: renewed,
      searchResults: { estimates: [] } as never,
      showPetRideTopBanner: false,
    }),
  );
  expect(selectSearch(store.getState(), id).appliedCouponState).toEqual({
    code: 'TYPED',
    eligibleVariantIds: ['new-cab'],
  });
});
