/*
 * Reads and posts the feedback form of a journey. Both calls are mutations, the read included, so
 * each trigger asks the backend anew instead of answering from the query cache.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { decodeJourneyFeedBackForm, type JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const journeyFeedbackApi = api.injectEndpoints({
  endpoints: build => ({
    /** A journey that was never rated has no form to decode, and counts as having an empty one. */
    multimodalJourneyIdFeedbackGet: build.mutation<JourneyFeedBackForm, { journeyId: string }>({
      query: ({ journeyId }) => url`/multimodal/${journeyId}/feedback?`,
      // The empty list lets callers read rateTravelMode without a check.
      transformResponse: body => decodeJourneyFeedBackForm.read(body) ?? { rateTravelMode: [] },
    }),

    multimodalJourneyIdJourneyFeedbackPost: build.mutation<
      APISuccess,
      { journeyId: string; body: JourneyFeedBackForm }
    >({
      query: ({ journeyId, body }) => ({
        url: url`/multimodal/${journeyId}/journeyFeedback?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/**
 * The post has no hook here, because submit-feedback starts it through initiate, outside any
 * component.
 */
export const { useMultimodalJourneyIdFeedbackGetMutation } = journeyFeedbackApi;
