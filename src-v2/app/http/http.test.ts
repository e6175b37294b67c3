/*
 * Runs the app's real API layer against a replaced exchange, so that everything between a
 * dispatched endpoint and the outgoing request is covered. Each test sets the answers, dispatches
 * one of three small endpoints, moves the fake clock on and looks at the result and at the
 * requests gathered in `sent`. The store and the module state aren't reset between tests; only
 * `sent` and the timers are.
 */
import { wait } from '../async/wait';
import { setToken } from '../rider/auth-slice';
import { dispatch, store } from '../store/store';
import { serverNow } from '../time/each-second';
import { params, quoted, url } from './address';
import { api } from './api';
import { classifyApiError, getErrorCode, isUnanswered, mayGetThroughLater, wasRefused } from './api-error';
import { replaceExchange } from './exchange';
import { askAnyway } from './too-many-requests';

const path = 'https://backend.test';
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'BASE_URL' ? path : ''),
}));

const { endpoints } = api.injectEndpoints({
  endpoints: builder => ({
    read: builder.query<unknown, string>({ query: id => url`/thing/${id}?` }),
    at: builder.query<unknown, string>({ query: address => address }),
    write: builder.mutation<unknown, object>({ query: body => ({ url: '/thing', method: 'POST', body }) }),
  }),
});

const sent: Request[] = [];
/**
 * Answers are used up in order, and the last one repeats for good. With a single answer, an
 * unwanted repeat would therefore get the same one and show up only in the length of `sent`.
 */
const answerWith = (...answers: (() => Response)[]) =>
  replaceExchange(async request => {
    sent.push(request);
    const next = answers.length > 1 ? answers.shift() : answers[0];
    return (next as () => Response)();
  });
/**
 * Gives a function, not a response, because a response's body can be read only once and the last
 * answer may serve several requests.
 */
const json =
  (data: unknown, status = 200) =>
  () =>
    new Response(JSON.stringify(data), { status });
const noNetwork = () => {
  throw new TypeError('Network request failed');
};

