import { bookedOfferId, OFFER_REMOVED } from '@/offers/fares/offer-fares';
import { chosenItems, type SearchRecord } from './search-record';

/**
 * Keeps the discount offer with which drivers are asked when the rider goes on to other vehicles. If the
 * first of these doesn't take that offer, the ride gets none, not even the vehicle's own.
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
