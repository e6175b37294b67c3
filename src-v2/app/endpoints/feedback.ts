/*
 * Fetches the feedback form for a booking, sends the rider's rating and answers, and adds a tip to
 * a ride. The form and the tip's answer are decoded, while the two feedback calls accept JSON or
 * plain text and leave the result unknown.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import type { PriceAPIEntity } from '@/api/entities/money/money';
import { decodeFeedbackFormList, type FeedbackFormList } from '@/api/entities/rides/feedback-form';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { jsonOrText } from '@/app/http/json-or-text';

/**
 * The whole object is posted as it is, so a field that is added or renamed here changes what the
 * backend receives.
 */
export interface RateRideReq {
  rideId: string;
  rating: number;
  feedbackDetails: string;
  /** Whether the driver becomes a favourite. */
  shouldFavDriver: boolean;
  wasOfferedAssistance?: boolean;
  /** For each question the keys of the badges that the rider chose. */
  feedbackAnswers?: { questionId: string; answer: string[] }[];
}

export interface SubmitFeedbackReq {
  rideId: string;
  feedback: { questionId: string; answer: string[] }[];
}

export const feedbackApi = api.injectEndpoints({
  endpoints: build => ({
    feedbackFormGet: build.query<FeedbackFormList, { bookingId?: string }>({
      query: ({ bookingId }) => ({ url: `/feedback/form?${params({ bookingId })}`, method: 'GET' }),
      transformResponse: answer(decodeFeedbackFormList),
    }),

    rateRide: build.mutation<unknown, RateRideReq>({
      // No decoder reads this answer, so callers can rely on success or failure but not on its
      // content.
      query: body => ({ url: 'feedback/rateRide', method: 'POST', body, responseHandler: jsonOrText }),
    }),

    submitFeedback: build.mutation<unknown, SubmitFeedbackReq>({
      query: body => ({ url: 'feedback/submit', method: 'POST', body, responseHandler: jsonOrText }),
    }),

    paymentRideIdAddTipPost: build.mutation<APISuccess, { rideId: string; body: { amount: PriceAPIEntity } }>(
      {
        // The ride is named in the path alone; the posted body holds just the amount.
        query: ({ rideId, body }) => ({ url: url`/payment/${rideId}/addTip?`, method: 'POST', body }),
        transformResponse: answer(decodeAPISuccess),
      },
    ),
  }),
});

export const {
  useFeedbackFormGetQuery,
  useRateRideMutation,
  useSubmitFeedbackMutation,
  usePaymentRideIdAddTipPostMutation,
} = feedbackApi;
