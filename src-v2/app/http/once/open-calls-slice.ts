import {
  type Action,
  createSlice,
  isFulfilled,
  isRejectedWithValue,
  type PayloadAction,
  type WithSlice,
} from '@reduxjs/toolkit';
import type { FetchArgs, FetchBaseQueryMeta } from '@reduxjs/toolkit/query';
import { newId } from '@/platform/ids/new-id';
import { selectUserId } from '../../rider/user-selectors';
import { generateDigest } from '../../storage/digest';
import { type AppState, addSlice, dispatch, purge, store } from '../../store/store';
import { serverNow } from '../../time/each-second';
import { isUnanswered, isUnauthorized } from '../api-error';
import { REQUEST_ID_HEADER } from '../client-request-id';
import { isOnceOnly, type OnceOnlyCall, onceOnlyCalls, sentAgainByApp } from './once-only-calls';

interface OpenCall {
  requestId: string;
  /** Who made it; nothing while nobody is signed in. */
  riderId?: string;
  /** Tells whether another call asks for the same. What that is, such as an address, isn't written down. */
  content: string;
  madeAt: number;
}

/**
 * How long a call without an answer counts as open. After that the rider can see whether it was carried out,
 * and a repeat is meant as a new call, unless it is the app that repeats it.
 */
const LASTS_MS = 10 * 60_000;
/** By the server's clock, since the phone's may be put right in between. */
function isOpen(key: string, call: OpenCall | undefined, now: number): call is OpenCall {
  const [endpoint = ''] = key.split(' ');
  return !!call && (sentAgainByApp.includes(endpoint) || Math.abs(now - call.madeAt) < LASTS_MS);
}

/** The id of an answered request; nothing while nobody knows whether it was carried out. */
function answeredId(action: Action): string | null | undefined {
  if (!isFulfilled(action) && !isRejectedWithValue(action)) return undefined;
  if (isRejectedWithValue(action) && isUnanswered(action.payload)) return undefined;
  const { baseQueryMeta } = action.meta as { baseQueryMeta?: FetchBaseQueryMeta };
  return baseQueryMeta?.request?.headers.get(REQUEST_ID_HEADER);
}

/**
 * The calls of `onceOnlyCalls` that have no answer yet, by endpoint and address. They outlive a restart, and
 * wait for a rider who has to sign in anew.
 */
const slice = createSlice({
  name: 'openCalls',
  initialState: {} as Record<string, OpenCall>,
  reducers: {
    callMade(calls, { payload: { key, ...call } }: PayloadAction<OpenCall & { key: string }>) {
      for (const old of Object.keys(calls)) if (!isOpen(old, calls[old], call.madeAt)) delete calls[old];
      calls[key] = call;
    },
    /**
     * Forgets the open calls of an endpoint, or only the one to an address. The same call is then a new one,
     * with a new request id.
     */
    wishTakenBack(calls, { payload: wish }: PayloadAction<OnceOnlyCall | `${OnceOnlyCall} /${string}`>) {
      for (const key of Object.keys(calls)) if (`${key} `.startsWith(`${wish} `)) delete calls[key];
    },
  },
  extraReducers: builder =>
    builder
      .addCase(purge, calls => {
        const now = serverNow();
        for (const [key, call] of Object.entries(calls))
          if (!call.riderId || !isOpen(key, call, now)) delete calls[key];
      })
      .addMatcher(
        (action: Action) => !!answeredId(action),
        (calls, action) => {
          const id = answeredId(action);
          // That the rider's session has ended doesn't tell what became of an earlier try.
          const hasSessionEnded = isRejectedWithValue(action) && isUnauthorized(action.payload);
          for (const [key, { requestId, riderId }] of Object.entries(calls))
            if (requestId === id && !(riderId && hasSessionEnded)) delete calls[key];
        },
      ),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, { saved: { version: 1, isSharedByTabs: true }, keptByLogout: 'all', vital: 'all' });

export const { wishTakenBack } = slice.actions;

/** Whether a call has no answer, and would be the same one if it was made again now. */
export const selectIsCallOpen = ({ openCalls }: AppState, call: `${OnceOnlyCall} /${string}`) =>
  isOpen(call, openCalls[call], serverNow());

/** A report to support tells when each thing was said. When it is said again, it is the same report. */
const withoutTimes = (key: string, value: unknown) => (key === 'timestamp' ? undefined : value);

/** The request id for a call. One that repeats an open call gets the same id, any other a new one. */
export function requestIdFor(endpoint: string, request: string | FetchArgs): string {
  if (!isOnceOnly(endpoint)) return newId();
  const { url, body } = typeof request === 'string' ? { url: request, body: undefined } : request;
  const address = `${endpoint} ${url.split('?')[0]}`;
  const asked = onceOnlyCalls[endpoint] === 'content' ? `${url} ${JSON.stringify(body, withoutTimes)}` : '';
  const content = asked && generateDigest({ asked });
  // Of those that the app sends again by itself, several may wait at once: a
  // pass that was shown on two buses.
  const key = sentAgainByApp.includes(endpoint) ? `${address} ${content}` : address;
  const state = store.getState();
  const open = state.openCalls[key];
  const riderId = selectUserId(state);
  const madeAt = serverNow();
  // Earlier releases wrote the whole call down.
  const isRepeat = !!open && [content, asked].includes(open.content) && open.riderId === riderId;
  if (isRepeat && isOpen(key, open, madeAt)) return open.requestId;
  const requestId = newId();
  dispatch(slice.actions.callMade({ key, requestId, riderId, content, madeAt }));
  return requestId;
}
