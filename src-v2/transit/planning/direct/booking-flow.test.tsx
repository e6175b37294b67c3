import { cleanupAsync, screen } from '@testing-library/react-native';
import { fireEvent } from '@testing-library/react-native/pure';
import { fieldsOf } from '@/api/codec/decoder';
import { paymentCustomer } from '@/api/samples/account';
import { metroJourney } from '@/api/samples/journeys';
import { fetchBookingListPage } from '@/app/endpoints/booking-list-v2';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { getNumberItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import {
  createMockOrder,
  type MockOrder,
  mockOrders,
  orderAnswer,
  settleMockOrder,
} from '@/devtools/mock-backend/payments/mock-orders';
import { oneRideFlow } from '@/devtools/mock-backend/tickets/one-ride-switch';
import { railwaySecrets } from '@/devtools/mock-backend/tickets/railway-secrets';
import type { TransitLeg } from '@/devtools/mock-backend/transit/journeys/legs';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { planJourney } from '@/devtools/mock-backend/transit/planning-stories';
import { selectIsBuying } from '@/payments/orders/purchase';
import { setPaymentLatencyLogsEnabled } from '@/payments/sdk/latency-metrics';
import * as location from '@/places/location/location-permission';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pressWithin, rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { START_JOURNEY_ID } from '../../booking/journey/JourneyPaymentUI';
import { stepperIds } from '../../legs/passengers/Stepper';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';

// Raises Jest's default limit of five seconds, since one test walks through several screens and
// payments.
jest.setTimeout(180_000);

const PAY = 'journey-info-pay-button';
const CONFIRM_RIDE = 'POST /frfs/quote/v2/:id/confirm';
const CONFIRM_JOURNEY = 'POST /multimodal/:id/confirm';
const STATUS_OF_RIDE = 'GET /frfs/booking/:id/status';
const STATUS_OF_JOURNEY = 'GET /multimodal/:id/booking/paymentStatus';
/**
 * Pairs a story with the call that confirms it, so that one test body covers both a ride and a
 * journey.
 */
const roads = [
  ['buy-train', CONFIRM_RIDE],
  ['buy-journey', CONFIRM_JOURNEY],
];

/**
 * Compares pairs instead of a bare true, so that a failure names the sign that was missing.
 */
const sees = async (sign: Sign, withinMs = 20_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
/**
 * More than one total can be mounted, and the last one counts. The rupee sign is cut off before
 * the conversion: ₹70 becomes 70.
 */
const total = () =>
  Number(String(screen.getAllByTestId('ticket-total').at(-1)?.props.children).replace('₹', ''));
/**
 * The amounts taken by the mock backend, in order. A declined payment adds nothing, as the test
 * with the retry shows.
 */
const charges = () => (turn('charges') as { amount: number }[]).map(({ amount }) => amount);
const landsOn = (route: string) =>
  eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route), 30_000);

/**
 * Spies on each function of a service and lets the calls through, which is Jest's default. Other
 * members are passed over, as spyOn takes functions.
 */
const spiesOn = (service: object) =>
  Object.entries(service).flatMap(([name, member]) =>
    typeof member === 'function' ? jest.spyOn(service as Record<string, () => void>, name) : [],
  );

/**
 * The story is opened after the app has been rendered, and the test goes on once the sign shows.
 * With the default sign, total() can be read straight away.
 */
async function open(story: string, sign = 'ticket-total') {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', story)));
  await sees(sign);
}

async function payBy(method: string) {
  await sees('payment_page_pay');
  await pass(2000);
  await rider.press('payment_page_pay');
  await rider.press(`stand-in-${method}`);
}

/**
 * A row's id has one more character between "category-" and the name, hence the pattern. The press
 * is kept within that row, since each category has an increase button of its own.
 */
async function add(category: string) {
  await rider.press('ticket-passengers');
  await sees('ticket-selector');
  await pressWithin(new RegExp(`^category-.-${category}`), stepperIds.increase);
}

// Unmounts the app before the spies are restored, so that nothing rendered runs on without them.
// The remote value is reset because planMetroWith writes it.
afterEach(async () => {
  await cleanupAsync();
  turn('setRemoteValue', 'app_system_config', '');
  jest.restoreAllMocks();
});

