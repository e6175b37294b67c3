/*
 * Decodes the choices a rider has for a single leg: its service tiers, similar legs to take
 * instead, and the outcome of a change of stops. The tier and similar-leg answers each wrap their
 * entries in an object. Both kinds of entry give waits in seconds, so a wait of 300 is five
 * minutes.
 */
import type { Value } from '../../codec/decoder';
import { each, list, textLists } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, ints, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance, decodePriceAPIEntity } from '../money/money';

export const decodeChangeStopsResp = record({ stationsChanged: boolean });
export type ChangeStopsResp = Value<typeof decodeChangeStopsResp>;

const decodeAvailableRoutesInfo = record({
  isLiveTrackingAvailable: boolean,
  routeCode: text,
  shortName: text,
});
export type AvailableRoutesInfo = Value<typeof decodeAvailableRoutesInfo>;

/**
 * A tier or class for a leg. `nextAvailableBuses` are waits in seconds, the
 * timings [arrival, departure] pairs.
 */
const decodeAvailableRoutesByTier = record({
  availableRoutes: texts,
  availableRoutesInfo: each(decodeAvailableRoutesInfo),
  fare: decodePriceAPIEntity,
  nextAvailableBuses: ints,
  nextAvailableTimings: textLists,
  quoteId: optional(text),
  serviceTier: apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType,
  serviceTierDescription: optional(text),
  serviceTierName: optional(text),
  source: apiEnums.SourceType.decodeSourceType,
  trainTypeCode: optional(text),
  via: optional(text),
});
/**
 * `availableRoutes` and `availableRoutesInfo` are read as separate lists, and nothing checks that
 * they have the same length or order. Match them by route code, not by index.
 */
export type AvailableRoutesByTier = Value<typeof decodeAvailableRoutesByTier>;

export const decodeLegServiceTierOptionsResp = record({ options: each(decodeAvailableRoutesByTier) });
export type LegServiceTierOptionsResp = Value<typeof decodeLegServiceTierOptionsResp>;

/**
 * One stretch of the leg between two stops. `subLegOrder` gives its place, so a leg with a change
 * has several of these.
 */
const decodeJourneyLegRouteDetails = record({
  fromStopCode: text,
  subLegOrder: int,
  toStopCode: text,
});
export type JourneyLegRouteDetails = Value<typeof decodeJourneyLegRouteDetails>;

/** Another way for the same leg. `arrivalTimes` are waits in seconds. */
const decodeJourneyLegOption = record({
  arrivalTimes: ints,
  availableRoutes: texts,
  distance: optional(decodeDistance),
  duration: optional(int),
  fare: number,
  journeyLegId: text,
  providerRouteId: optional(text),
  routeDetails: list(decodeJourneyLegRouteDetails),
});
/**
 * `fare` is a bare number here, whereas a tier's `fare` is a price entity; the two cannot be
 * compared directly.
 */
export type JourneyLegOption = Value<typeof decodeJourneyLegOption>;

/**
 * `allLegsLoaded` may be absent, which is not the same as false.
 */
export const decodeSimilarJourneyLegsResp = record({
  allLegsLoaded: optional(boolean),
  journeyLegsInfo: each(decodeJourneyLegOption),
});
export type SimilarJourneyLegsResp = Value<typeof decodeSimilarJourneyLegsResp>;
