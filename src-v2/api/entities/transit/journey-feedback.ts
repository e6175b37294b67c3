/*
 * Reads a rider's feedback on a journey, with one overall rating and an entry for each rated leg.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/**
 * `legOrder` is required because it ties the rating to its leg. An entry without it fails the
 * whole form, while a missing rating or travel mode is only left out.
 */
const decodeRateMultiModelTravelModes = record({
  isExperienceGood: optional(boolean),
  legOrder: int,
  rating: optional(int),
  travelMode: optional(apiEnums.MultimodalTravelMode.decodeMultimodalTravelMode),
});
export type RateMultiModelTravelModes = Value<typeof decodeRateMultiModelTravelModes>;

/** What the rider thought of a journey and of its legs. */
export const decodeJourneyFeedBackForm = record({
  additionalFeedBack: optional(text),
  rateTravelMode: each(decodeRateMultiModelTravelModes),
  rating: optional(int),
});
export type JourneyFeedBackForm = Value<typeof decodeJourneyFeedBackForm>;
