import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { OfferRespAPIEntity, OffersRespAPIEntity } from '@/api/entities/money/offers';

/** A ride option, with the offers that it can take. */
type Offered = { offerInfo?: CumulativeOfferResp } | undefined;

/** The id of the offer that the rider chose for a search. Without one, an option's automatic offer applies. */
type OfferChoice = string | null | undefined;

/** The choice of a rider who wants no offer at all. */
export const OFFER_REMOVED = 'OFFER_REMOVED';
export const isOfferRemoved = (choice: OfferChoice) => choice === OFFER_REMOVED;

export const isListedOffer = ({ isHidden }: OfferRespAPIEntity) => !isHidden;

/** The chosen offer where the option takes it, else its automatic one. */
export function resolveAppliedOffer(item: Offered, choice: OfferChoice): OfferRespAPIEntity | undefined {
  if (isOfferRemoved(choice)) return undefined;
  const offers = item?.offerInfo?.offerListResp ?? [];
  return offers.find(({ offerId }) => offerId === choice) ?? offers.find(({ autoApply }) => autoApply);
}

/** The fare after that offer. Cashback comes after the ride and leaves the fare as it is. */
export function resolvePostOfferAmount(item: Offered, choice: OfferChoice): number | undefined {
  const offer = resolveAppliedOffer(item, choice);
  return offer?.offerType === 'CASHBACK' ? undefined : offer?.postOfferAmount;
}

export const resolveOfferIdForBooking = (choice: OfferChoice, item: Offered) =>
  resolveAppliedOffer(item, choice)?.offerId;

/** The offers that were applied to a ride; missing when it had none. */
type RideOffers = OffersRespAPIEntity | undefined;

export const getTotalAmountSaved = (offers: RideOffers) => offers?.totalAmountSavedV2.amount;
export const getFinalOfferFare = (offers: RideOffers) => offers?.totalPostOfferAmountV2.amount;
export const getEstimatedOfferFare = (offers: RideOffers) => offers?.estimatedPostOfferAmount.amount;