test.each(roads)(
  '%s: a double press buys the shown tickets once, and no secret is kept',
  async (story, confirm) => {
    await open(story);
    const monitored = [...spiesOn(appMonitor), ...spiesOn(logger)];
    const printed = (['log', 'info', 'warn', 'error'] as const).map(level => jest.spyOn(console, level));
    // Turned on so that the latency logs are part of what is searched for secrets below.
    setPaymentLatencyLogsEnabled(true);
    await add('CHILD');
    expect(screen.getByTestId('ticket-count')).toHaveTextContent('2 tickets');
    const shown = total();
    // The button is looked up once and pressed twice with no wait in between, as in a quick double
    // tap. Awaiting the rider's press could let the page change before the second one.
    const button = screen.getAllByTestId(PAY)[0] as never;
    fireEvent.press(button);
    fireEvent.press(button);
    await sees('flip-loader');
    await payBy('paid');
    await landsOn('ticketsTab_homeScreen');

    // Two presses must lead to one confirm call and one charge of the total on show. The railway's
    // code has to reach the backend in that call, although it may not turn up in logs, metrics or
    // storage.
    expect(backend.sent(confirm)).toHaveLength(1);
    expect(JSON.stringify(backend.bodies(confirm))).toContain(railwaySecrets.bookAuthCode);
    expect(charges()).toEqual([shown]);
    expect(getNumberItem('SUCCESSFUL_TICKET_COUNT')).toBe(1);
    // Takes the first cached leg that has a fare, so legs without a ticket are passed over.
    const [ticket] = getCachedJourneyInfoFromMMKV().flatMap(({ legs }) => legs.filter(leg => leg.totalFare));
    expect(ticket).toMatchObject({ totalFare: { amount: shown }, legExtraInfo: { tag: 'Subway' } });
    const listed = await settled(
      fetchBookingListPage({ limit: 5, isPaymentSuccess: true, bookingRequestType: 'JourneyRequest' }),
    );
    expect(listed.list).toMatchObject([
      { contents: { journeyId: getCachedJourneyInfoFromMMKV()[0]?.journeyId } },
    ]);

    // Gathers logs, console output, sent metrics and stored values into one text, so that a single
    // search covers them all.
    const kept = JSON.stringify([
      [...monitored, ...printed].map(spy => spy.mock.calls),
      backend.bodies('POST /metrics/increment'),
      keyValueStore.getAllKeys().map(key => keyValueStore.getString(key)),
    ]);
    // These two texts prove that the records were really captured. With empty records the search
    // for secrets would pass without having checked anything.
    expect(kept).toContain('UTS Successfully called');
    expect(kept).toContain('vanta_sdk_process_req');
    for (const secret of [paymentCustomer.clientAuthToken, ...Object.values(railwaySecrets)])
      expect([secret, kept.includes(secret)]).toEqual([secret, false]);
  },
);

test.each(roads)(
  '%s: each refusal is told within 45 seconds, and an expired fare is shown anew',
  async (story, confirm) => {
    await open(story);
    const fare = total();
    const refusals = { seatTaken: /seat/, tooMany: /Too many/, noOrder: /TakingLonger/, expired: /Expired/ };
    // Expired comes last because it changes the fare; the other three leave it as it was. Each
    // round waits for the total to return before the next press.
    for (const [refusal, words] of Object.entries(refusals)) {
      turn('setSwitch', 'ticketConfirmation', refusal);
      await rider.press(PAY);
      await eventually(() => expect(toasts().at(-1)).toMatch(words), 45_000);
      await sees('ticket-total');
    }
    await eventually(() => expect(total()).toBe(fare + 5));
    await pass(5000);
    // Four refusals make four calls. The five seconds before this give a repeated call time to
    // show up.
    expect(backend.sent(confirm)).toHaveLength(4);

    // Now the confirm call gets no answer at all, which must be told as a delay. Once answers come
    // again, the next press buys at the raised fare, and the unanswered attempt adds no charge.
    backend.hold(confirm);
    await rider.press(PAY);
    await eventually(() => expect(toasts().at(-1)).toMatch(/TakingLonger/), 25_000);
    backend.answer(confirm);
    await rider.press(PAY);
    await payBy('paid');
    await landsOn('ticketsTab_homeScreen');
    expect(charges()).toEqual([fare + 5]);
  },
);

