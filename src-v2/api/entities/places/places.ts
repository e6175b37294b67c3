import type { Value } from '../../codec/decoder';
import { optional, record } from '../../codec/record';
import { number, rawObject, text } from '../../codec/scalars';

export const decodeLatLong = record({ lat: number, lon: number });
export type LatLong = Value<typeof decodeLatLong>;

/** The same point under the names that place search uses. */
export const decodeLatLngV2 = record({ latitude: number, longitude: number });
export type LatLngV2 = Value<typeof decodeLatLngV2>;

/** An address in parts, each of which may be missing. */
export const decodeLocationAddress = record({
  area: optional(text),
  areaCode: optional(text),
  building: optional(text),
  city: optional(text),
  country: optional(text),
  door: optional(text),
  extras: optional(text),
  instructions: optional(text),
  placeId: optional(text),
  placeResponse: optional(rawObject),
  state: optional(text),
  street: optional(text),
  title: optional(text),
  ward: optional(text),
});
export type LocationAddress = Value<typeof decodeLocationAddress>;

/** A place of a booking: its pickup, its drop, a stop. */
export const decodeLocationAPIEntity = record({
  area: optional(text),
  areaCode: optional(text),
  building: optional(text),
  city: optional(text),
  country: optional(text),
  door: optional(text),
  extras: optional(text),
  id: text,
  instructions: optional(text),
  lat: number,
  lon: number,
  placeId: optional(text),
  state: optional(text),
  street: optional(text),
  title: optional(text),
  ward: optional(text),
});
export type LocationAPIEntity = Value<typeof decodeLocationAPIEntity>;

/** A stored place of a journey. */
export const decodeLocation = record({
  address: decodeLocationAddress,
  createdAt: text,
  id: text,
  lat: number,
  lon: number,
  updatedAt: text,
});
export type Location = Value<typeof decodeLocation>;

/** The start and the end of the search that a booking came from. */
export const decodeParentSearchRequestLocationInfo = record({
  destAddress: decodeLocationAddress,
  destLat: number,
  destLon: number,
  sourceAddress: decodeLocationAddress,
  sourceLat: number,
  sourceLon: number,
});
export type ParentSearchRequestLocationInfo = Value<typeof decodeParentSearchRequestLocationInfo>;

/** The gate of a special location at which a booking starts. */
export const decodeSpecialZoneGateInfo = record({
  gateId: optional(text),
  specialLocationId: optional(text),
});
export type SpecialZoneGateInfo = Value<typeof decodeSpecialZoneGateInfo>;
