import { bookedOfferId, OFFER_REMOVED } from '@/offers/fares/offer-fares';
import { chosenItems, type SearchRecord } from './search-record';

/**
 * Drivers of other vehicles are asked with the offer of the option before. Where the first of them doesn't take it,
 * the ride has none, whatever that option would bring by itself.
 */
export function keepAskedOffer(search: SearchRecord, itemIds: readonly string[]) {
  const firstOf = (ids: readonly string[]) => chosenItems(search.pricingItems, ids)[0];
  const [asked, next] = [firstOf(search.selectedItemIds), firstOf(itemIds)];
  const offerId = bookedOfferId(asked, search);
  if (bookedOfferId(next, search) === offerId) return;
  const takesIt = next?.offerInfo?.offerListResp.some(offer => offer.offerId === offerId);
  search.selectedOfferId = takesIt && offerId ? offerId : OFFER_REMOVED;
  search.appliedCouponState = null;
}