test('the railway’s refusals show before anything is confirmed, and a moved handset goes on', async () => {
  await open('buy-journey');
  const isLocationOff = jest.spyOn(location, 'isLocationOff').mockResolvedValue(false);
  // Pressing the button that belongs to a refusal also proves which refusal was shown.
  const refusedWith = async (answer: string, button: string) => {
    turn('setSwitch', 'railwayAnswer', answer);
    await rider.press(PAY);
    await rider.press(button);
  };
  await refusedWith('geofence', 'cris-geofence-error-got-it');
  await refusedWith('automaticTime', 'automatic-time-error-got-it');
  // The same unknown answer is read by the state of the location: switched off, the rider is asked
  // to enable it; switched on, the train counts as unavailable, as a later test shows.
  isLocationOff.mockResolvedValue(true);
  await refusedWith('unknown', 'location-disabled-error-enable-location');

  // Sending the code fails for the first press alone; the second one gets a code although the
  // switch isn't set back.
  turn('setSwitch', 'railwayCodeFails', true);
  await refusedWith('deviceChange', 'device-change-get-otp');
  await sees(/code couldn’t be sent/);
  await rider.press('device-change-get-otp');
  await rider.type('otp-input', '0000');
  await sees(/code wasn’t accepted/);
  // Checked before the right code is typed: neither the refusals nor the wrong code may have
  // confirmed the journey.
  expect(backend.sent(CONFIRM_JOURNEY)).toEqual([]);
  // Clears the refused code first, so that the next one isn't typed onto it.
  await rider.type('otp-input', '');
  await rider.type('otp-input', '1234');
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
});

test.each(roads)('%s: a railway token that has run out is renewed by the same press', async story => {
  await open(story);
  // Puts a token into the store that the railway no longer takes. The pay button is pressed once,
  // so the renewal has to happen within that press.
  dispatch(sessionActions.setCrisSDKToken('this morning’s'));
  await rider.press(PAY);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
});

test('while the railway is out of order a train is unavailable, and the journey can start without a ticket', async () => {
  await open('buy-journey');
  jest.spyOn(location, 'isLocationOff').mockResolvedValue(false);
  turn('setSwitch', 'railwayAnswer', 'unknown');
  await rider.press(PAY);
  await sees(/^Train booking unavailable$/);
  await rider.press('railway-report');
  await eventually(() => expect(screen.queryByTestId('railway-refusal')).toBeNull());
  // The report only hides the refusal, so the start button shows it again.
  await rider.press(START_JOURNEY_ID);
  await rider.press('unknow-error-more-options');
  // The refusal and its report confirm nothing. The next press of the start button does, and it
  // marks leg 1 as skipped instead of ordering a ticket for it.
  expect(backend.sent(CONFIRM_JOURNEY)).toEqual([]);
  await rider.press(START_JOURNEY_ID);
  await landsOn('liveTab_homeScreen');
  expect(backend.bodies(CONFIRM_JOURNEY)[0].journeyConfirmReqElements).toContainEqual({
    journeyLegOrder: 1,
    skipBooking: true,
  });
});

// The flag chooses the flow: true sells the ride by itself, false treats it as a journey.
test.each([
  ['ride', true],
  ['journey', false],
])(
  'without the railway’s SDK the rider of a %s is sent to the station for the ticket',
  async (_, isOneRide) => {
    await open('home', 'home_where_are_you_going');
    turn('setSwitch', 'railwayAnswer', 'missing');
    // Set before planning, because an open purchase keeps its page when this changes, as a test
    // further down shows.
    oneRideFlow.set(isOneRide);
    await settled(planJourney('BNC', 'HEB'));
    await sees('ticket-at-station');
    expect(await rider.sees(PAY)).toBe(false);
    // For one ride the check ends with the notice and the absent pay button; a journey must also
    // start without a ticket.
    if (isOneRide) return;
    await rider.press(START_JOURNEY_ID);
    await landsOn('liveTab_homeScreen');
  },
);

