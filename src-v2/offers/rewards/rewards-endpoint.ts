/*
 * Adds the rewards request to the shared api, decodes its answer and tags it, so that invalidating
 * "Rewards" refetches a list in use.
 */
import { decodeRewardUnlockSummaryArray } from '@/api/entities/money/rewards';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const rewardsApi = api.injectEndpoints({
  endpoints: build => ({
    rewardsGet: build.query({
      query: (_: Record<string, never>) => '/rewards?',
      transformResponse: answer(decodeRewardUnlockSummaryArray),
      providesTags: ['Rewards'],
    }),
  }),
});

export const { useRewardsGetQuery } = rewardsApi;
