/*
 * Checks that a request whose answer gets lost is neither done twice nor reported as failed. The
 * imports without a name load the endpoints that `press` looks up in `api.endpoints`.
 * `silentBackend` records request ids and drops the answers, so a test can tell a repeat, which
 * has the same id, from a new request. The later tests use the mock backend instead, which does
 * the work while `callFaults` loses the answer, and then check the toasts and the default card.
 */
import '@/app/endpoints/bus-seats';
import '@/app/endpoints/feedback';
import '@/app/endpoints/profile-endpoints';
import '@/auth/auth-endpoints';
import '@/events/events-endpoints';
import '@/offers/fundraising/campaign/fundraising-endpoints';
import '@/payments/dues/dues-endpoints';
import '@/ride/booking/confirm/quote-confirm-endpoint';
import '@/ride/lifecycle/driver-search/estimate-endpoints';
import '@/booking/endpoints/booking-endpoints';
import '@/ride/lifecycle/deposit/deposit-endpoints';
import '@/ride/trip/changes/change-endpoints';
import '@/support/issues/issue-endpoints';
import '@/transit/endpoints/booking-endpoints';
import '@/transit/passes/pass-endpoints';
import '@/transit/ticket-screens/cancel/cancel-endpoints';
import { api } from '@/app/http/api';
import { type OnceOnlyCall, onceOnlyCalls } from '@/app/http/once/once-only-calls';
import { selectUserId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import {
  choosePaymentMethod,
  deleteCard,
  fetchPaymentMethods,
  handleSetDefaultPaymentMethod,
  selectDefaultCard,
} from '@/payments/cards/saved-cards';
import { locationAccess } from '@/platform/location/location-access';
import { handleShare } from '@/ride/lifecycle/sharing/ride-sharing';
import { startLocationSharing } from '@/safety/sharing/start-sharing';
import { markSosSafe } from '@/safety/sos/mark-safe';
import { sosActions } from '@/safety/sos/sos-slice';
import { backend, noNetwork, refusal, type Sent } from './backend';
import { fakeLocationService } from './fake-location-service';
import { signedInRider } from './fresh-app';
import { pass, settled } from './time';
import { toasts } from './toasts';

const leg = { journeyId: 'j', legOrder: 1 };
/** Has what any of the calls needs to be written down. */
const wish = {
  ...leg,
  rideId: 'r',
  bookingId: 'b',
  rideBookingId: 'b',
  bookingUpdateRequestId: 'u',
  estimateId: 'e',
  authId: 'a',
  quoteId: 'q',
  passId: 'p',
  purchasedPassId: 'pp',
  placeId: 'p',
  rupees: 10,
  data: {},
  body: { amount: 10, startLocation: { tag: 'StartLocation', value: {} } },
};

/**
 * The endpoints take different arguments, so they are seen through one loose type, and `wish` is
 * passed to each of them.
 */
type Mutation = { initiate(argument: object): Parameters<typeof dispatch>[0] };
const press = (name: OnceOnlyCall) =>
  settled(
    dispatch((api.endpoints as unknown as Record<OnceOnlyCall, Mutation>)[name].initiate(wish)) as never,
  );

/** Does what it is asked to once for each request id, and keeps silent. */
function silentBackend() {
  // A set counts repeats under one id once, so its size is the number of different requests, not
  // of tries. A POST without the header would be counted as null.
  const done = new Set<string | null>();
  backend.answer('*', ({ call, headers }: Sent) => {
    // Only POST calls are noted; reads that go out meanwhile stay out of the count, though they
    // get no answer either.
    if (call.startsWith('POST')) done.add(headers.get('x-client-request-id'));
    return noNetwork();
  });
  return done;
}

// A rider has to be signed in before each test, and the errors that lost calls log are kept out of
// the output.
beforeEach(async () => {
  await signedInRider();
  jest.spyOn(console, 'error').mockImplementation();
});

test.each(Object.keys(onceOnlyCalls) as OnceOnlyCall[])(
  '%s is done once, however often its answer is lost',
  async name => {
    // Both presses go unanswered, with five seconds between them for tries that the app makes by
    // itself. A size of 1 means that the call did go out, and that all its tries had the same id.
    const done = silentBackend();
    await press(name);
    await pass(5000);
    await press(name);
    expect(done.size).toBe(1);

    // After a refusal, the next press is a new request with an id of its own.
    backend.answer('*', refusal());
    // This press meets the refusal, which is an answer and so settles the request. Only the press
    // after it is expected to have a new id.
    await press(name);
    const again = silentBackend();
    await press(name);
    // No id of the new request may be among the old ones; the size of 1 then rules out that this
    // holds merely because nothing was sent.
    expect([...again].filter(id => done.has(id))).toEqual([]);
    expect(again.size).toBe(1);
  },
);

test('a call is done once although the session ends before it is answered, and the next rider’s is another', async () => {
  // Read before the log-out, since the first round of the loop signs the same rider in again.
  const own = selectUserId(store.getState()) ?? '';
  const done = silentBackend();
  await press('paymentClearDuesPost');
  // The 401 is what ends the session while the call is still unanswered. `done` keeps only the id
  // that went out before it.
  backend.answer('*', refusal(401));
  await press('paymentClearDuesPost');

  // The same rider's press must repeat the noted id, giving [true]; the press of `nila` must bring
  // one that is not in `done`, giving [false].
  for (const [id, isRepeat] of [
    [own, true],
    ['nila', false],
  ] as const) {
    // Each round logs out whoever is signed in, then signs in the rider of that round, so the
    // second round follows a real change of rider.
    loggingOutUser(dispatch);
    await pass(1);
    authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' });
    const again = silentBackend();
    await press('paymentClearDuesPost');
    expect([...again].map(sent => done.has(sent))).toEqual([isRepeat]);
  }
});

const MAKE_DEFAULT = 'POST /payment/methods/:cardId/makeDefault';
const nila = { name: 'Nila', mobileNumber: '9000000001', contactPersonId: 'nila' };

// Each row has the call whose answer is lost, what the rider does, and the toast expected at the
// end, if there is one.
test.each([
  ['POST /share/ride', () => handleShare(nila), 'RideShared'],
  [
    'POST /sos/startTracking',
    async () => {
      fakeLocationService();
      jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
      await startLocationSharing({ mode: 'all', duration: 900 });
      // Exactly one alarm shows that the request was carried out, and not once more when it was
      // repeated.
      expect(mockAlarms.list()).toHaveLength(1);
    },
  ],
  [
    'POST /sos/markRideAsSafe/:sosId',
    async () => {
      dispatch(sosActions.setSosId(mockAlarms.add({}).id));
      await markSosSafe();
    },
    'YouAreMarkedSafe',
  ],
  [
    MAKE_DEFAULT,
    async () => {
      const { list } = await fetchPaymentMethods();
      // Has to be a card that isn't the default yet, or the check below would pass without any
      // change.
      const other = list.find(({ cardId }) => cardId !== selectDefaultCard(store.getState())?.cardId);
      await handleSetDefaultPaymentMethod(other?.cardId ?? '');
      expect(selectDefaultCard(store.getState())).toEqual(other);
    },
  ],
  [
    'DELETE /payment/methods/:cardId/delete',
    async () => {
      const [card] = (await fetchPaymentMethods()).list;
      await deleteCard(card?.cardId ?? '');
      expect((await fetchPaymentMethods()).list).not.toContainEqual(card);
    },
  ],
])('%s isn’t called a failure when only its answer got lost', async (call, act, told = '') => {
  callFaults.loseAnswerTo(call);
  await settled(act());
  // The note about checking comes first. A row without a closing toast has an empty `told`, which
  // the filter drops, and then no toast may still be visible.
  expect(toasts()).toEqual(['CheckingWhetherItWentThrough', told].filter(Boolean));
  expect(store.getState().session.toastProps.visible).toBe(!!told);
});

test('a card that was chosen later stays the default, though an earlier choice has had no answer yet', async () => {
  const { list } = await settled(fetchPaymentMethods());
  const [first, second] = list.map(({ cardId }) => cardId);
  // The first choice finds no network for 3.5 seconds. The second is made once the mock backend
  // answers again.
  backend.answer(MAKE_DEFAULT, noNetwork);
  choosePaymentMethod(first ?? '');
  await pass(3500);
  backend.answer(MAKE_DEFAULT);
  choosePaymentMethod(second ?? '');
  // A minute leaves time for any late repeat of the first choice, which would set the default back
  // to the first card.
  await pass(60_000);
  expect(selectDefaultCard(store.getState())?.cardId).toBe(second);
  expect(backend.sent(MAKE_DEFAULT).at(-1)?.call).toContain(second);
});

test('nor does the earlier choice go out again when its first try fails only after the later one', async () => {
  const { list } = await settled(fetchPaymentMethods());
  const [first, second] = list.map(({ cardId }) => cardId);
  // Holds the first choice open instead of failing it, so that the test decides when its answer
  // comes.
  const early = backend.hold(MAKE_DEFAULT);
  choosePaymentMethod(first ?? '');
  await pass(3500);
  backend.answer(MAKE_DEFAULT);
  choosePaymentMethod(second ?? '');
  await pass(3500);
  // The 504 reaches the first choice only after the second has had 3.5 seconds. The last request
  // sent must still name the second card, so the failure has led to no repeat after it.
  early[0]?.answer(refusal(504));
  await pass(5000);
  expect(selectDefaultCard(store.getState())?.cardId).toBe(second);
  expect(backend.sent(MAKE_DEFAULT).at(-1)?.call).toContain(second);
});
