import type { Value } from '@/api/codec/decoder';
import { goodOnes } from '@/api/codec/lists';
import { optional, record, withDefault } from '@/api/codec/record';
import { number, rawObject, text, texts } from '@/api/codec/scalars';
import { decodeLatLong } from '@/api/entities/places/places';

const decodeNearbyDriver = record({
  driverId: text,
  lat: number,
  lon: number,
  bearing: optional(number),
  applicableServiceTierTypes: withDefault(texts, []),
});

const decodeDriverBucket = record({
  radius: withDefault(number, 0),
  variant: text,
  driverInfo: withDefault(goodOnes(decodeNearbyDriver), []),
});

const decodeNearbyVehicle = record({
  vehicleNumber: optional(text),
  currentLocation: decodeLatLong,
  shortName: optional(text),
  /** Metres from the point that was asked for. */
  distance: optional(number),
  bearing: optional(number),
  routeCode: optional(text),
  serviceSubTypes: optional(texts),
});
export type NearbyVehicle = Value<typeof decodeNearbyVehicle>;

const decodeVehicleBucket = record({
  vehicleInfo: record({
    tag: text,
    contents: record({
      serviceType: optional(text),
      vehicles: withDefault(goodOnes(decodeNearbyVehicle), []),
    }),
  }),
});

/** The drivers and buses around a point. One that can't be read is left out; the others still count. */
export const decodeNearbyDriversRes = record({
  buckets: withDefault(goodOnes(decodeDriverBucket), []),
  vehicleDataBuckets: optional(goodOnes(decodeVehicleBucket)),
  /** Service tiers and the vehicle variant that serves each. */
  serviceTierTypeToVehicleVariant: optional(rawObject),
});
export type NearbyDriversRes = Value<typeof decodeNearbyDriversRes>;

export const emptyNearbyDriversRes: NearbyDriversRes = { buckets: [] };

/**
 * Two answers with the same signature have as many drivers in each group. @public
 * No screen compares answers yet.
 */
export const createBucketSignature = (buckets: NearbyDriversRes['buckets'] = []) =>
  buckets.map(({ radius, variant, driverInfo }) => `${radius}-${variant}-${driverInfo.length}`).join('|');
