import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { number, text } from '../../codec/scalars';

/** A place that the rider saved. Its tag is the name the rider gave it, and by it the place is deleted. */
const decodeSavedReqLocationAPIEntity = record({
  area: optional(text),
  areaCode: optional(text),
  building: optional(text),
  city: optional(text),
  country: optional(text),
  door: optional(text),
  lat: number,
  locationName: optional(text),
  lon: number,
  placeId: optional(text),
  state: optional(text),
  street: optional(text),
  tag: text,
  ward: optional(text),
});
export type SavedReqLocationAPIEntity = Value<typeof decodeSavedReqLocationAPIEntity>;

export const decodeSavedReqLocationsListRes = record({ list: each(decodeSavedReqLocationAPIEntity) });
export type SavedReqLocationsListRes = Value<typeof decodeSavedReqLocationsListRes>;
