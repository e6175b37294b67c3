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

/** The fare on screen has to stay the one that is being booked. */
const isBeingBooked = () => selectIsBeingBooked(store.getState());

function keepOffer({ selectedOfferId, appliedCouponState }: ChosenOffer) {
  if (isBeingBooked()) return;
  const id = selectSearchId(store.getState());
  dispatch(searchActions.setSelectedOfferId({ id, payload: selectedOfferId ?? null }));
  dispatch(searchActions.setAppliedCouponState({ id, payload: appliedCouponState ?? null }));
}

/** Chooses one of the listed offers. */
export const chooseOffer = (selectedOfferId: string) => keepOffer({ selectedOfferId });

/** Applies a promoted offer. An automatic one is chosen, since its code can't be typed. */
export const acceptOffer = (offer: OfferRespAPIEntity) =>
  isTypeableOffer(offer) ? void applyCouponCode(offer.offerCode) : chooseOffer(offer.offerId);

/** Removes a typed code, which brings back the offer before it, or else the automatic offer for good. */
export function removeOffer() {
  const { selectedOfferId, appliedCouponState } = selectSearch(store.getState());
  keepOffer({ selectedOfferId: appliedCouponState ? selectedOfferId : OFFER_REMOVED });
}

/**
 * Applies a code to the search on screen, if the chosen option takes it. Of several automatic offers, the first needs no
 * choice, and any other is chosen by its code. A refused code also takes away the one before.
 */
export function applyCouponCode(typed: string): boolean {
  if (isBeingBooked()) return false;
  const state = store.getState();
  const code = normalizeCouponCode(typed);
  const coupon = couponFor(code, selectPricingItems(state));
  const [chosen] = selectSelectedPricingItems(state);
  const offer = code ? offerWithCode(chosen, code) : undefined;
  if (offer) {
    const { offerId } = offer;
    if (isTypeableOffer(offer))
      dispatch(searchActions.setAppliedCouponState({ id: selectSearchId(state), payload: coupon }));
    else keepOffer(resolveAppliedOffer(chosen, null) === offer ? {} : { selectedOfferId: offerId });
    logEvent('VR_OFFER_VALID_COUPON_APPLIED', { couponCode: code, offerId });
    return true;
  }

  keepOffer({});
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
