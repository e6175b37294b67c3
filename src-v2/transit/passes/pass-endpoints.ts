/*
 * Defines the pass calls to the backend as RTK Query endpoints, with a decoder for nearly every
 * answer. The list query stores each successful answer in the pass cache, from which the screens
 * read. It provides the tag `PurchasedPasses`; the verify mutation invalidates that tag once its
 * outcome is final, which loads the list again and so renews the stored copy. The other mutations
 * here don't invalidate it, so after them a caller that needs the new state has to fetch the list
 * itself.
 */
import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodePassInfoAPIEntityArray,
  decodePurchasedPassAPIEntityArray,
  decodePurchasedPassTransactionAPIEntityArray,
  type PassInfoAPIEntity,
  type PurchasedPassAPIEntity,
  type PurchasedPassTransactionAPIEntity,
} from '@/api/entities/transit/passes';
import type { ApiEnum } from '@/api/enums/api-enums';
import { wait } from '@/app/async/wait';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { mayGetThroughLater } from '@/app/http/api-error';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';
import { keepFreshPasses } from './pass-cache';

/**
 * The order is optional, so a selection can be decoded with nothing but the id of the pass.
 * Callers have to handle a missing `paymentOrder`.
 */
export const decodePassSelectionAPIEntity = record({
  paymentOrder: optional(decodeCreateOrderResp),
  purchasedPassId: text,
});
export type PassSelectionAPIEntity = Value<typeof decodePassSelectionAPIEntity>;

/**
 * RTK Query keeps one cache entry per distinct argument. Two callers share an answer only if these
 * fields are equal, so a differing `limit` or `language` means a request of its own.
 */
interface PassListRequest {
  limit?: number;
  offset?: number;
  status?: ApiEnum<'MultimodalPassListStatus'>;
  deviceId?: string;
  imeiNumber?: string;
  language?: string;
}

interface PassSelection {
  passId: string;
  body: { startDate: string; imeiNumber: string; passPhotoMediaId?: string };
}

/**
 * `verifyPass` takes this same shape and hands it on whole as the argument of the mutation, so a
 * change here reaches both.
 */
export interface PassVerification {
  purchasedPassId: string;
  body: {
    vehicleNumber: string;
    currentLat: number;
    currentLon: number;
    stopId?: string;
    autoActivated: boolean;
  };
}

/** The backend takes a moment to list what it has just heard. */
const LISTED_AFTER_MS = 1000;

/**
 * Shared by the mutations whose answer carries nothing but success.
 */
const acknowledged = answer(decodeAPISuccess);

/** Every call names the device as `imeiNumber`: a pass is valid on one device only. */
export const passApi = api.injectEndpoints({
  endpoints: build => ({
    multimodalPassAvailablePassesGet: build.query<PassInfoAPIEntity[], { language?: string }>({
      query: ({ language }) => `/multimodal/pass/availablePasses?${params({ language })}`,
      transformResponse: answer(decodePassInfoAPIEntityArray),
    }),
    multimodalPassListGet: build.query<PurchasedPassAPIEntity[], PassListRequest>({
      query: ({ limit, offset, status, deviceId, imeiNumber, language }) =>
        `/multimodal/pass/list?${params({ limit, offset, status: quoted(status), deviceId, imeiNumber, language })}`,
      transformResponse: answer(decodePurchasedPassAPIEntityArray),
      providesTags: ['PurchasedPasses'],
      async onQueryStarted(_, { queryFulfilled }) {
        // `queryFulfilled` rejects when the request fails. The catch turns that into undefined, so
        // a failed fetch leaves the stored passes as they were and causes no unhandled rejection.
        const fresh = await queryFulfilled.catch(() => undefined);
        if (fresh) keepFreshPasses(fresh.data);
      },
    }),
    /** `status` holds several, with commas between them. */
    multimodalPassTransactionsGet: build.query<
      PurchasedPassTransactionAPIEntity[],
      { limit: number; offset: number; status: string }
    >({
      // The status goes out as the caller wrote it, while the list call passes its single status
      // through `quoted`.
      query: ({ limit, offset, status }) =>
        `/multimodal/pass/transactions?${params({ limit, offset, status })}`,
      transformResponse: answer(decodePurchasedPassTransactionAPIEntityArray),
    }),
    /** The photo as Base64; empty where there is none. */
    multimodalPassPhotoMediaIdGet: build.query<string, { mediaId: string }>({
      query: ({ mediaId }) => url`/multimodal/pass/photo/${mediaId}?`,
      // This answer skips the decoders: whatever isn't a string becomes ''. An empty photo is
      // falsy, so `usePassPhotoWithStatus` shows its fallback picture and stores nothing.
      transformResponse: (photo: unknown) => (typeof photo === 'string' ? photo : ''),
    }),
    multimodalPassV2PassIdSelectPost: build.mutation<PassSelectionAPIEntity, PassSelection>({
      query: ({ passId, body }) => ({
        url: url`/multimodal/pass/v2/${passId}/select?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodePassSelectionAPIEntity),
    }),
    multimodalPassSwitchDeviceIdPost: build.mutation<APISuccess, { body: { imeiNumber: string } }>({
      query: ({ body }) => ({ url: '/multimodal/pass/switchDeviceId?', method: 'POST', body }),
      transformResponse: acknowledged,
    }),
    multimodalPassPurchasedPassIdVerifyPost: build.mutation<APISuccess, PassVerification>({
      query: ({ purchasedPassId, body }) => ({
        url: url`/multimodal/pass/${purchasedPassId}/verify`,
        method: 'POST',
        body,
      }),
      transformResponse: acknowledged,
      /** Has the passes loaded again after the call, even if it waited days for a connection. */
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        // Undefined after a success, otherwise the rejection with its `error`. Both outcomes go on
        // to the lines below, because a refusal must reload the list too.
        const failure = await queryFulfilled.then(
          () => undefined,
          (reason: { error?: unknown }) => reason,
        );
        // The call may still reach the backend, so a list fetched now couldn't show its result
        // yet. The tag stays valid until a later attempt is decided.
        if (failure && mayGetThroughLater(failure.error)) return;
        await wait(LISTED_AFTER_MS);
        // Mounted list queries fetch again at once; the entries of unmounted ones are dropped.
        dispatch(api.util.invalidateTags(['PurchasedPasses']));
      },
    }),
    multimodalPassActivateTodayPassNumberPost: build.mutation<
      APISuccess,
      { passNumber: string; date?: string }
    >({
      // The date is optional and goes into the query string; this POST has no body.
      query: ({ passNumber, date }) => ({
        url: url`/multimodal/pass/activateToday/${passNumber}?` + params({ date }),
        method: 'POST',
      }),
      transformResponse: acknowledged,
    }),
    multimodalPassSetPrefSrcAndDestPurchasedPassIdPost: build.mutation<
      APISuccess,
      { purchasedPassId: string; body: { prefSrc: string; prefDest: string } }
    >({
      query: ({ purchasedPassId, body }) => ({
        url: url`/multimodal/pass/set/prefSrcAndDest/${purchasedPassId}/?`,
        method: 'POST',
        body,
      }),
      transformResponse: acknowledged,
    }),
  }),
});

export const {
  useMultimodalPassAvailablePassesGetQuery,
  useMultimodalPassListGetQuery,
  useMultimodalPassPhotoMediaIdGetQuery,
  useMultimodalPassSwitchDeviceIdPostMutation,
  useMultimodalPassActivateTodayPassNumberPostMutation,
  useMultimodalPassSetPrefSrcAndDestPurchasedPassIdPostMutation,
} = passApi;
