import type { FetchBaseQueryError } from '@reduxjs/toolkit/query';
import { readAnswer } from '@/api/codec/read-answer';
import { type CumulativeOfferResp, decodeCumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { decodeOfferRespAPIEntityArray, type OfferRespAPIEntity } from '@/api/entities/money/offers';
import { logEvent } from '@/app/analytics/log-event';
import { api } from '@/app/http/api';
import { nameOfFailure } from '@/app/http/api-error';

/** The fare for which the backend works out what each offer saves. */
const HOME_OFFERS_REFERENCE_AMOUNT = 1000;

type HomeOffers = CumulativeOfferResp & { source: 'v1' | 'v2' };

type Answer = { data: unknown; error?: undefined } | { data?: undefined; error: FetchBaseQueryError };
type Ask = (path: string) => Answer | PromiseLike<Answer>;

const fromList = (offers: OfferRespAPIEntity[]): HomeOffers => ({
  offerIds: offers.map(({ offerId }) => offerId),
  offerListResp: offers,
  offerTitle: '',
  offerDescription: '',
  offerSponsoredBy: [],
  source: 'v1',
});

/** The rider's offers. The older list takes the place of the newer one when that can't be had or read. */
async function fetchHomeOffers(ask: Ask): Promise<{ data: HomeOffers } | { error: FetchBaseQueryError }> {
  const { data, error } = await ask(`/offers/list/v2?amount=${HOME_OFFERS_REFERENCE_AMOUNT}`);
  const combined = error ? undefined : readAnswer(decodeCumulativeOfferResp, data);
  if (combined?.ok) return { data: { ...combined.value, source: 'v2' } };
  logEvent('VR_OFFERS_LIST_V1_FALLBACK', { reason: error ? nameOfFailure(error) : 'decode' });

  const older = await ask(`/offers/list?amount=${HOME_OFFERS_REFERENCE_AMOUNT}`);
  if (older.error) return { error: older.error };
  const list = readAnswer(decodeOfferRespAPIEntityArray, older.data);
  if (list.ok) return { data: fromList(list.value) };
  const reason = '/offers/list answered with a body the app could not decode';
  return { error: { status: 'CUSTOM_ERROR', error: reason } };
}

/** One answer for the home and for all screens that show offers. */
const offersApi = api.injectEndpoints({
  endpoints: build => ({
    homeOffersGet: build.query<HomeOffers, void>({
      queryFn: (_, _api, _options, ask) => fetchHomeOffers(ask as Ask),
      providesTags: ['Rewards'],
    }),
  }),
});

export const { useHomeOffersGetQuery } = offersApi;
