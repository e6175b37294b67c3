import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { OfferRespAPIEntity, OffersRespAPIEntity } from '@/api/entities/money/offers';
import type { UsedOfferAPIEntity } from '@/api/entities/money/used-offers';

/** A ride option, with the offers that it can take. */
type Offered = { offerInfo?: CumulativeOfferResp } | undefined;

/**
 * The id of the offer that the rider chose for a search. Without one, an option's automatic offer applies.
 */
type OfferChoice = string | null | undefined;

/** The choice of a rider who wants no offer at all. */
export const OFFER_REMOVED = 'OFFER_REMOVED';
const isOfferRemoved = (choice: OfferChoice) => choice === OFFER_REMOVED;

export const isListedOffer = ({ isHidden }: OfferRespAPIEntity) => !isHidden;
/** Whether an offer's code can be typed. Hidden offers' codes can, but automatic offers need none. */
export const isTypeableOffer = ({ autoApply }: OfferRespAPIEntity) => !autoApply;
export const isMilestoneCardHidden = (offer: OfferRespAPIEntity | undefined) =>
  offer?.showMilestoneCard === false;

export const isOfferUsedUp = ({ isUsedUp }: UsedOfferAPIEntity) => isUsedUp;
export const isOfferHistoryEntry = ({ totalAppliedCount }: UsedOfferAPIEntity) => totalAppliedCount > 0;

/** What a search knows of the rider's choice: an offer chosen from the list, and a code that was typed. */
export interface ChosenOffer {
  selectedOfferId?: OfferChoice;
  appliedCouponState?: { code: string; eligibleVariantIds: readonly string[] } | null;
}

export const normalizeCouponCode = (code: string) => code.trim().toUpperCase();

export const offerWithCode = (item: Offered, code: string): OfferRespAPIEntity | undefined =>
  item?.offerInfo?.offerListResp.find(({ offerCode }) => normalizeCouponCode(offerCode) === code);

/** A code that was typed, with the options that take it. They change whenever the fares are renewed. */
export const couponFor = (code: string, items: readonly (NonNullable<Offered> & { id: string })[]) => ({
  code,
  eligibleVariantIds: items.filter(item => offerWithCode(item, code)).map(({ id }) => id),
});

/** The choice that counts for one option: the typed code if it takes that, else the list's offer. */
export function offerChoiceFor(
  item: (Offered & { id?: string }) | undefined,
  { selectedOfferId, appliedCouponState: coupon }: ChosenOffer,
): OfferChoice {
  const isEligible = coupon && item?.id && coupon.eligibleVariantIds.includes(item.id);
  return (isEligible && offerWithCode(item, coupon.code)?.offerId) || selectedOfferId;
}

/** The chosen offer where the option takes it, else its automatic one. */
export function resolveAppliedOffer(item: Offered, choice: OfferChoice): OfferRespAPIEntity | undefined {
  if (isOfferRemoved(choice)) return undefined;
  const offers = item?.offerInfo?.offerListResp ?? [];
  return offers.find(({ offerId }) => offerId === choice) ?? offers.find(({ autoApply }) => autoApply);
}

/** The fare after that offer. Cashback comes after the ride and leaves the fare as it is. */
export function resolvePostOfferAmount(item: Offered, choice: OfferChoice): number | undefined {
  const offer = resolveAppliedOffer(item, choice);
  return offer?.offerType === 'CASHBACK' ? undefined : offer?.estimatedPostOfferAmount;
}

const resolveOfferIdForBooking = (choice: OfferChoice, item: Offered) =>
  resolveAppliedOffer(item, choice)?.offerId;

/** The one offer with which a ride is booked: the first option's, even if several are booked together. */
export const bookedOfferId = (first: (Offered & { id?: string }) | undefined, chosen: ChosenOffer) =>
  resolveOfferIdForBooking(offerChoiceFor(first, chosen), first);

/** What an option costs when it is booked with that offer, which not every option takes. */
export function fareWithBookedOffer(item: Offered, offerId: string | undefined): number | undefined {
  const takesIt = item?.offerInfo?.offerListResp.some(offer => offer.offerId === offerId);
  return takesIt ? resolvePostOfferAmount(item, offerId) : undefined;
}

/** The offers that were applied to a ride; missing when it had none. */
type RideOffers = OffersRespAPIEntity | undefined;

export const getRideAppliedOffer = (offers: RideOffers): OfferRespAPIEntity | undefined => offers?.offers[0];

export const getTotalAmountSaved = (offers: RideOffers) => offers?.totalAmountSavedV2.amount;
export const getFinalOfferFare = (offers: RideOffers) => offers?.totalPostOfferAmountV2.amount;
export const getEstimatedOfferFare = (offers: RideOffers) => offers?.estimatedPostOfferAmount.amount;
