/*
 * Describes single offers and the sum of those applied to a ride. One record decoder for an offer
 * serves both the bare list and the list inside the applied offers, so a change to its fields
 * affects both answers. The static types are derived from the decoders and follow such a change by
 * themselves.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodePriceAPIEntity } from './money';

/** One offer, with what it saves on the ride that it is priced for. */
export const decodeOfferRespAPIEntity = record({
  amountSaved: number,
  appliedCount: optional(int),
  autoApply: boolean,
  estimatedAmountSaved: number,
  estimatedPostOfferAmount: number,
  frequencyType: optional(apiEnums.OfferFrequency.decodeOfferFrequency),
  isHidden: boolean,
  maxApplyCount: optional(int),
  minimumAmount: optional(number),
  offerCode: text,
  offerDescription: optional(text),
  offerId: text,
  offerSponsoredBy: optional(text),
  offerTitle: optional(text),
  offerTnc: optional(text),
  offerType: optional(apiEnums.OfferType.decodeOfferType),
  postOfferAmount: number,
  showMilestoneCard: optional(boolean),
});
export type OfferRespAPIEntity = Value<typeof decodeOfferRespAPIEntity>;

/**
 * For an answer that is itself a list of offers, with no record around it.
 */
export const decodeOfferRespAPIEntityArray = answerList('offerRespAPIEntity', decodeOfferRespAPIEntity);

/** The offers applied to one ride. */
export const decodeOffersRespAPIEntity = record({
  estimatedPostOfferAmount: decodePriceAPIEntity,
  estimatedTotalAmountSaved: decodePriceAPIEntity,
  offers: each(decodeOfferRespAPIEntity),
  totalAmountSaved: number,
  totalAmountSavedV2: decodePriceAPIEntity,
  totalPostOfferAmount: number,
  totalPostOfferAmountV2: decodePriceAPIEntity,
});
/**
 * The totals stand here twice, as bare numbers and, under names ending in `V2`, with their
 * currency.
 */
export type OffersRespAPIEntity = Value<typeof decodeOffersRespAPIEntity>;
