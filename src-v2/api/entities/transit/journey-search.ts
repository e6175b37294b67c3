/*
 * Decodes what the backend says about a journey search: the journeys found, the rider's
 * preferences and the brief options. Larger decoders are built from smaller ones, so a search
 * answer hands its journeys to `decodeJourneyData` and the details of the first to
 * `decodeJourneyInfoResp`. The types are derived from the decoders through `Value`, so a field is
 * added or changed in the decoder and its type follows.
 */
import type { Value } from '../../codec/decoder';
import { each, list, textLists } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeJourneyInfoResp } from './journeys';
import { decodeJourneyData } from './transit-options';

/**
 * Shorthand in the transit option below makes this constant's name the field name too, so renaming
 * it would change which key is read from the JSON.
 */
const travelModes = list(apiEnums.MultimodalTravelMode.decodeMultimodalTravelMode);
const serviceTiers = list(apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType);

/** One way by train. Each of `viaPoints` names the two ends of a ride without a change. */
const decodeViaRouteDetails = record({
  distance: int,
  fare: number,
  routeCode: text,
  viaPoints: textLists,
});
export type ViaRouteDetails = Value<typeof decodeViaRouteDetails>;

/**
 * `showMultimodalWarning` is required and `multimodalWarning` is optional, with nothing to tie
 * them: the flag can be true while no warning came with it.
 */
export const decodeMultimodalSearchResp = record({
  crisSdkToken: optional(text),
  firstJourney: optional(decodeJourneyData),
  firstJourneyInfo: optional(decodeJourneyInfoResp),
  journeys: each(decodeJourneyData),
  multimodalWarning: optional(apiEnums.MultimodalWarning.decodeMultimodalWarning),
  searchExpiry: text,
  searchId: text,
  showMultimodalWarning: boolean,
  viaRoutes: each(decodeViaRouteDetails),
});
export type MultimodalSearchResp = Value<typeof decodeMultimodalSearchResp>;

/** What the rider's journeys may use. */
export const decodeMultimodalUserPreferences = record({
  allowedTransitModes: travelModes,
  busTransitTypes: optional(serviceTiers),
  journeyOptionsSortingType: optional(apiEnums.JourneyOptionsSortingType.decodeJourneyOptionsSortingType),
  subwayTransitTypes: optional(serviceTiers),
});
export type MultimodalUserPreferences = Value<typeof decodeMultimodalUserPreferences>;

/** A journey in brief: its modes, and how many seconds it takes. */
const decodeMultimodalTransitOptionData = record({ duration: optional(int), travelModes });
export type MultimodalTransitOptionData = Value<typeof decodeMultimodalTransitOptionData>;

export const decodeMultimodalTransitOptionsResp = record({
  options: each(decodeMultimodalTransitOptionData),
});
export type MultimodalTransitOptionsResp = Value<typeof decodeMultimodalTransitOptionsResp>;
