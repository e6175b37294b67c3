import { decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeSosDetailsRes,
  decodeSosRes,
  decodeSosTrackingRes,
  decodeStartTrackingRes,
  type Sos,
  type SosLocationRes,
} from '@/api/entities/rider/sos';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';
import type { SosFlow, UnsentSos } from './sos-slice';

export interface SosCreateBody {
  customerLocation?: LatLong;
  flow: SosFlow;
  isRideEnded: boolean;
  notifyAllContacts: boolean;
  rideId?: string;
  triggerApiList: UnsentSos['triggerApiList'];
}

interface StartTrackingBody {
  /** The mobile numbers to notify. */
  contacts: string[];
  durationInMinutes: number;
  customerLocation?: LatLong;
  /** A running sharing to add them to. */
  sosId?: string;
}

interface MarkSafeBody {
  isRideEnded: boolean;
  isEndLiveTracking: boolean;
}

const post = (address: string, body: object) => ({ url: address, method: 'POST', body });

/** Turns off the usual retries: the callers try again at their own pace. */
const triedOnce = { extraOptions: { maxRetries: 0 } };

// The reads are mutations: each asks anew, and none waits for an earlier one that hangs.
const sosApi = api.injectEndpoints({
  endpoints: build => ({
    sosCreatePost: build.mutation({
      query: ({ body }: { body: SosCreateBody }) =>
        post('/sos/create?', { ...body, flow: { tag: body.flow } }),
      transformResponse: answer(decodeSosRes),
    }),
    sosUpdateStateSosIdPost: build.mutation({
      query: ({ sosId }: { sosId: string }) =>
        post(url`/sos/updateState/${sosId}/?`, { sosState: 'SosActive' }),
      transformResponse: answer(decodeAPISuccess),
    }),
    sosMarkRideAsSafeSosIdPost: build.mutation({
      query: ({ sosId, body }: { sosId: string; body: MarkSafeBody }) =>
        post(url`/sos/markRideAsSafe/${sosId}/?`, { isMock: false, ...body }),
      transformResponse: answer(decodeAPISuccess),
    }),
    sosStartTrackingPost: build.mutation({
      query: ({ body }: { body: StartTrackingBody }) => post('/sos/startTracking?', body),
      transformResponse: answer(decodeStartTrackingRes),
    }),
    sosGetDetailsRideIdGet: build.mutation({
      query: ({ rideId }: { rideId: string }) => url`/sos/getDetails/${rideId}/?`,
      transformResponse: answer(decodeSosDetailsRes),
      ...triedOnce,
    }),
    sosGetDetailsByPersonSosStatusGet: build.mutation({
      query: ({ sosStatus }: { sosStatus: Sos['status'] }) => url`/sos/getDetailsByPerson/"${sosStatus}"`,
      transformResponse: answer(decodeSosDetailsRes),
      ...triedOnce,
    }),
    sosSosIdTrackingGet: build.mutation({
      query: ({ sosId }: { sosId: string }) => url`/sos/${sosId}/tracking?`,
      transformResponse: answer(decodeSosTrackingRes),
      ...triedOnce,
    }),
    /** Where the rider is. Address and body are assumed: see docs/backend-assumptions.md. */
    sosSosIdTrackingPost: build.mutation({
      query: ({ sosId, body }: { sosId: string; body: SosLocationRes }) =>
        post(url`/sos/${sosId}/tracking`, body),
    }),
  }),
});

export const sosCalls = sosApi.endpoints;

/** The store needn't keep a call whose caller takes the answer. */
export const untracked = { track: false };
