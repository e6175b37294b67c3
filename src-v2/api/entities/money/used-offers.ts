/*
 * Reads the list of offers that a rider has used. Only the list decoder and the type of one entry
 * are exported.
 */
import type { Value } from '../../codec/decoder';
import { answerList } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** An offer that the rider has used, with all that it has brought so far. */
const decodeUsedOfferAPIEntity = record({
  appliedCount: int,
  frequencyType: optional(apiEnums.OfferFrequency.decodeOfferFrequency),
  isUsedUp: boolean,
  lastAppliedAt: text,
  maxApplyCount: optional(int),
  offerCode: text,
  offerDescription: optional(text),
  offerId: text,
  offerTitle: optional(text),
  offerType: optional(apiEnums.OfferType.decodeOfferType),
  totalAppliedCount: int,
  totalCashbackAmount: optional(number),
  totalDiscountAmount: optional(number),
});
/**
 * `maxApplyCount` and both total amounts may be missing, so `isUsedUp`, which is required, is the
 * field to ask whether an offer is spent.
 */
export type UsedOfferAPIEntity = Value<typeof decodeUsedOfferAPIEntity>;

/**
 * The answer is the list itself, without a record around it.
 */
export const decodeUsedOfferAPIEntityArray = answerList('usedOfferAPIEntity', decodeUsedOfferAPIEntity);
