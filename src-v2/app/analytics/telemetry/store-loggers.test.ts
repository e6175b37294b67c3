/*
 * Exercises the telemetry loggers through the app's own store. Test endpoints are injected into
 * the shared `api`, their answers are set by `answerWith`, and what the loggers report comes back
 * through `appMonitor` into `sent`. The tests then read failure records by category and journey
 * events by their `VR_` prefix. The store, the journeys and `sent` are shared by the whole file,
 * so the order of set-up matters and a test ends the search it has begun.
 */
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { url } from '../../http/address';
import { answer } from '../../http/answer';
import { api } from '../../http/api';
import { replaceExchange } from '../../http/exchange';
import { appMonitor } from '../../log/app-monitor';
import type { BottomSheetStage } from '../../session/session-enums';
import { sessionActions } from '../../session/session-slice';
import { dispatch } from '../../store/store';
import { bookingJourney } from './booking/booking-journey';
import { maskPersonalData } from './mask-personal-data';
import { markSearchOutcome } from './search/search-journey';
import { startTelemetry } from './start-telemetry';

// Jest lifts this call above the imports, so modules that read a setting while they load get this
// value too. The key is ignored: whichever setting is asked for, the answer is the same address.
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));

// Runs before the first dispatch, since middleware sees only the actions that pass after it was
// added.
startTelemetry();

const { endpoints } = api.injectEndpoints({
  endpoints: builder => ({
    verifyCode: builder.mutation<unknown, object>({
      query: body => ({ url: url`/auth/verify`, method: 'POST', body }),
    }),
    postSelect2: builder.mutation<unknown, { estimateId: string }>({
      query: ({ estimateId }) => ({ url: url`/estimate/${estimateId}/select2`, method: 'POST' }),
    }),
    rideSearchQuotesQuoteIdConfirmPost: builder.mutation<unknown, { quoteId: string }>({
      query: ({ quoteId }) => ({ url: url`/rideSearch/quotes/${quoteId}/confirm`, method: 'POST' }),
    }),
    bookings: builder.query<unknown, void>({
      // The decoder below wants `list` to be a text, so an answer can arrive with status 200 and
      // still fail.
      query: () => '/rideBooking/list?',
      transformResponse: answer(record({ list: text })),
    }),
    getBookingStatusById: builder.mutation<unknown, string>({ query: id => url`/rideBooking/v2/${id}` }),
  }),
});

/**
 * Stays in force until the next `answerWith`. The `Response` is built anew for each call because
 * its body can be read only once.
 */
const answerWith = (body: unknown, status = 200) =>
  replaceExchange(async () => new Response(JSON.stringify(body), { status }));

const sent: { text: string; payload: Record<string, unknown>; category: string }[] = [];
appMonitor.subscribe(entry => sent.push(entry));
/**
 * Failure records are JSON and begin with a brace, so the prefix keeps them out.
 */
const events = () => sent.filter(({ text }) => /^VR_/.test(text));
const goTo = (stage: BottomSheetStage, src = '') =>
  dispatch(sessionActions.setBottomSheetStage({ stage, src }));

beforeEach(() => {
  jest.useFakeTimers();
  goTo('Home', 'tab_home');
  // Comes after `goTo`, so that whatever the reset to Home reports isn't counted. The array is
  // emptied in place because the subscriber goes on pushing to this same one.
  sent.length = 0;
});
afterEach(() => jest.useRealTimers());

test('a failed call is recorded whole, but without secrets and personal data', async () => {
  answerWith({ errorCode: 'INVALID', errorMessage: 'No account for asha@example.com' }, 400);
  await dispatch(
    endpoints.verifyCode.initiate({
      otp: '1234',
      deviceToken: 'secret-1',
      user: { firstName: 'Asha' },
      description: 'He shouted at me',
    }),
  );
  // The text falls back to an empty string below, which `JSON.parse` refuses, so a missing record
  // fails the test as well.
  const [record] = sent.filter(({ category }) => category === 'api_failure');
  // Two kinds of masking meet here: values under telling keys such as `otp` are replaced whole,
  // while the error message loses only the mail address inside it. The message occurs twice, and
  // both copies must be masked.
  expect(JSON.parse(record?.text ?? '')).toEqual({
    endpoint: 'verifyCode',
    requestId: expect.any(String),
    latency_ms: expect.any(Number),
    request: { otp: '***', deviceToken: '***', user: { firstName: '***' }, description: '***' },
    error_status: 400,
    error_message: 'No account for ***',
    error_response: { status: 400, data: { errorCode: 'INVALID', errorMessage: 'No account for ***' } },
  });
});

test('an answer that can’t be read is recorded with the reason', async () => {
  answerWith({ list: 7 });
  await dispatch(endpoints.bookings.initiate());
  const records = sent.filter(({ category }) => category === 'api_failure');
  // `toMatchObject` compares arrays by length too, so this also proves that the call left exactly
  // one failure record.
  expect(records.map(({ text }) => JSON.parse(text))).toMatchObject([
    { endpoint: 'bookings', error_message: expect.stringContaining('list') },
  ]);
});

