import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { logEvent } from '@/app/analytics/log-event';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import {
  type ChosenOffer,
  couponFor,
  isTypeableOffer,
  normalizeCouponCode,
  OFFER_REMOVED,
  offerWithCode,
  resolveAppliedOffer,
} from '@/offers/fares/offer-fares';
import {
  selectIsBeingBooked,
  selectPricingItems,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';

/** The search that an offer is for. Without one it is that on screen. */
type For = string | null;

/** The fare on screen has to stay the one that is being booked. */
const isBeingBooked = (searchId?: For) => selectIsBeingBooked(store.getState(), searchId);

function keepOffer({ selectedOfferId, appliedCouponState }: ChosenOffer, searchId?: For) {
  if (isBeingBooked(searchId)) return;
  const id = selectSearchId(store.getState(), searchId);
  dispatch(searchActions.setSelectedOfferId({ id, payload: selectedOfferId ?? null }));
  dispatch(searchActions.setAppliedCouponState({ id, payload: appliedCouponState ?? null }));
}

/** Chooses one of the listed offers. */
export const chooseOffer = (selectedOfferId: string, searchId?: For) =>
  keepOffer({ selectedOfferId }, searchId);

/** Applies a promoted offer. An automatic one is chosen, since its code can't be typed. */
export const acceptOffer = (offer: OfferRespAPIEntity, searchId?: For) =>
  isTypeableOffer(offer)
    ? void applyCouponCode(offer.offerCode, searchId)
    : chooseOffer(offer.offerId, searchId);

/** Removes a typed code, which brings back the offer before it, or else the automatic offer for good. */
export function removeOffer(searchId?: For) {
  const { selectedOfferId, appliedCouponState } = selectSearch(store.getState(), searchId);
  keepOffer({ selectedOfferId: appliedCouponState ? selectedOfferId : OFFER_REMOVED }, searchId);
}

/**
 * Applies a code to a search, if the chosen option takes it. Of several automatic offers, the first needs no
 * choice, and any other is chosen by its code. A refused code also takes away the one before.
 */
export function applyCouponCode(typed: string, searchId?: For): boolean {
  if (isBeingBooked(searchId)) return false;
  const state = store.getState();
  const code = normalizeCouponCode(typed);
  const coupon = couponFor(code, selectPricingItems(state, searchId));
  const [chosen] = selectSelectedPricingItems(state, searchId);
  const offer = code ? offerWithCode(chosen, code) : undefined;
  if (offer) {
    const { offerId } = offer;
    if (isTypeableOffer(offer))
      dispatch(searchActions.setAppliedCouponState({ id: selectSearchId(state, searchId), payload: coupon }));
    else keepOffer(resolveAppliedOffer(chosen, null) === offer ? {} : { selectedOfferId: offerId }, searchId);
    logEvent('VR_OFFER_VALID_COUPON_APPLIED', { couponCode: code, offerId });
    return true;
  }

  keepOffer({}, searchId);
  if (!code) return false;
  const isForNone = coupon.eligibleVariantIds.length === 0;
  logEvent(
    'VR_OFFER_INVALID_COUPON_ENTERED',
    isForNone
      ? { couponCode: code, reason: 'not_valid_for_any_variant' }
      : { reason: 'not_valid_for_selected_variant' },
  );
  return false;
}
