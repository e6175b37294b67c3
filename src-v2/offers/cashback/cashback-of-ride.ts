import type { OffersRespAPIEntity } from '@/api/entities/money/offers';
import { getRideAppliedOffer } from '../fares/offer-fares';

/** The offer that pays something back after the ride. A discount has already lowered the fare. */
export function cashbackOfRide(offers: OffersRespAPIEntity | undefined) {
  const offer = getRideAppliedOffer(offers);
  return offer?.offerType === 'DISCOUNT' ? undefined : offer;
}