/**
 * Writes the configuration after the app has been opened and before the plan is made, so that the
 * plan is made under it.
 */
async function planMetroWith(flowConfig: object) {
  await open('home', 'home_where_are_you_going');
  turn('setRemoteValue', 'app_system_config', JSON.stringify({ velkaRombu: { default: { flowConfig } } }));
  await settled(planJourney('MGR', 'ELC'));
}

test('a purchase keeps its page, its tickets and their limit where the rider comes into a city that sells otherwise', async () => {
  await open('buy-metro');
  // One ticket is there from the start, so four presses make 1 + 4 = 5, the limit that the message
  // names.
  for (let more = 0; more < 4; more++) await rider.press(stepperIds.increase);
  await sees(/^One booking holds up to 5 tickets\.$/);
  const fare = total();
  // Switches the flow under an open purchase. The total must be the same five seconds later, and
  // the payment must still go through.
  oneRideFlow.set(false);
  await pass(5000);
  expect(total()).toBe(fare);
  await rider.press(PAY);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
});

test('where no metro tickets are sold, a ride by metro is a journey that starts without one', async () => {
  await planMetroWith({ metroBookingEnable: false });
  await sees('ticket-at-station');
  expect(screen.queryByTestId(PAY)).toBeNull();
  expect(screen.getByText(/Buy your metro ticket at the station/)).toBeTruthy();
  await rider.press(START_JOURNEY_ID);
  await landsOn('liveTab_homeScreen');
  // The journey is confirmed all the same, with its ride marked as skipped, and no money is taken.
  const elements = backend.bodies(CONFIRM_JOURNEY)[0].journeyConfirmReqElements;
  expect(elements).toContainEqual(expect.objectContaining({ skipBooking: true }));
  expect(charges()).toEqual([]);
});

test('where journeys aren’t followed, one without tickets is a plan that can’t be started', async () => {
  await planMetroWith({ metroBookingEnable: false, enableLiveTracking: false });
  await sees('journey-fare');
  expect(screen.queryByTestId(PAY)).toBeNull();
  expect(screen.queryByTestId(START_JOURNEY_ID)).toBeNull();
});

test.each([
  ['buy-metro', 'payment-footer'],
  ['buy-train', 'ticket-selector'],
])('%s: what is good to know before paying stands in the %s', async (story, place) => {
  await open(story, PAY);
  // The train story keeps its notes in the passenger sheet, so they must be absent from the page
  // until that sheet is opened.
  if (place === 'ticket-selector') {
    expect(screen.queryByTestId('ticket-notes-info-button')).toBeNull();
    await rider.press('ticket-passengers');
    await sees(place);
  }
  await pressWithin(place, 'ticket-notes-info-button');
  await sees(/^Your ticket appears under Tickets/);
});

test('a journey started without a ticket buys it on the way, at the planned fare and with its offer', async () => {
  await open('buy-journey');
  const planned = total();
  // Serves as a reviver for JSON.parse, which calls it for each value, inner ones first. Objects
  // with a journeyStatus get the offer of the metro sample, and others are returned as they are.
  const offered = (_: string, value: unknown) =>
    fieldsOf(value).journeyStatus ? { ...fieldsOf(value), offer: metroJourney.offer } : value;
  // The round trip through text lets the reviver reach nested objects, and builds a new answer
  // instead of changing the one it was given.
  backend.reword(json => JSON.parse(JSON.stringify(json), offered));
  await rider.press(START_JOURNEY_ID);
  await sees('buy-journey-tickets');
  await rider.press('buy-journey-tickets');
  await sees('ticket-selector');
  expect(total()).toBe(planned);
  await sees('offer-card');
  await rider.press(PAY);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
  expect(charges()).toEqual([planned]);
  // The ticket screen must have been opened for the same journey that was cached, not merely for
  // some ticket.
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({
    journeyId: getCachedJourneyInfoFromMMKV()[0]?.journeyId,
  });
  await pass(5000);
  await sees('show-railway-ticket');

  // Back on the live journey, the button to buy must be gone now that the tickets are paid.
  navigate('liveTab_homeScreen');
  await sees('live-journey-overview');
  expect(await rider.sees('buy-journey-tickets')).toBe(false);
});

