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
import { backend, noNetwork, refusal, type Sent } from './backend';
import { signedInRider } from './fresh-app';
import { pass, settled } from './time';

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

type Mutation = { initiate(argument: object): Parameters<typeof dispatch>[0] };
const press = (name: OnceOnlyCall) =>
  settled(
    dispatch((api.endpoints as unknown as Record<OnceOnlyCall, Mutation>)[name].initiate(wish)) as never,
  );

/** Does what it is asked to once for each request id, and keeps silent. */
function silentBackend() {
  const done = new Set<string | null>();
  backend.answer('*', ({ call, headers }: Sent) => {
    if (call.startsWith('POST')) done.add(headers.get('x-client-request-id'));
    return noNetwork();
  });
  return done;
}

beforeEach(async () => {
  await signedInRider();
  jest.spyOn(console, 'error').mockImplementation();
});

test.each(Object.keys(onceOnlyCalls) as OnceOnlyCall[])(
  '%s is done once, however often its answer is lost',
  async name => {
    const done = silentBackend();
    await press(name);
    await pass(5000);
    await press(name);
    expect(done.size).toBe(1);

    // After a refusal, the next press is a new request with an id of its own.
    backend.answer('*', refusal());
    await press(name);
    const again = silentBackend();
    await press(name);
    expect([...again].filter(id => done.has(id))).toEqual([]);
    expect(again.size).toBe(1);
  },
);

test('a call is done once although the session ends before it is answered, and the next rider’s is another', async () => {
  const own = selectUserId(store.getState()) ?? '';
  const done = silentBackend();
  await press('paymentClearDuesPost');
  backend.answer('*', refusal(401));
  await press('paymentClearDuesPost');

  for (const [id, isRepeat] of [
    [own, true],
    ['nila', false],
  ] as const) {
    loggingOutUser(dispatch);
    await pass(1);
    authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' });
    const again = silentBackend();
    await press('paymentClearDuesPost');
    expect([...again].map(sent => done.has(sent))).toEqual([isRepeat]);
  }
});
