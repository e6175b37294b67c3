/*
 * Reads the backend's trip category as a tag with its contents, where the tag decides which set of
 * modes the contents are read from. Cross-city and intercity trips can also name a city, so their
 * records are read inline, with the city beside the tag.
 */
import type { Value } from '../../codec/decoder';
import { optional, record } from '../../codec/record';
import { text } from '../../codec/scalars';
import { inline, union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';

const { decodeOneWayMode } = apiEnums.OneWayMode;
const { decodeTripMode } = apiEnums.TripMode;

/**
 * The city may be missing, but the mode may not: without it the category fails, and a quote, which
 * holds its category as optional, goes on without one.
 */
const decodeTripCategoryCrossCity = record({ city: optional(text), contents: decodeOneWayMode });
export type TripCategoryCrossCity = Value<typeof decodeTripCategoryCrossCity>;

const decodeTripCategoryInterCity = record({ city: optional(text), contents: decodeOneWayMode });
export type TripCategoryInterCity = Value<typeof decodeTripCategoryInterCity>;

/**
 * What kind of trip the backend says this is. The app sorts what it sells into trip categories of its own.
 */
export const decodeTripCategory = union('tag', 'contents', {
  Ambulance: decodeOneWayMode,
  CrossCity: inline(decodeTripCategoryCrossCity),
  Delivery: decodeOneWayMode,
  InterCity: inline(decodeTripCategoryInterCity),
  OneWay: decodeOneWayMode,
  Rental: decodeTripMode,
  RideShare: decodeTripMode,
});
export type BackendTripCategory = Value<typeof decodeTripCategory>;