// Each row is a value and its masked form. Numbers are masked under keys for places (`floor: 3`)
// but kept under `fare`. JSON inside a string is masked field by field; when it is cut off and
// can't be parsed, the whole string goes. An id that ends in twelve digits must not pass for a
// phone number. `description` keeps a code such as `BASE_FARE`, though free text under the same
// key is masked in the first test.
test.each([
  [
    { mobileNumber: '9845012345', mobileCountryCode: '+91' },
    { mobileNumber: '***', mobileCountryCode: '***' },
  ],
  [
    { from: { lat: 12.9, lon: 77.6 }, stops: [{ area: 'MG Road' }] },
    { from: { lat: '***', lon: '***' }, stops: [{ area: '***' }] },
  ],
  [{ address: { city: 'Bengaluru', floor: 3 } }, { address: { city: '***', floor: '***' } }],
  [
    { serviceTierName: 'Auto', fare: 120, isPet: false },
    { serviceTierName: 'Auto', fare: 120, isPet: false },
  ],
  ['+919845012345', '***'],
  [{ errorPayload: '{"token":"t1","fare":120}' }, { errorPayload: '{"token":"***","fare":120}' }],
  [
    {
      data: '{"token":"t1","per',
      error: 'SyntaxError: Unexpected token, ..."token":"t1"... is not valid JSON',
    },
    { data: '***', error: 'SyntaxError: Unexpected token, ...***... is not valid JSON' },
  ],
  ['0b8f5c1e-7a57-4e8a-9d5a-123456789012', '0b8f5c1e-7a57-4e8a-9d5a-123456789012'],
  [
    { 'Reason code': 'OTHER', 'Additional info': 'My sister is ill', description: 'BASE_FARE' },
    { 'Reason code': 'OTHER', 'Additional info': '***', description: 'BASE_FARE' },
  ],
])('of %j the record keeps %j', (value, masked) => {
  expect(maskPersonalData(value)).toEqual(masked);
});

// The last column is the expected `entry_source`, and `undefined` means that no search begins. An
// unknown label still counts, as `other`, whereas coming back from a later stage doesn't.
test.each([
  ['Home', 'Search', 'wryg_searchInput', 'where_are_you_going'],
  ['Home', 'Search', 'a new button', 'other'],
  ['Home', 'Search', 'bckPress_ChooseRide', undefined],
  ['Search', 'ConfirmPickup', 'destination chosen', undefined],
  ['Search', 'Home', 'closed', undefined],
] as const)('from %s to %s by "%s" a search begins: %s', (from, to, label, source) => {
  // In the rows that start from Search this is itself a move from Home to Search. They expect no
  // entry at all, so the label `tab_home` must not begin a search either.
  goTo(from, 'tab_home');
  goTo(to, label);
  const entries = events().filter(({ text }) => text === 'VR_SEARCH_ENTRY');
  expect(entries.map(({ payload }) => payload.entry_source)).toEqual(source ? [source] : []);
  // The journey outlives the test, so a search left open here would still be open in the next row.
  markSearchOutcome('abandoned');
});

test('a search that begins with empty inputs is counted from the press that opened it', () => {
  // Another action than the one `goTo` dispatches, yet it must give the same single entry.
  dispatch(sessionActions.searchStarted({ stage: 'Search', src: 'wryg_searchInput' }));
  expect(events().map(({ text, payload }) => [text, payload.entry_source])).toEqual([
    ['VR_SEARCH_ENTRY', 'where_are_you_going'],
  ]);
  markSearchOutcome('abandoned');
});

test('calls that confirm, follow up and cancel a booking are told as one attempt', async () => {
  answerWith({});
  await dispatch(endpoints.postSelect2.initiate({ estimateId: 'e' }));
  // The same call made from Home isn't a booking: no event may come of it.
  expect(events()).toEqual([]);

  // From `ChooseRide` the identical call opens an attempt, so the stage makes the difference.
  goTo('ChooseRide');
  await dispatch(endpoints.postSelect2.initiate({ estimateId: 'e' }));
  const attempt = bookingJourney.openAttemptId();
  expect(attempt).toBeDefined();

  goTo('SelectQuote');
  answerWith({ bookingId: 'b' });
  await dispatch(endpoints.rideSearchQuotesQuoteIdConfirmPost.initiate({ quoteId: 'q' }));
  // Confirming a quote follows up the open attempt. A new id here would tell one booking as two.
  expect(bookingJourney.openAttemptId()).toBe(attempt);

  answerWith({ bookingStatus: 'CANCELLED' });
  await dispatch(endpoints.getBookingStatusById.initiate('b'));
  // The list is exact and in order, so an event told twice by the follow-up call would fail it.
  expect(events().map(({ text }) => text)).toEqual([
    'VR_BOOKING_CONFIRMED',
    'VR_BOOKING_SELECT_RESULT',
    'VR_BOOKING_OUTCOME',
  ]);
  expect(events().at(-1)?.payload).toMatchObject({ outcome: 'cancelled', booking_id: 'b' });
});
