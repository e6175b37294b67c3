/*
 * Adds the calls for cancelling one leg of a journey to the app's shared API. The two posts, one
 * for the charges and one for the cancellation itself, answer no more than that they were
 * accepted. What came of them is read from the status call, which the caller has to repeat until
 * it tells.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { boolean, number } from '@/api/codec/scalars';
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { apiEnums } from '@/api/enums/api-enums';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LegOfJourney } from '../../endpoints/leg-endpoints';

/**
 * Only the booking status is required. A missing isCancellable means that the check is still
 * undecided, and a missing amount has to stay distinct from 0.
 */
const decodeMultimodalCancelStatusResp = record({
  bookingStatus: apiEnums.FRFSTicketBookingStatus.decodeFRFSTicketBookingStatus,
  cancellationCharges: optional(number),
  isCancellable: optional(boolean),
  refundAmount: optional(number),
});
export type MultimodalCancelStatusResp = Value<typeof decodeMultimodalCancelStatusResp>;

export const ticketCancelApi = api.injectEndpoints({
  endpoints: build => ({
    /** Has the backend work out the charges. Nothing is cancelled yet. */
    multimodalJourneyIdOrderLegOrderSoftCancelPost: build.mutation<APISuccess, LegOfJourney>({
      query: ({ journeyId, legOrder }) => ({
        url: url`/multimodal/${journeyId}/order/${legOrder}/softCancel?`,
        method: 'POST',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    multimodalJourneyIdOrderLegOrderCancelPost: build.mutation<APISuccess, LegOfJourney>({
      query: ({ journeyId, legOrder }) => ({
        url: url`/multimodal/${journeyId}/order/${legOrder}/cancel?`,
        method: 'POST',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    multimodalJourneyIdOrderLegOrderCancelStatusGet: build.query<MultimodalCancelStatusResp, LegOfJourney>({
      // Results of a query are cached by journey and leg, so a caller that polls has to force a
      // refetch or it may get an earlier status again.
      query: ({ journeyId, legOrder }) => ({
        url: url`/multimodal/${journeyId}/order/${legOrder}/cancel/status?`,
        method: 'GET',
      }),
      transformResponse: answer(decodeMultimodalCancelStatusResp),
    }),
  }),
});
