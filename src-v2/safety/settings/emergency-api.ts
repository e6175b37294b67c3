import { readAnswer } from '@/api/codec/read-answer';
import { decodeEmergencySettingsRes } from '@/api/entities/rider/safety';
import { decodeEmergencyContactsStatusRes } from '@/api/entities/rider/sos';
import { url } from '@/app/http/address';
import { api } from '@/app/http/api';

/** Reads that store nothing and give the decoder's result itself: an unreadable answer doesn't fail them. */
export const emergencyApi = api.injectEndpoints({
  endpoints: build => ({
    getEmergencySettings: build.query({
      query: (_: void) => '/profile/getEmergencySettings',
      transformResponse: body => readAnswer(decodeEmergencySettingsRes, body),
    }),
    /** When each contact last looked at a shared ride. */
    getFollowRide: build.query({
      query: (rideId: string) => url`/followRide/ECStatus/${rideId}`,
      transformResponse: body => readAnswer(decodeEmergencyContactsStatusRes, body),
    }),
  }),
});

/** @public No screen uses the hooks. */
export const { useGetEmergencySettingsQuery, useGetFollowRideQuery } = emergencyApi;
