/*
 * Declares how a driver's profile is fetched and decoded, either by ride or by driver. The types
 * are derived from the decoders, so a field is changed in one place for both. Both endpoints put
 * their answer through the same decoder and are injected into the shared API, which generates the
 * hooks exported here.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { int, number, rawObject, text, texts } from '@/api/codec/scalars';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeDriverReview = record({
  feedBackPills: texts,
  rating: int,
  review: optional(text),
  riderName: optional(text),
  tripDate: text,
});
export type DriverReview = Value<typeof decodeDriverReview>;

/**
 * The average rating is the only figure that may be missing, so code that shows it must handle
 * undefined.
 */
const decodeDriverStatSummary = record({
  avgRating: optional(number),
  cancellationRate: int,
  likedByRidersNum: int,
  numTrips: int,
});

const decodeDriverProfileRes = record({
  aboutMe: optional(text),
  aspirations: texts,
  certificates: texts,
  driverName: text,
  driverStats: decodeDriverStatSummary,
  driverTags: optional(rawObject),
  drivingSince: optional(int),
  homeTown: optional(text),
  images: texts,
  languages: texts,
  onboardedAt: text,
  pledges: texts,
  /** A JPEG in base64, when images were asked for. */
  profileImage: optional(text),
  topReviews: each(decodeDriverReview),
  /** The backend spells it so. */
  vechicleVariant: optional(text),
  vehicleNum: optional(text),
  vehicleTags: texts,
});
export type DriverProfileRes = Value<typeof decodeDriverProfileRes>;

/** Never fails: a damaged profile is an answer without one. */
const decodeDriverProfileResponse = record({ response: optional(decodeDriverProfileRes) });
type DriverProfileResponse = Value<typeof decodeDriverProfileResponse>;

/**
 * How long a ride's profile stays cached after its last user unmounts: 3600 seconds are one hour.
 * The lookup by driver doesn't set this and keeps the API's default.
 */
const KEPT_SECONDS = 3600;

/**
 * The profile shares its tag type with bookings and uses the ride ID as the tag's ID. Invalidating
 * that type, or that ID within it, therefore also makes the cached profile stale.
 */
const driverProfileTags = {
  driverProfile: (id: string) => ({ type: 'RideBookingList', id }) as const,
};

export const { useKnowYourDriverRideIdGetQuery, useKnowYourFavDriverDriverIdGetQuery } = api.injectEndpoints({
  endpoints: build => ({
    /** Booking telemetry watches this endpoint by its name. */
    knowYourDriverRideIdGet: build.query<DriverProfileResponse, { rideId: string; isImages?: boolean }>({
      // Both arguments are part of the cache key, so callers share one request only if they pass
      // the same ride ID and the same image flag.
      query: ({ rideId, isImages }) => url`/knowYourDriver/${rideId}/?` + params({ isImages }),
      transformResponse: answer(decodeDriverProfileResponse),
      keepUnusedDataFor: KEPT_SECONDS,
      // An answer without a profile gets no tag, so invalidating tags doesn't ask for it again.
      providesTags: (found, _, { rideId }) =>
        found?.response ? [driverProfileTags.driverProfile(rideId)] : [],
    }),
    knowYourFavDriverDriverIdGet: build.query<
      DriverProfileResponse,
      { driverId: string; isImages?: boolean }
    >({
      query: ({ driverId, isImages }) => url`/knowYourFavDriver/${driverId}/?` + params({ isImages }),
      transformResponse: answer(decodeDriverProfileResponse),
    }),
  }),
});