test('a journey that was paid for in part asks for the money of the rest, not for that of the first order', async () => {
  await open('buy-journey');
  const fare = total();
  // An order of 10 that is already settled stands for the part paid earlier. The prepared status
  // reports success with that order's payload, so a purchase that took it as its own would end
  // without asking for the rest.
  const earlier = createMockOrder(10);
  settleMockOrder(earlier.order_id, 'paid');
  const STATUS = 'GET /multimodal/:id/booking/paymentStatus';
  backend.answer(STATUS, { journeyId: 'j', paymentOrder: { status: 'SUCCESS', sdkPayload: earlier } });
  await rider.press(PAY);
  // Waits until the prepared answer has been fetched; lifted sooner, it might not have been seen
  // at all.
  await eventually(() => expect(backend.sent(STATUS)).toHaveLength(1), 20_000);
  backend.answer(STATUS);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
  // The earlier 10 and then the full fare of the rest, each taken once.
  expect(charges()).toEqual([10, fare]);
});

test.each(['buy-train', 'buy-journey'])(
  '%s: a passenger who is added after a look at the payment page gets a ticket, too',
  async story => {
    await open(story);
    await rider.press(PAY);
    await sees('payment_page_pay');
    // Leaves the payment page through the payment view's own back handler, without paying.
    VantaFragmentView.onBackPressed('paymentPage');
    await eventually(() => expect(screen.queryByTestId('payment_page_pay')).toBeNull());
    await add('CHILD');
    const shown = total();
    // The backend still answers with the order from before the child was added.
    const [first] = mockOrders();
    const sdkPayload = orderAnswer(first as MockOrder);
    const isRide = story === 'buy-train';
    // The two status calls differ in shape: a ride has its order inside payment, a journey has it
    // at the top level.
    const [call, stale] = isRide
      ? [
          STATUS_OF_RIDE,
          { bookingId: 'b', status: 'NEW', payment: { status: 'NEW', paymentOrder: sdkPayload } },
        ]
      : [STATUS_OF_JOURNEY, { journeyId: 'j', paymentOrder: { status: 'NEW', sdkPayload } }];
    // The first look at the payment page may already have asked for the status, so the count so
    // far is noted and one more call proves that the old order was read.
    const asked = backend.sent(call).length;
    backend.answer(call, stale);
    await rider.press(PAY);
    await eventually(() => expect(backend.sent(call).length).toBeGreaterThan(asked), 20_000);
    await pass(1000);
    backend.answer(call);
    // A ride comes back to its page and needs another press, while a journey goes on to the
    // payment by itself.
    if (isRide) {
      await sees('ticket-total');
      await rider.press(PAY);
    }
    await payBy('paid');
    await landsOn('ticketsTab_homeScreen');
    // One charge, at the total that includes the child; the order from before is not the one that
    // is paid.
    expect(charges()).toEqual([shown]);
  },
);

test('passengers who are changed after a look at the payment page are booked at a quote of their own', async () => {
  await open('buy-train');
  await rider.press(PAY);
  await sees('payment_page_pay');
  VantaFragmentView.onBackPressed('paymentPage');
  await eventually(() => expect(screen.queryByTestId('payment_page_pay')).toBeNull());
  await add('CHILD');
  const shown = total();
  await rider.press(PAY);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
  // The confirm call carries the quote's id, so two distinct calls mean that the changed
  // passengers went out under another quote.
  expect(new Set(backend.sent(CONFIRM_RIDE).map(({ call }) => call)).size).toBe(2);
  // No toast may appear, since the rider has already seen the new total before pressing.
  expect([charges(), toasts()]).toEqual([[shown], []]);
});

