import type { OffersRespAPIEntity } from '@/api/entities/money/offers';
import { getRideAppliedOffer, getTotalAmountSaved } from '../fares/offer-fares';

/**
 * The offer that pays something back after the ride. One without a type is a
 * discount if it has lowered the fare.
 */
export function cashbackOfRide(offers: OffersRespAPIEntity | undefined) {
  const offer = getRideAppliedOffer(offers);
  const type = offer?.offerType ?? (getTotalAmountSaved(offers) ? 'DISCOUNT' : 'CASHBACK');
  return type === 'CASHBACK' ? offer : undefined;
}