beforeEach(() => {
  sent.length = 0;
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

/**
 * The request is already under way when it is passed in. Moving the clock five seconds lets pauses
 * between tries run out; awaiting it alone would hang, as fake timers don't move by themselves.
 */
const settle = async <T>(request: Promise<T>): Promise<T> => {
  await jest.advanceTimersByTimeAsync(5000);
  return request;
};

test('values from outside never lead a call elsewhere, and plain ones stay letter for letter', () => {
  // Two dots are escaped twice, since a URL parser also takes `%2E%2E` for a step up. With
  // `%252E%252E` the path stays below `/bus/`.
  const cases: [string, string][] = [
    ['KA-01 AB', '/bus/KA-01%20AB?'],
    ['../admin', '/bus/..%2Fadmin?'],
    ['..', '/bus/%252E%252E?'],
    ['1?token=x#y&z', '/bus/1%3Ftoken=x%23y%26z?'],
    ['साइट', '/bus/साइट?'],
  ];
  for (const [code, address] of cases) expect(url`/bus/${code}?`).toBe(address);
  // An empty text, a zero and an empty list leave no parameter behind. In a query the slash may
  // stay, but `&` is escaped, or it would begin another parameter.
  expect(
    url`/x?id=${'a/b&c'}&` + params({ city: '', page: 0, kind: quoted('BUS'), ids: ['a'], none: [] }),
  ).toBe('/x?id=a/b%26c&kind="BUS"&ids=["a"]&');
});

test('reading is tried again when the network fails; writing is not', async () => {
  const proxySaysNo = () => new Response('<html>', { status: 502 });
  answerWith(noNetwork, proxySaysNo, json({ id: 1 }));
  await expect(settle(dispatch(endpoints.read.initiate('a')).unwrap())).resolves.toEqual({ id: 1 });
  expect(sent).toHaveLength(3);
  // All three tries carry one request id, so they can be recognised as the same call.
  expect(new Set(sent.map(request => request.headers.get('x-client-request-id'))).size).toBe(1);
  expect(store.getState().session.networkState).toBe('okay');

  sent.length = 0;
  answerWith(noNetwork);
  const error = await settle(
    dispatch(endpoints.write.initiate({}))
      .unwrap()
      .catch(failure => failure),
  );
  expect(classifyApiError(error)).toEqual({ kind: 'network' });
  expect(sent).toHaveLength(1);
});

test('a stalled connection is told after one time limit, not after three', async () => {
  // This exchange never answers; it fails only when the request's own signal is aborted. The time
  // limit alone can therefore end the call.
  replaceExchange(request => {
    sent.push(request);
    return new Promise((_, reject) => {
      request.signal.addEventListener('abort', () => reject(request.signal.reason));
    });
  });
  const reading = dispatch(endpoints.read.initiate('stalled'));
  await jest.advanceTimersByTimeAsync(31_000);
  expect(await reading).toMatchObject({ error: { status: 'TIMEOUT_ERROR' } });
  reading.unsubscribe();
  expect(sent).toHaveLength(1);
});

test('whom the backend asks for patience it hears from again only after that', async () => {
  // As the proxies in front of a backend say it.
  const tooMany = () => new Response('<html>', { status: 429, headers: { 'Retry-After': '30' } });
  // `forceRefetch` passes over the cached result, so that each poll really asks.
  const poll = async () => {
    const { error } = await settle(dispatch(endpoints.read.initiate('busy', { forceRefetch: true })));
    return (error as { status?: unknown } | undefined)?.status;
  };
  answerWith(tooMany, json({}));
  // Each takes five seconds.
  for (let times = 0; times < 6; times++) expect(await poll()).toBe(429);
  // The polls begin at 0, 5, 10, 15, 20 and 25 seconds, all within the 30 asked for. The first is
  // refused by the backend, the other five get their 429 without being sent. The seventh begins at
  // 30 seconds and goes out.
  expect(sent).toHaveLength(1);
  expect(await poll()).toBeUndefined();
  expect(sent).toHaveLength(2);

  answerWith(tooMany, json({}));
  expect(await poll()).toBe(429);
  // Only five seconds have passed here, so without this call the next poll would still be held
  // back.
  askAnyway();
  expect(await poll()).toBeUndefined();
});

test('a refusal reaches the caller with its code and words', async () => {
  answerWith(json({ errorCode: 'BOOKING_INVALID_STATUS', errorMessage: 'Too late' }, 409));
  const error = await settle(
    dispatch(endpoints.write.initiate({}))
      .unwrap()
      .catch(failure => failure),
  );
  expect(getErrorCode(error)).toBe('BOOKING_INVALID_STATUS');
  expect(classifyApiError(error)).toEqual({ kind: 'business', message: 'Too late' });
  // A message of nothing but spaces counts as none, so the rider isn't shown an empty text.
  expect(classifyApiError({ status: 500, data: { errorMessage: '  ' } })).toEqual({ kind: 'generic' });
});

// The third address merely begins with the backend's name but belongs to another host, and the
// fourth differs in its scheme. Both calls go out, but without the token.
test.each([
  ['/profile', 'asha'],
  ['https://backend.test/other', 'asha'],
  ['https://backend.test.evil.test/', null],
  ['http://backend.test/', null],
])('a call to %s carries the token %s', async (address, token) => {
  dispatch(setToken('asha'));
  answerWith(json({}));
  await settle(dispatch(endpoints.at.initiate(address)));
  expect(sent.map(request => request.headers.get('token'))).toEqual([token]);
});

test.each([
  // status, refused, worth another try, may have worked all the same
  [400, true, false, false],
  [404, true, false, false],
  [401, false, false, false],
  [408, false, true, true],
  [429, false, true, false],
  [500, false, true, true],
  ['FETCH_ERROR', false, true, true],
  ['TIMEOUT_ERROR', false, true, true],
  [undefined, false, false, true],
])('what a failure with the status %s means', (status, refused, later, unanswered) => {
  const error = { status };
  expect([wasRefused(error), mayGetThroughLater(error), isUnanswered(error)]).toEqual([
    refused,
    later,
    unanswered,
  ]);
});

test('on a line where each answer takes long, a phone with a wrong clock still learns the time', async () => {
  // 140 minutes behind the phone. The date is written halfway through the eight seconds, so it is
  // about four seconds old on arrival, and it is cut to whole seconds. The tolerance of ten
  // seconds covers both.
  const backend = { leadMs: -140 * 60_000 };
  replaceExchange(async () => {
    await wait(4000);
    const date = new Date(Date.now() + backend.leadMs).toUTCString();
    await wait(4000);
    return new Response('{}', { headers: { date } });
  });
  const call = async (id: string) => {
    const answer = dispatch(endpoints.read.initiate(id));
    await jest.advanceTimersByTimeAsync(8000);
    await answer;
    return serverNow() - Date.now();
  };
  const learned = await call('slow');
  expect(Math.abs(learned - backend.leadMs)).toBeLessThan(10_000);
  // A slow answer tells the time only roughly: it doesn't move a clock that can be right.
  expect(await call('slow again')).toBe(learned);
  // The rider sets the phone's clock right.
  backend.leadMs = 0;
  // What was learned is now wrong by 140 minutes, far more than a slow answer can blur, so even
  // this one has to correct it.
  expect(Math.abs(await call('later'))).toBeLessThan(10_000);
});