test('a train goes the chosen way, also for a passenger who is added after a look at the payment page', async () => {
  await open('buy-train');
  // All ways from there begin with the same line.
  await settled(Promise.resolve(turn('planJourney', 'KGI', 'HEB')));
  await sees(/^Kengeri/);
  await rider.press('leg-change-via');
  await rider.press('leg-choice');
  await rider.press('leg-choice-confirm');
  await sees('ticket-total');
  await rider.press(PAY);
  await sees('payment_page_pay');
  VantaFragmentView.onBackPressed('paymentPage');
  await eventually(() => expect(screen.queryByTestId('payment_page_pay')).toBeNull());
  await add('CHILD');
  await rider.press(PAY);
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
  // The last two stored journeys are the one made for the look at the payment page and the one
  // bought after the child was added.
  const [looked, bought] = storedJourneys
    .all()
    .slice(-2)
    .map(({ legs: [leg] }) => leg as TransitLeg);
  // Keeps just the route and the two ends of each ride, so that the added passenger doesn't count
  // as a difference.
  const wayOf = (leg?: TransitLeg) => leg?.rides.map(({ routeCode, from, to }) => [routeCode, from, to]);
  expect(wayOf(bought)).toEqual(wayOf(looked));
});

test('of several ways on sale for a metro ride, the chosen one is paid', async () => {
  // Builds a quote for a way of two parts, to the via station and on from it. The station's name
  // also serves as quote id and group key, which keeps the two ways apart and makes the chosen one
  // readable in the confirm call.
  const way = (via: string, price: number) => ({
    quoteId: via,
    price,
    priceWithCurrency: { amount: price, currency: 'INR' },
    stations: [{ code: via, name: via }],
    frfsRouteDetails: [
      { startStationCode: 'MGR', endStationCode: via },
      { startStationCode: via, endStationCode: 'ELC' },
    ],
    routeGroupKey: via,
  });
  await open('buy-train');
  backend.answer('GET /frfs/search/:id/quote', [way('Majestic', 70), way('Hebbal', 75)]);
  turn('planJourney', 'MGR', 'ELC');
  await sees(/^Metro to /);
  await rider.press('leg-change-via');
  await rider.press(/^Via Hebbal$/);
  await rider.press('leg-choice-confirm');
  // Hebbal costs 75 and the other way 70, so this total proves that the choice has taken effect
  // before the payment starts.
  await eventually(() => expect(total()).toBe(75));
  await rider.press(PAY);
  expect(backend.sent(CONFIRM_RIDE)).toMatchObject([{ call: expect.stringContaining('/Hebbal/') }]);
});

test('a fare that has changed since the rider chose is told before they pay', async () => {
  await open('buy-journey');
  // The order on the payment page is 7 above the total that the rider saw, and that difference has
  // to be told in a toast while they can still go back.
  const sdkPayload = createMockOrder(total() + 7);
  backend.answer(STATUS_OF_JOURNEY, { journeyId: 'j', paymentOrder: { status: 'NEW', sdkPayload } });
  await rider.press(PAY);
  await sees('payment_page_pay');
  expect(toasts()).toEqual([expect.stringContaining('PriceHasChanged')]);
  VantaFragmentView.onBackPressed('paymentPage');
  await pass(1000);
});

test('a premium bus is not sold without a departure', async () => {
  await open('buy-bus');
  const params = navigationRef.getCurrentRoute()?.params;
  // Opens the same page with a premium tier and a route but without a departure, so the button to
  // choose one must take the place of payment.
  goToJourneyDetails({ ...params, routeCode: 'P-1-UP', serviceTier: 'PREMIUM' });
  await sees('choose-departure');
  expect(await rider.sees(PAY)).toBe(false);
  await rider.press('choose-departure');
  await landsOn('busTracking');
});

/** The screens on which purchases end from now on. */
function purchaseEnds() {
  // Returned while still empty and filled later by the subscription, so a test reads it after the
  // purchases have ended.
  const ends: (string | undefined)[] = [];
  let wasBuying = false;
  store.subscribe(() => {
    const isBuying = selectIsBuying(store.getState());
    // Records the route at the moment when buying turns from true to false. Other changes of the
    // store leave the list alone.
    if (wasBuying && !isBuying) ends.push(navigationRef.getCurrentRoute()?.name);
    wasBuying = isBuying;
  });
  return ends;
}

