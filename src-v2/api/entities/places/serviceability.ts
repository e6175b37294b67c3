/*
 * Reads what the backend says about a point: whether it is served, where to be picked up, when
 * public transport is closed to booking, and which special location it belongs to. The small
 * records for points, hours and gates are put together into the special location and the final
 * answer. In that answer only `serviceable` and `hotSpotInfo` aren't optional, so callers must
 * expect each of the other parts to be missing.
 */
import type { Value } from '../../codec/decoder';
import { each, goodOnes } from '../../codec/lists';
import { optional, record, withDefault } from '../../codec/record';
import { boolean, int, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeGeoJsonOutline, NO_OUTLINE } from './geo-json';
import { decodeLatLong, decodeLocationAddress } from './places';

/** A suggested pickup point. */
const decodeHotSpotInfo = record({
  address: optional(decodeLocationAddress),
  centroidLatLong: decodeLatLong,
  geoHash: text,
});
/**
 * The centre of a hot spot is required but its address isn't, so a pickup point may have nothing
 * but coordinates to show.
 */
export type HotSpotInfo = Value<typeof decodeHotSpotInfo>;

/** The hours in which a means of transport can't be booked. */
const decodeRestrictedHours = record({ endTime: optional(text), startTime: optional(text) });
/**
 * Either end may be missing, and the times are plain text that nothing here checks or parses.
 */
export type RestrictedHours = Value<typeof decodeRestrictedHours>;

/**
 * Both means of transport must be present once this record is, though the hours of either may be
 * empty.
 */
const decodePTRestrictedHours = record({
  metro: decodeRestrictedHours,
  subway: decodeRestrictedHours,
});
export type PTRestrictedHours = Value<typeof decodePTRestrictedHours>;

/**
 * The short form of a gate. A special location holds these in `gates` and the full form in
 * `gatesInfo`, and the two lists are read independently: the answer can lose one and keep the
 * other.
 */
const decodeGatesInfo = record({ address: optional(text), name: text, point: decodeLatLong });
export type GatesInfo = Value<typeof decodeGatesInfo>;

/**
 * The outline is optional here, so a gate without one is still a gate with its required `point`.
 */
const decodeGateInfoFull = record({
  address: optional(text),
  canQueueUpOnGate: boolean,
  defaultDriverExtra: optional(int),
  gateType: apiEnums.GateType.decodeGateType,
  geoJson: optional(decodeGeoJsonOutline),
  id: text,
  name: text,
  point: decodeLatLong,
  specialLocationId: text,
  gateTags: optional(texts),
});
export type GateInfoFull = Value<typeof decodeGateInfoFull>;

/** An airport, a station, a mall: a zone with gates at which riders are picked up and dropped. */
const decodeSpecialLocationFull = record({
  category: text,
  createdAt: text,
  enabled: boolean,
  enforceTollRoute: optional(boolean),
  fetchAllGateFareProduct: optional(boolean),
  gates: goodOnes(decodeGatesInfo),
  gatesInfo: goodOnes(decodeGateInfoFull),
  geoJson: withDefault(decodeGeoJsonOutline, NO_OUTLINE),
  id: text,
  isOpenMarketEnabled: boolean,
  isQueueEnabled: optional(boolean),
  linkedLocationsIds: texts,
  locationName: text,
  locationType: apiEnums.SpecialLocationType.decodeSpecialLocationType,
  merchantOperatingCityId: optional(text),
  priority: int,
  render: optional(apiEnums.RenderType.decodeRenderType),
  supportNumber: optional(text),
});
/**
 * `geoJson` is present in this type even if the answer has none: it is then `NO_OUTLINE`, whose
 * list of coordinates is empty. Code that draws the zone must therefore look at the number of
 * points, not at whether the field exists.
 */
export type SpecialLocationFull = Value<typeof decodeSpecialLocationFull>;

/** Whether the app serves a point, and what is special about it. */
export const decodeServiceabilityRes = record({
  blockRadius: optional(int),
  city: optional(text),
  currentCity: optional(text),
  enforceTollRoute: optional(boolean),
  geoJson: optional(decodeGeoJsonOutline),
  hotSpotInfo: each(decodeHotSpotInfo),
  isMetroServiceable: optional(boolean),
  isSubwayServiceable: optional(boolean),
  ptRestrictedHours: optional(decodePTRestrictedHours),
  serviceable: boolean,
  specialLocation: optional(decodeSpecialLocationFull),
});
/**
 * `geoJson` here is optional, unlike the one inside `specialLocation`, so the two need different
 * checks.
 */
export type ServiceabilityRes = Value<typeof decodeServiceabilityRes>;
