/*
 * Reports a journey's progress to the backend: the tracking status of a part of a leg, the rider's
 * position, the end of the journey, and legs that are skipped or taken back. The first three
 * answer with the journey's status. Skipping and taking back answer only with a success record, so
 * the changed journey has to be fetched by other means. None of these calls invalidates cached
 * data.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { decodeJourneyStatusResp, type JourneyStatusResp } from '@/api/entities/transit/journey-status';
import type { ApiEnum } from '@/api/enums/api-enums';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';
import type { LegOfJourney } from './leg-endpoints';

/**
 * `latLong` and `currTime` form the body, while `fleetNo` goes into the address.
 */
interface RiderLocationUpload {
  journeyId: string;
  body: { latLong: LatLong; currTime: string };
  /** The bus that the rider is on. */
  fleetNo?: string;
}

/**
 * `legOrder` picks the leg and `subLegOrder` the part of it, so both are needed to address one
 * status.
 */
export interface TrackingUpdate extends LegOfJourney {
  subLegOrder: number;
  trackingStatus: ApiEnum<'TrackingStatus'>;
  trackingStatusLastUpdatedAt?: string;
}

/**
 * Sent again while no answer comes. The leg may be changed by then, and the rider would read that it isn't.
 */
const untilHeard = { extraOptions: { retryTransient: true, maxRetries: 2 } };

/** What a journey that is under way tells the backend. */
export const journeyStatusApi = api.injectEndpoints({
  endpoints: build => ({
    multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetStatusV2TrackingStatusPost: build.mutation<
      JourneyStatusResp,
      TrackingUpdate
    >({
      // There is no body: the new status is a segment of the path, and the time of the change is a
      // query parameter.
      query: ({ journeyId, legOrder, subLegOrder, trackingStatus, trackingStatusLastUpdatedAt }) => ({
        url:
          url`/multimodal/${journeyId}/order/${legOrder}/subleg/${subLegOrder}/setTrackingStatus/${trackingStatus}/?` +
          params({ trackingStatusLastUpdatedAt }),
        method: 'POST',
      }),
      transformResponse: answer(decodeJourneyStatusResp),
    }),

    multimodalJourneyIdRiderLocationPost: build.mutation<JourneyStatusResp, RiderLocationUpload>({
      query: ({ journeyId, body, fleetNo }) => ({
        url: url`/multimodal/${journeyId}/rider/location?` + params({ fleetNo }),
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeJourneyStatusResp),
    }),

    multimodalJourneyIdCompletePost: build.mutation<JourneyStatusResp, { journeyId: string }>({
      // Carries no `untilHeard`, so unlike the two leg calls below it doesn't ask for a retry when
      // the answer is lost.
      query: ({ journeyId }) => ({ url: url`/multimodal/${journeyId}/complete?`, method: 'POST' }),
      transformResponse: answer(decodeJourneyStatusResp),
    }),

    multimodalJourneyJourneyIdLegLegOrderSkipPost: build.mutation<APISuccess, LegOfJourney>({
      // Repeating this is acceptable because it names the leg by its order: a second request asks
      // for the same leg to be skipped, not the next one.
      query: ({ journeyId, legOrder }) => ({
        url: url`/multimodal/journey/${journeyId}/leg/${legOrder}/skip?`,
        method: 'POST',
        body: {},
      }),
      ...untilHeard,
      transformResponse: answer(decodeAPISuccess),
    }),

    multimodalJourneyJourneyIdLegLegOrderAddSkippedLegPost: build.mutation<APISuccess, LegOfJourney>({
      // The reverse of the skip above, with the same address parts and the same retry options.
      query: ({ journeyId, legOrder }) => ({
        url: url`/multimodal/journey/${journeyId}/leg/${legOrder}/addSkippedLeg?`,
        method: 'POST',
        body: {},
      }),
      ...untilHeard,
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/**
 * RTK Query derives these names from the endpoints: `multimodalJourneyIdCompletePost` becomes
 * `useMultimodalJourneyIdCompletePostMutation`. Renaming an endpoint, or turning it into a query,
 * changes its hook's name too.
 */
export const {
  useMultimodalJourneyIdOrderLegOrderSublegSubLegOrderSetStatusV2TrackingStatusPostMutation,
  useMultimodalJourneyIdRiderLocationPostMutation,
  useMultimodalJourneyIdCompletePostMutation,
  useMultimodalJourneyJourneyIdLegLegOrderSkipPostMutation,
  useMultimodalJourneyJourneyIdLegLegOrderAddSkippedLegPostMutation,
} = journeyStatusApi;