test('a declined payment is tried again; a pending one is never ordered anew, and ends as a ticket', async () => {
  await open('buy-metro');
  // Subscribes before the first press, so that no end of a purchase is missed.
  const ends = purchaseEnds();
  await rider.press(PAY);
  await payBy('failed');
  await rider.press('payment-retry');
  await rider.press(PAY);
  await payBy('pending');
  await sees('payment-processing', 60_000);
  await rider.press('payment-processing-back');
  await rider.press('payment-cancel-yes');
  await landsOn('journeyDetails');

  // The pending payment is still open although the rider left it, so this press leads to its
  // status page. The confirm calls stay at two: one for the declined payment and one for the
  // pending one.
  await rider.press(PAY);
  await landsOn('paymentStatus');
  expect(backend.sent(CONFIRM_RIDE)).toHaveLength(2);
  // Three purchases end here, the declined, the pending and the resumed one, each on the status
  // page.
  expect(ends).toEqual(['paymentStatus', 'paymentStatus', 'paymentStatus']);
  // Fetching the booking fails from here on, yet the settled payment must still lead to the
  // tickets and be counted once.
  backend.answer('GET /multimodal/:id/booking/info', noNetwork);
  turn('settlePendingOrders', 'paid');
  await landsOn('ticketsTab_homeScreen');
  expect([charges().length, getNumberItem('SUCCESSFUL_TICKET_COUNT')]).toEqual([1, 1]);
});

test('money without a ticket is refunded; a booking that needs no payment goes to its ticket', async () => {
  await open('buy-metro');
  await rider.press(PAY);
  await payBy('refunded');
  await sees('ticket-booking-failed');
  await rider.press('payment-status-close');
  await landsOn('homeTab_homeScreen');

  turn('planJourney', 'MGR', 'ELC');
  // With this answer there is no payment page to go through: the press alone must lead to the
  // tickets.
  turn('setSwitch', 'ticketConfirmation', 'free');
  await rider.press(PAY);
  await landsOn('ticketsTab_homeScreen');
});

test('one ride is paid as it was reshaped: train route and class, metro station, bus route', async () => {
  await open('buy-train');
  const choose = async (link: string, choice: RegExp) => {
    await rider.press(link);
    await rider.press(choice);
    await rider.press('leg-choice-confirm');
  };
  // The second-class fare, read before the switch; with first class and the other way chosen, the
  // total must be above it.
  const second = total();
  await rider.press('train-class-toggle');
  await choose('leg-change-via', /^Via Baiyappanahalli$/);
  await sees(/min · First Class$/);
  await sees(/^Baiyappanahalli$/);
  expect(total()).toBeGreaterThan(second);

  turn('planJourney', 'MGR', 'ELC');
  await rider.press('metro-change-via-button');
  await rider.press('metro-destination-prev');
  await rider.press('metro-stations-confirm');
  // The lookahead accepts any destination but the planned one, so it proves that the station was
  // changed without naming the new one.
  await sees(/^Metro to (?!Electronic City$)/);

  // Makes the chosen bus start from another stop, so that the sheet about the switched stop
  // appears and has to be confirmed.
  turn('setSwitch', 'routeMovesStop', true);
  turn('planJourney', 'MG Road Metro', 'Whitefield');
  await rider.press('leg-change-bus');
  await rider.press('leg-choice');
  await rider.press('leg-choice-confirm');
  await rider.press('confirm-source-stop');
  await add('SENIOR_CITIZEN');
  await sees(/senior citizen passenger discount on bus ticket$/);

  // Far from the stop, the rider is asked before anything is confirmed.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.85, longitude: 77.66 } }));
  // Read after the discount has shown, so the charge at the end must match the reduced total.
  const shown = total();
  await rider.press(PAY);
  await sees('far-away-modal');
  // The question about the distance comes before the confirm call; the ride is ordered once the
  // rider continues.
  expect(backend.sent(CONFIRM_RIDE)).toEqual([]);
  await rider.press('far-away-modal-continue');
  await payBy('paid');
  await landsOn('ticketsTab_homeScreen');
  expect(charges()).toEqual([shown]);
});
