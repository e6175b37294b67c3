/*
 * Checks feedback, driver contact, policy and cell tower calls from the store down to the request
 * that leaves the app. `answerWith` empties `sent` and puts a fake backend in place of the
 * exchange, which then notes each request as one line of method, address and body. The tests share
 * one store, so cached answers outlive the test that fetched them. A query that has to go out
 * therefore needs a new argument or `forceRefetch`.
 */
import { feedbackForm } from '@/api/samples/feedback-form';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { dispatch } from '@/app/store/store';
import { cellTowersApi } from '@/shell/spare/cell-towers-endpoint';
import { driverContactApi } from './driver-contact';
import { feedbackApi } from './feedback';
import { policiesApi } from './policies';

const { feedbackFormGet, rateRide, submitFeedback, paymentRideIdAddTipPost } = feedbackApi.endpoints;
const { callTwillioAccessTokenGet, rideDriverPhotoMediaGet } = driverContactApi.endpoints;
const { policyListGet, policyAcceptPost } = policiesApi.endpoints;
const { storeTowerInfoPost } = cellTowersApi.endpoints;

const success = { result: 'Success' };
let sent: string[] = [];

function answerWith(answerTo: (path: string) => unknown) {
  sent = [];
  replaceExchange(async request => {
    // `decodeURI` makes quotes readable again but leaves %26 and %2F as they are, so the expected
    // lines still show whether a value was escaped.
    const path = decodeURI(request.url).replace('https://backend.test', '');
    sent.push(`${request.method} ${path} ${await request.text()}`.trim());
    const answer = answerTo(path);
    // A ready Response lets a test choose the status or send bare text; everything else goes out
    // as JSON.
    return answer instanceof Response ? answer : Response.json(answer);
  });
}

beforeAll(() => {
  jest.useFakeTimers();
  setBaseUrl('https://backend.test');
});

const report = { towerInfo: [], userLat: 12.9, userLng: 77.5, latLngAccuracy: 8, timeStamp: 'now' };

// Each row holds the expected request, the call and the backend's answer. `initiate` only prepares
// the call here; it runs when dispatched, after `beforeAll` has set the base URL.
test.each([
  ['GET /feedback/form?', feedbackFormGet.initiate({ bookingId: '' }), feedbackForm],
  ['GET /feedback/form?bookingId=b1&', feedbackFormGet.initiate({ bookingId: 'b1' }), feedbackForm],
  [
    'POST /feedback/rateRide {"rideId":"r1","rating":5,"feedbackDetails":"","shouldFavDriver":true}',
    rateRide.initiate({ rideId: 'r1', rating: 5, feedbackDetails: '', shouldFavDriver: true }),
    { anything: true },
  ],
  [
    'POST /feedback/submit {"rideId":"r1","feedback":[]}',
    submitFeedback.initiate({ rideId: 'r1', feedback: [] }),
    { anything: true },
  ],
  [
    'POST /payment/r%2F1/addTip? {"amount":{"amount":20,"currency":"INR"}}',
    paymentRideIdAddTipPost.initiate({ rideId: 'r/1', body: { amount: { amount: 20, currency: 'INR' } } }),
    success,
  ],
  [
    'GET /call/twillio/accessToken?bapRideId=r1%26user=DRIVER&user=CUSTOMER&deviceType=ANDROID&',
    callTwillioAccessTokenGet.initiate({ bapRideId: 'r1&user=DRIVER' }),
    'token',
  ],
  [
    'GET /ride/driver/photo/media?filePath=/drivers/a%26b.jpg&',
    rideDriverPhotoMediaGet.initiate({ filePath: '/drivers/a&b.jpg' }),
    'aGVsbG8=',
  ],
  [`POST /storeTowerInfo? ${JSON.stringify(report)}`, storeTowerInfoPost.initiate({ body: report }), success],
])('%s', async (expected, call, answer) => {
  answerWith(() => answer);
  expect(await dispatch(call as never)).toMatchObject({ data: answer });
  expect(sent).toEqual([expected]);
});

test('an answer in bare text will do where only its text counts, or nothing of it', async () => {
  // Makes a new Response for each request, because a body can be read only once.
  answerWith(path => new Response(path.startsWith('/call') ? 'eyJhbGciOi.J9' : 'Success'));
  const call = callTwillioAccessTokenGet.initiate({ bapRideId: 'r3' });
  expect(await dispatch(call)).toMatchObject({ data: 'eyJhbGciOi.J9' });
  expect(await dispatch(submitFeedback.initiate({ rideId: 'r1', feedback: [] }))).toMatchObject({
    data: 'Success',
  });
  const rating = { rideId: 'r1', rating: 5, feedbackDetails: '', shouldFavDriver: true };
  expect(await dispatch(rateRide.initiate(rating))).toMatchObject({ data: 'Success' });
  // Bare text is accepted only from a call that succeeded: with status 400 it is still an error.
  answerWith(() => new Response('Busy', { status: 400 }));
  expect(await dispatch(rateRide.initiate(rating))).toMatchObject({ error: { status: 400 } });
});

test('a call token is a text or a number; any other answer fails the call', async () => {
  // RTK Query writes errors thrown in `transformResponse` to the console; the odd answers below
  // cause them on purpose.
  jest.spyOn(console, 'error').mockReturnValue();
  const readToken = async (answer: unknown) => {
    answerWith(() => answer);
    // The argument is the same each time, so without `forceRefetch` the cached '42' would answer
    // the later calls.
    return dispatch(callTwillioAccessTokenGet.initiate({ bapRideId: 'r2' }, { forceRefetch: true }));
  };
  expect(await readToken(42)).toMatchObject({ data: '42' });
  for (const odd of [null, { token: 'x' }, true])
    expect(await readToken(odd)).toMatchObject({ isError: true });
});

test('the legal documents are read again once one is accepted, and only then', async () => {
  // The fake backend reads this variable at each request. A new value changes the next answer
  // without another `answerWith`, which would empty `sent`.
  let acceptance: unknown = Response.json({}, { status: 400 });
  answerWith(path => (path === '/policy/list' ? { groups: [] } : acceptance));
  // Stays subscribed on purpose: RTK Query refetches an invalidated query only while something
  // subscribes to it.
  await dispatch(policyListGet.initiate({}));
  const accept = async () => {
    await dispatch(policyAcceptPost.initiate({ body: { policyDocId: 'terms-2' } }));
    // The mutation's promise can resolve before the refetch has gone out, so the clock moves on to
    // let it reach `sent`.
    await jest.advanceTimersByTimeAsync(100);
  };
  const posted = 'POST /policy/accept? {"policyDocId":"terms-2"}';

  // Refused with 400, the acceptance invalidates no tags, and the list isn't read a second time.
  await accept();
  expect(sent).toEqual(['GET /policy/list', posted]);
  acceptance = success;
  await accept();
  expect(sent).toEqual(['GET /policy/list', posted, posted, 'GET /policy/list']);
});
