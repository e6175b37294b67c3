/*
 * Checks what becomes of a rider's call that may not get through: settled by an answer, or kept
 * and sent again later. The exchange is replaced, so `answer` decides how each request ends and
 * `sent` counts them, while `told` lists the callbacks in order. `rate` gives true once its call
 * is settled, even by a refusal, and false while it is kept.
 */
import { logOut, setToken } from '../../rider/auth-slice';
import { deleteRiderItems, setJsonItem } from '../../storage/storage';
import { dispatch } from '../../store/store';
import { api } from '../api';
import { replaceExchange } from '../exchange';
import { noteAnswer } from './line';
import { handleApiCallWithOfflineFallback } from './offline-fallback';
import { hasPendingRequests, syncPendingRequests } from './pending-requests';

// Gives the address for every setting. The lock setting is therefore not 'true', and the address
// is read as `BASE_URL`.
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));

api.injectEndpoints({
  endpoints: builder => ({
    rateRide: builder.mutation<unknown, object>({ query: body => ({ url: '/rate', method: 'POST', body }) }),
  }),
});

let answer: () => Promise<Response>;
let sent = 0;
// Reads `answer` anew for each request, so a test can change it while a call waits.
replaceExchange(() => {
  sent++;
  return answer();
});
/**
 * Makes a new response each time, because a body can be read only once.
 */
const respond =
  (status: number, body = '{}') =>
  async () =>
    new Response(body, { status });
const noNetwork = async () => {
  throw new TypeError('Network request failed');
};

const told: string[] = [];
const rate = (more = {}) =>
  handleApiCallWithOfflineFallback({
    endpoint: 'rateRide',
    mutationConfig: { stars: 5 },
    onSuccess: () => told.push('success'),
    onFailure: () => told.push('failure'),
    ...more,
  });

beforeEach(() => {
  jest.useFakeTimers();
  dispatch(setToken('asha'));
  deleteRiderItems();
  // Emptied in place, since `told` is a constant that the callbacks share.
  sent = told.length = 0;
});
afterEach(() => jest.useRealTimers());

test('a call is settled by an answer, and kept until there is one', async () => {
  answer = respond(200);
  await expect(rate()).resolves.toBe(true);
  answer = respond(422);
  await expect(rate()).resolves.toBe(true);
  expect(told).toEqual(['success', 'failure']);

  answer = noNetwork;
  await expect(rate()).resolves.toBe(false);
  // A proxy whose backend is down, or that holds back the many who come at once when it is up again.
  for (const status of [502, 429]) {
    // The page isn't JSON, so the call fails in parsing and is judged by its status.
    answer = respond(status, '<html>');
    await syncPendingRequests();
    expect(hasPendingRequests()).toBe(true);
  }
  answer = respond(200);
  // The pause has grown after the try that failed.
  await jest.advanceTimersByTimeAsync(60_000);
  // The last success belongs to the kept call, whose `rate` gave false long before.
  expect(told).toEqual(['success', 'failure', 'success']);
  expect(hasPendingRequests()).toBe(false);
});

test('a call that gets lost while others get through is sent ever more seldom', async () => {
  answer = noNetwork;
  await expect(rate()).resolves.toBe(false);
  // Answers to another call keep the line from counting as cut, but don't clear the loss of this
  // one.
  const others = setInterval(() => noteAnswer('GET /profile'), 1000);
  await jest.advanceTimersByTimeAsync(10 * 60_000);
  clearInterval(others);
  expect(sent).toBeGreaterThan(4);
  expect(sent).toBeLessThanOrEqual(10);
});

test('a call that is refused for too many requests waits, too', async () => {
  answer = respond(429);
  await expect(rate()).resolves.toBe(false);
  answer = respond(200);
  await syncPendingRequests();
  // The 429 itself was never told as a failure.
  expect(told).toEqual(['success']);
});

test('what waits since an update, and is no longer sent by this release, is dropped', async () => {
  setJsonItem('PENDING_REQUESTS', [{ id: 'old', endpoint: 'answerOldQuestion', mutationConfig: {} }]);
  await syncPendingRequests();
  expect([sent, hasPendingRequests()]).toEqual([0, false]);
});

test('a logout drops what waits', async () => {
  answer = noNetwork;
  await expect(rate()).resolves.toBe(false);
  dispatch(logOut());
  deleteRiderItems();
  answer = respond(200);
  await syncPendingRequests();
  // The one request is the first try, before the logout.
  expect(sent).toBe(1);
});

test('a call behind one that still waits is settled by its own answer too', async () => {
  answer = noNetwork;
  await expect(rate()).resolves.toBe(false);
  answer = respond(422);
  await expect(rate()).resolves.toBe(true);
  // Three requests: the lost one, its repetition and the new call. The last two are each refused.
  expect({ sent, told }).toEqual({ sent: 3, told: ['failure', 'failure'] });
});

test('a call that was given up and succeeds after all is not sent again', async () => {
  let arrive: (response: Response) => void = () => undefined;
  answer = () => new Promise(resolve => (arrive = resolve));
  // Not awaited yet, as the time limit passes only when the clock is moved on.
  const outcome = rate({ timeoutMs: 3000 });
  await jest.advanceTimersByTimeAsync(3000);
  await expect(outcome).resolves.toBe(false);
  // The request was still open after the call was given up, and its late answer settles the kept
  // call.
  arrive(new Response('{}'));
  await jest.advanceTimersByTimeAsync(60_000);
  expect({ sent, told }).toEqual({ sent: 1, told: ['success'] });
});
