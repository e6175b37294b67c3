/*
 * Adds two read-only queries to the app's shared API, one for the payout history and one for the
 * offers used. Each answer passes through its decoder, and both carry the “Rewards” tag, so
 * invalidating that tag makes both stale together.
 */
import { decodePayoutHistory } from '@/api/entities/money/payouts';
import { decodeUsedOfferAPIEntityArray } from '@/api/entities/money/used-offers';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const earningsApi = api.injectEndpoints({
  endpoints: build => ({
    /** What offers and invitations have earned the rider. */
    referralPayoutHistoryGet: build.query({
      // The endpoint takes no parameters; callers pass an empty object.
      query: (_: Record<string, never>) => '/referralPayout/history?',
      transformResponse: answer(decodePayoutHistory),
      providesTags: ['Rewards'],
    }),
    offersAppliedGet: build.query({
      query: (_: Record<string, never>) => '/offers/applied?',
      transformResponse: answer(decodeUsedOfferAPIEntityArray),
      providesTags: ['Rewards'],
    }),
  }),
});

export const { useReferralPayoutHistoryGetQuery, useOffersAppliedGetQuery } = earningsApi;
