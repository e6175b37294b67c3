/*
 * Adds the live reward query to the shared API and decodes its answer into a card with optional
 * parts. The fields `image` and `lottie` keep the server's names; fromLiveRewardCard maps them to
 * those of the home card.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { text, texts } from '@/api/codec/scalars';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** A reward that the rider can earn now. */
const decodeLiveRewardCard = record({
  title: text,
  header: optional(text),
  subtitle: optional(text),
  subtitleInfo: optional(text),
  image: optional(text),
  lottie: optional(text),
  textColor: optional(text),
  bgGradientColors: optional(texts),
});
export type LiveRewardCard = Value<typeof decodeLiveRewardCard>;

/**
 * The card is optional, so an answer without a reward still decodes and leads to no card.
 */
export const decodeLiveRewardCardResp = record({ card: optional(decodeLiveRewardCard) });

const rewardsLiveApi = api.injectEndpoints({
  endpoints: builder => ({
    rewardsLiveGet: builder.query({
      // The query takes no argument, hence the void parameter; callers pass undefined to reach the
      // options behind it.
      query: (_: void) => '/rewards/live',
      transformResponse: answer(decodeLiveRewardCardResp),
      providesTags: ['Rewards'],
    }),
  }),
});

export const { useRewardsLiveGetQuery } = rewardsLiveApi;
