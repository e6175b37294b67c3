/*
 * Plays a rider who books, cancels, skips and leaves the cab rides of a journey in the rendered
 * app, against a mock backend whose answers can be delayed, refused or lost. Each test starts from
 * `begin`, directly or through a helper, and then presses buttons by test id or text. What came of
 * it is read from the screen, the toasts, the requests that were sent and the store. The order
 * within a test matters: a fault has to be set after `begin` and before the press that sends the
 * call. Time is mostly moved by hand, so a wait has to outlast the delays set before it.
 */
import { act, cleanupAsync, screen, within } from '@testing-library/react-native';
import { searchResults } from '@/api/samples/ride-search';
import { changeRider } from '@/app/rider/change-rider';
import {
  selectActiveBookingIds,
  selectConfirmedEstimateId,
  selectSearchId,
} from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch, store } from '@/app/store/store';
import { placeOnJourney } from '@/devtools/journey-simulation/simulated-position';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { cancelLeg } from '@/devtools/mock-backend/tickets/cancellations';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { travel } from '@/devtools/mock-backend/transit/live/travel';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { standInPosition } from '@/places/location/mock-position';
import { refusalOf } from '@/ride/booking/confirm/booking-refusal';
import { selectMultimodalProps } from '@/ride/journey-leg';
import { callOffDrivers } from '@/ride/lifecycle/driver-search/call-off';
import { endSearch } from '@/ride/lifecycle/driver-search/end-search';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { TripMode } from '@/ride/search/pricing/pricing-item';
import { selectSelectedPricingItems } from '@/ride/search/record/search-selectors';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { beginPurchase } from '@/testing/begin-purchase';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { travelUntil } from '@/testing/ways/live-journey-way';
import type { Sign } from '@/testing/ways/way';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { journeyActions } from '../journey/journey-slice';
import { afterBusCancellation } from '../ticket-screens/cancel/cancel-ticket';
import { journeyActionsFor } from './engine/journey-actions';
import { journeyLeft, wayOutChosen } from './followed-journey';
import { takeWayOut } from './way-out';

// The factory refers to nothing outside itself, because Jest may lift this call above the imports.
jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
// This limit holds for hooks too, such as the `beforeEach` blocks that wait for a driver.
jest.setTimeout(240_000);
afterEach(cleanupAsync);

/**
 * Used both to set answers and to count requests, so that a test disturbs the same call that it
 * checks. `callFaults` is given the call with the parameter named `:estimateId` instead, which is
 * why this constant isn't passed to it.
 */
const SELECT = 'POST /estimate/:id/select2';
const MINUTE_MS = 60_000;

/**
 * `rider.sees` alone gives a boolean, which suits checks that something is absent. This one
 * throws, and names what was on screen instead, so a failed wait can be understood from its
 * message.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};
/**
 * One after the other, since a button may appear only through the press before it.
 */
const pressAll = async (...signs: Sign[]) => {
  for (const sign of signs) await rider.press(sign);
};
/**
 * Undefined as long as no route is current, so `eventually` can keep asking instead of failing on
 * the access.
 */
const screenName = () => navigationRef.getCurrentRoute()?.name;

/** Opens a journey with an auto to the metro and another one from the metro. */
async function begin() {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'live-auto') as Promise<void>);
  // Tests therefore begin with the start popup open. Those that need the journey underneath press
  // `close-button` first.
  await sees('popup-StartJourney');
}

/**
 * Leaves the rider at the journey, with a driver booked for the first leg and the popup closed.
 * The popup may say assigned or arrived, depending on how far the driver has come meanwhile, so
 * tests that need a certain phase set it themselves.
 */
async function bookFirstRide() {
  await begin();
  await rider.press('start-journey-button');
  await sees(/Your driver is/, MINUTE_MS);
  await rider.press('exit-button');
  await sees(/^Driver (assigned|arrived)!$/);
  await rider.press('close-button');
}

test('who has turned from the driver who waits to the journey is back at that ride by the trips tab', async () => {
  await bookFirstRide();
  await rider.turn('setPhase', 'DRIVER_ARRIVED');
  // Shows the overview first, so that the tab has something other than the ride to return to. The
  // last press must nevertheless lead to the start code, since the driver is waiting.
  act(() => navigate('liveTab_homeScreen', { showsJourney: true }));
  await sees('live-journey-overview');
  act(() => navigate('homeTab_homeScreen'));
  await sees(/^Your driver is here/);
  await rider.press('tab-LiveTab');
  await sees('start-code');
});

describe('who cancels the cab of a journey', () => {
  beforeEach(async () => {
    await begin();
    await rider.press('start-journey-button');
    await sees('classic_cancel_trip_btn', MINUTE_MS);
    // The hook ends once the request is sent, while its answer takes 5 s. Both tests thus begin
    // with the cancellation still open.
    backend.delay('POST /rideBooking/:id/cancel', 5000);
    await pressAll('classic_cancel_trip_btn', 'cancellation-reason-cancel-ride');
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
  });

  test('is back at the journey', () => sees('live-journey-overview'));

  test('and puts their next ride together meanwhile stays at that', async () => {
    act(() => navigate('homeTab_homeScreen'));
    await rider.press('saved-place-Work');
    await sees('confirm-pickup');
    // An empty list shows that the cancellation has reached the store. Only from then on could it
    // pull the rider away from the pickup, and the further second gives such a late move time to
    // show.
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]));
    await pass(1000);
    expect(await rider.sees('confirm-pickup')).toBe(true);
  });
});

/** Drivers are asked for a ride that has nothing to do with the journey. */
const askForOtherRide = () =>
  act(() => {
    // Later tests look for this id in the store to tell this search from the one for the journey's
    // leg.
    changeRider.setSearchId('direct-ride');
    gotoLookingForRides();
  });

test('fares that have expired on the way are looked up anew, and the next press books', async () => {
  await begin();
  backend.answer(SELECT, refusal(400, 'SEARCH_REQUEST_EXPIRED'));
  await rider.press('start-journey-button');
  await eventually(() => expect(toasts()).toContain('Updatingfarestogetyouthelatestprices'));
  expect(toasts()).not.toContain('CouldNotBookRide');
  // New fares are had by switching the same leg to a walk and back to a cab. Matching against an
  // array also checks its length, so exactly these two calls may have been made.
  expect(backend.bodies('POST /multimodal/:id/switch')).toMatchObject([
    { legOrder: 0, newMode: 'Walk' },
    { legOrder: 0, newMode: 'Taxi' },
  ]);
  // Without a second argument, the refusal set above is lifted, and the next press gets through.
  backend.answer(SELECT);
  await rider.press('view-details');
  await sees('looking-for-rides');
});

test('a phone that is locked while the fare is looked up books nothing by itself when it is taken up again', async () => {
  await begin();
  const RESULTS = 'GET /rideSearch/:id/results';
  backend.delay(RESULTS, 1000);
  // Fares may have been looked up before the press, so only a request beyond this count shows that
  // the lookup for the booking has begun.
  const before = backend.sent(RESULTS).length;
  await rider.press('start-journey-button');
  await eventually(() => expect(backend.sent(RESULTS).length).toBeGreaterThan(before));
  // Moves the clock without running the timers in between, as if the phone had slept. The lookup
  // was begun three minutes earlier by then, and its result may no longer lead to a booking that
  // the rider doesn't expect.
  jest.setSystemTime(Date.now() + 3 * MINUTE_MS);
  await eventually(() => expect(toasts()).toContain('Updatingfarestogetyouthelatestprices'));
  expect(backend.sent(SELECT)).toEqual([]);
});

/** The rider is still on their way to the place from which the journey was planned. */
async function beginFromAfar(wasPocketed = false) {
  await begin();
  // Otherwise the simulated rider could travel on and leave the place that is set below.
  travel.stop();
  // The phone is put away before the rider is moved and taken up only after the five minutes, so
  // that the press follows directly on the return to the app.
  if (wasPocketed) act(putAway);
  const here = destinationPoint(known(standInPosition()), 180, 4000);
  placeOnJourney({ coordinates: here });
  await pass(5 * MINUTE_MS);
  if (wasPocketed) act(takeUp);
  await rider.press('start-journey-button');
  await sees('pickup-question');
  expect(backend.sent(SELECT)).toEqual([]);
  return here;
}

test('a rider who is far from the planned pickup is asked first where the driver is to come', async () => {
  const here = await beginFromAfar();
  await rider.press('pickup-here');
  await sees('leg-choice-confirm');
  // `closeTo` compares to two decimals by default, so a coordinate may be off by less than 0.005
  // degrees. In latitude that is about 550 m: enough for rounding on the way, but too little to
  // confuse this place with a distant one.
  const startLocation = { lat: expect.closeTo(here.lat), lon: expect.closeTo(here.lon) };
  // Both switches need the new start: the second one brings the cab back, and its fares have to be
  // those from where the rider is.
  expect(backend.bodies('POST /multimodal/:id/switch')).toMatchObject([
    { newMode: 'Walk', startLocation },
    { newMode: 'Taxi', startLocation },
  ]);
  // Another pickup can mean another fare, so the rider confirms the choice before drivers are
  // asked.
  await rider.press('leg-choice-confirm');
  await sees('looking-for-rides');
  expect(mockTrip.get().pickup).toMatchObject(startLocation);
});

test('the driver comes to the planned pickup if the rider wants to, who is asked as soon as the phone is out of the pocket', async () => {
  await beginFromAfar(true);
  // The refusal makes the app renew the fares, and with that send the switches that could carry a
  // start location. Here they must not, as the rider has chosen the planned pickup.
  backend.answer(SELECT, refusal(400, 'SEARCH_REQUEST_EXPIRED'));
  await rider.press('pickup-as-planned');
  await eventually(() => expect(toasts()).toContain('Updatingfarestogetyouthelatestprices'));
  for (const body of backend.bodies('POST /multimodal/:id/switch'))
    expect(body).not.toHaveProperty('startLocation');
  backend.answer(SELECT);
  // The question comes again with the second attempt, because the first one ended without a
  // booking.
  await pressAll('view-details', 'pickup-as-planned');
  await sees('looking-for-rides');
  expect(mockTrip.get().pickup.title).toBe('Home');
});

const askForDirectRide = ['close-button', 'journey-options-button', 'journey-option-ride'];

// Each row gives the name, the way to begin, the buttons to press, the call that is slow, what is
// shown once it is answered, and what the rider presses to get there from another tab. The search
// for a cab is reached by the home tab, the other two by the button of a toast.
describe.each([
  ['a direct ride', begin, askForDirectRide, 'POST /maps/getPlaceName', 'confirm-pickup', 'toast-button'],
  ['a cab', begin, ['start-journey-button'], SELECT, 'looking-for-rides', 'tab-HomeTab'],
  [
    'a cab to where they are',
    beginFromAfar,
    ['pickup-here'],
    'POST /multimodal/:id/switch',
    'leg-choice-confirm',
    'toast-button',
  ],
] as const)('who asks for %s on a slow line', (_, start, buttons, call, sign, next) => {
  beforeEach(async () => {
    await start();
    backend.delay(call, 5000);
    // The way here may have sent the same call already. Without this, the wait below could be met
    // by an old request, before the one under test is on its way.
    backend.forgetSent();
    await pressAll(...buttons);
    await eventually(() => expect(backend.sent(call).length).toBeGreaterThan(0));
  });

  test('and waits is led on', () => sees(sign));

  test('and shows their ticket meanwhile goes on showing it, and gets there afterwards', async () => {
    await rider.press('tab-TicketsTab');
    await sees('ticket');
    // Three times the delay of 5 s, so the answer has come while the ticket is shown. It must not
    // change the screen by itself.
    await pass(15_000);
    expect([screenName(), await rider.sees('ticket')]).toEqual(['ticketsTab_homeScreen', true]);
    await rider.press(next);
    await sees(sign);
  });
});

// With a phase, a driver is found and then cancels. Without one, `!phase` is true, nobody answers,
// and the search runs out. Both ways must end at a leg that can be booked by the same button.
test.each([
  ['driver has cancelled', 'Not booked yet', 'DRIVER_CANCELLED'],
  ['search found no driver', 'No driver was found', undefined],
] as const)('a leg whose %s isn’t skipped: the next press books again', async (_, words, phase) => {
  await begin();
  await rider.turn('setNobodyAnswers', !phase);
  await rider.press('start-journey-button');
  if (phase) {
    await sees(/Your driver is/, MINUTE_MS);
    await rider.turn('setPhase', phase);
  } else {
    await sees('looking-for-rides');
    // Ten minutes outlast the search, which then offers another choice instead of a driver.
    await rider.turn('advanceClock', 10 * MINUTE_MS);
    await rider.press('choose-another-ride');
  }
  await sees(new RegExp(`^${words}`));
  await rider.press('view-details');
  await sees('looking-for-rides');
});

test('a search that is repeated after its fares have expired stays that of the journey, which gets new ones', async () => {
  await begin();
  // While the fares are renewed, the leg is a walk for a moment. The demo's rider would set out on it.
  travel.stop();
  await rider.turn('setNobodyAnswers', true);
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  await rider.turn('advanceClock', 30 * MINUTE_MS);
  await rider.press('search-again');
  // Two switches, to a walk and back, show that the fares were renewed and not just asked for
  // again.
  await eventually(() => expect(backend.sent('POST /multimodal/:id/switch')).toHaveLength(2));
  await rider.press('view-details');
  await sees('looking-for-rides');
  // The link to the journey has to survive the renewal, or the new search would count as a ride of
  // its own.
  expect(selectMultimodalProps(store.getState())?.journeyId).toBe(store.getState().session.liveJourneyId);
});

test('a booking whose answer is lost is asked for again, and leads to the search', async () => {
  await begin();
  callFaults.failNext('POST /estimate/:estimateId/select2', 'answerLost');
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  // A repeated request must carry the id of the first, so that it can be recognised as the same
  // booking. With two tries, the list has length 2 and the set size 1; the first check makes sure
  // that there was a repetition at all.
  const ids = backend.sent(SELECT).map(({ headers }) => headers.get('x-client-request-id'));
  expect([ids.length > 1, new Set(ids).size]).toEqual([true, 1]);
  expect(toasts()).not.toContain('CouldNotBookRide');
});

describe.each([
  ['skipped', 'POST /multimodal/journey/:journeyId/leg/:legOrder/skip', 'live-skip-ride'],
  ['a walk', 'POST /multimodal/:journeyId/switch', 'live-switch-to-walk'],
])('a ride that is %s', (_, call, button) => {
  // After so long a wait, the call isn't made again.
  test.each([0, 26_000])('although the answer was lost after %i ms isn’t said to have stayed', async ms => {
    await begin();
    await rider.press('close-button');
    backend.delay(call, ms);
    callFaults.failNext(call, 'answerLost');
    await rider.press(button);
    // Waits for the delay and 5 s more: 5 s in the first row, 31 s in the second. By then the app
    // has to know that the ride is gone, although no answer to the call has told it.
    await pass(ms + 5000);
    expect([await rider.sees(button), toasts()]).toEqual([false, []]);
  });

  test('just before the line drops is being checked, and one that the backend refuses stays', async () => {
    await begin();
    await rider.press('close-button');
    backend.answer(call, refusal());
    await rider.press(button);
    await eventually(() => expect(toasts()).toEqual(['UnabletoperformtheactionPleasetryagain']));
    backend.answer(call);
    callFaults.failNext(call, 'lineDrops');
    await rider.press(button);
    // The first toast belongs to the refusal above, so only what follows it is compared.
    await eventually(() => expect(toasts().slice(1)).toEqual(['CheckingWhetherItWentThrough']));
    expect(await rider.sees(button)).toBe(true);
    await pass(45_000);
    // The button disappears once the app has learned that the call went through. The count stays
    // at two: neither a failure nor anything else is announced after the check.
    expect([await rider.sees(button), toasts().length]).toEqual([false, 2]);
  });
});

test('a request without an answer that was given up leads to its search, from which the journey goes on, once the line is back', async () => {
  await begin();
  await rider.turn('setNobodyAnswers', true);
  callFaults.failNext('POST /estimate/:estimateId/select2', 'answerLost');
  await rider.press('start-journey-button');
  await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
  // The line goes down only after the request has been sent. The backend may therefore have acted
  // on it, and the app can't say that nothing was booked.
  backend.answer('*', noNetwork);
  await eventually(() => expect(toasts()).toContain('NotKnownWhetherItWentThrough'));
  backend.answer('*');
  await sees('looking-for-rides');
  // The search that is found again must still be known as part of the journey, not as a direct
  // ride.
  expect(selectMultimodalProps(store.getState())).toBeDefined();
});

test('a line that drops before drivers are asked leaves the ride unbooked, unless an earlier request may be open', async () => {
  await begin();
  backend.answer('*', noNetwork);
  await rider.press('start-journey-button');
  await eventually(() => expect(toasts()).toContain('CouldNotBookRide'));
  // The request for a driver was never sent here, so the app can say plainly that there is no
  // booking.
  expect([backend.sent(SELECT), toasts()]).toEqual([[], ['CouldNotBookRide']]);
  backend.answer('*');
  await pass(5000);
  expect(await rider.sees('looking-for-rides')).toBe(false);

  const journeyId = store.getState().session.liveJourneyId ?? '';
  const [{ pricingId: quoteId = '' } = {}] = selectJourneyLegs(store.getState(), journeyId);
  backend.answer('*', noNetwork);
  // Notes in the store that a driver was already asked for this leg at this fare. The line is down
  // as before, but the same failure may now hide a booking.
  act(() => void dispatch(journeyActions.setAskedRide({ id: journeyId, payload: { order: 0, quoteId } })));
  // Calls the action directly to get at its error. `catch` turns the rejection into a value, which
  // `refusalOf` then sorts.
  const failure = journeyActionsFor(journeyId).selectPricingId('0', quoteId);
  expect(refusalOf(await settled(failure.catch(error => error)))).toBe('unsure');
});

test.each([
  ['is listed', 'picks another one'],
  ['isn’t listed yet', 'picks another one'],
  ['is listed', 'books it again when its fare is gone'],
])(
  'a driver who came for the first vehicle, of which no answer told, and %s: who %s isn’t told that nothing was booked',
  async (known, choice) => {
    // Within this test, `known` is the word from the row, not the imported function.
    await begin();
    await rider.turn('setSwitch', 'enableStripePayments', true);
    await rider.turn('setNobodyAnswers', true);
    callFaults.failNext('POST /estimate/:estimateId/select2', 'answerLost');
    await rider.press('start-journey-button');
    await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
    backend.answer('*', noNetwork);
    // Long enough for the app to give up on the request. After that only the fares can be fetched
    // again, so the choice of vehicles opens while the fate of the first request stays unknown.
    await pass(45_000);
    backend.answer('GET /rideSearch/:id/results');
    await rider.press('view-details');
    if (choice === 'picks another one') await rider.press(/^Sedan$/);
    await sees('payment_methods_click');
    // As long as a driver may be coming on the first request, the way to pay can't be changed.
    expect(screen.getByTestId('payment_methods_click')).toBeDisabled();
    // Set while the line is down, so the phone doesn't know of the driver when the rider confirms
    // the next choice.
    await rider.turn('setPhase', 'DRIVER_ARRIVED');
    backend.answer('*');
    if (choice !== 'picks another one')
      backend.answer('GET /rideSearch/:id/results', { ...searchResults, estimates: [] });
    // The driver is there, but the list of bookings doesn't name them yet. The app then can't lead
    // to the ride, and the test asks only that it doesn't claim that nothing was booked.
    if (known !== 'is listed') backend.answer('GET /rideBooking/list', { list: [] });
    await rider.press('leg-choice-confirm');
    if (known === 'is listed') await sees('start-code');
    else await pass(5000);
    expect(toasts()).not.toContain('CouldNotBookRide');
  },
);

test('while drivers are asked for another ride, that search is shown and no second one begins', async () => {
  await begin();
  askForOtherRide();
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  // The press has to lead to the search that is already running, without a request for a second
  // driver.
  expect(backend.sent(SELECT)).toEqual([]);
  expect(selectSearchId(store.getState())).toBe('direct-ride');
});

test('a search for another driver, begun while a leg is being booked, keeps its place', async () => {
  await begin();
  backend.delay(SELECT, 1500);
  await rider.press('start-journey-button');
  await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
  askForOtherRide();
  // Done while the answer for the leg is still 1.5 s away. When that comes, it must not overwrite
  // the ids of the newer search.
  changeRider.setConfirmedEstimateId('direct-estimate');
  await pass(3000);
  // The leg's own request is withdrawn, or two drivers could come for one rider.
  expect(backend.sent('POST /estimate/:id/cancel').length).toBeGreaterThan(0);
  expect(selectSearchId(store.getState())).toBe('direct-ride');
  expect(selectConfirmedEstimateId(store.getState())).toBe('direct-estimate');
});

test('a driver who was asked for a leg without an answer is called off once the rider asks for another ride', async () => {
  await begin();
  turn('setSwitch', 'selectionHangs', 'after');
  await rider.press('start-journey-button');
  await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
  askForOtherRide();
  await eventually(() => expect(backend.sent('POST /estimate/:id/cancel')).toHaveLength(1));
  // A minute leaves room for repetitions. None may follow, since a repeated request would ask
  // drivers again after they were called off.
  await pass(MINUTE_MS);
  expect(backend.sent(SELECT)).toHaveLength(1);
});

test('the end of a journey leaves the search for another driver on screen', async () => {
  await begin();
  await rider.press('close-button');
  askForOtherRide();
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  await eventually(() => expect(screenName()).toBe('multiTransitFeedback'));
  // The screen belongs to the journey's rating, while the sheet on home still belongs to the other
  // search. Ending the journey may change only the former.
  expect(store.getState().session.bottomSheetStage).toBe(BottomSheetStage.LookingForRides);
});

/** Rates the journey that has just ended, which leads home. */
async function rateJourney() {
  await eventually(() => expect(screenName()).toBe('multiTransitFeedback'), MINUTE_MS);
  await pressAll('rating-star-3', 'submit-journey-feedback');
  await eventually(() => expect(screenName()).toBe('homeTab_homeScreen'), MINUTE_MS);
}

test.each([
  ['by itself', () => rider.turn('setPhase', 'RIDE_COMPLETED')],
  [
    'by hand',
    async () => {
      act(() => navigate('liveTab_homeScreen', { showsJourney: true }));
      await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
    },
  ],
])(
  'what the rider begins on home in a journey’s last cab is there again after one that ends %s',
  async (_, end) => {
    await begin();
    // Skips the first ride and travels on to the exit of the metro, so that the cab booked next is
    // the last leg. Only then does its end also end the journey.
    await pressAll('close-button', 'live-skip-ride', 'live-next-step');
    await travelUntil(/^Exit by Gate/)(rider);
    await pressAll('live-next-step', 'view-details');
    await sees(/Your driver is/, MINUTE_MS);
    await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
    act(() => navigate('homeTab_homeScreen'));
    // Goes as far as the choice of a fare, which is the state that has to be back after the
    // journey was rated.
    await rider.press('saved-place-Work');
    await sees('confirm-pickup');
    await rider.press('confirm-pickup');
    await sees('fare_sedan');
    await end();
    await rateJourney();
    await sees('fare_sedan');
  },
);

/**
 * Ends a search as a refused card would. The estimate's id must be in the store first, since
 * drivers are called off by it before the app's own search is ended. The cast lets the reason
 * carry just its code.
 */
async function refuseCard() {
  await eventually(() => expect(selectConfirmedEstimateId(store.getState())).toBeTruthy());
  await settled(callOffDrivers(selectConfirmedEstimateId(store.getState()) ?? ''));
  const reason = { reasonCode: 'STRIPE_CARD_ERROR' } as never;
  act(() => endSearch({ type: 'cancelled', reason }, TripMode.DynamicOffer));
}

// The last column holds what the rider presses before ending the journey. In the second row they
// walk instead, so the leg no longer waits for a cab, but the remains of the search must disappear
// all the same.
test.each([
  ['found no driver', 'choose-another-ride', () => rider.turn('advanceClock', 10 * MINUTE_MS), []],
  [
    'found no driver, so that its rider walks,',
    'choose-another-ride',
    () => rider.turn('advanceClock', 10 * MINUTE_MS),
    ['live-switch-to-walk'],
  ],
  ['ended with a refused card', 'fare_sedan', refuseCard, []],
])('a search for a journey’s cab that %s doesn’t outlast the journey', async (_, sign, end, goOn) => {
  await begin();
  await rider.turn('setNobodyAnswers', true);
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  await end();
  await sees(sign);
  // Until the journey is loaded again, it waits for a driver.
  await pass(10_000);
  act(() => navigate('liveTab_homeScreen', { showsJourney: true }));
  await pressAll(...goOn, 'journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  await rateJourney();
  // Home has to ask for a destination again, rather than show the failed search or its fares.
  await sees('home_where_are_you_going');
});

test('looking at other journeys changes nothing about a search for a driver', async () => {
  await begin();
  await rider.turn('setNobodyAnswers', true);
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  // Kept before the rider looks around, because opening another journey's details could replace
  // both the search and the chosen fare.
  const searchId = selectSearchId(store.getState());
  const chosen = selectSelectedPricingItems(store.getState());
  act(() => navigate('liveTab_homeScreen', { showsJourney: true }));
  await pressAll('journey-options-button', 'journey-option-others');
  await sees('public-transit-item');
  await pressAll('mostrelevant-filter-pill-button', 'journey-sort-Cheapest', 'public-transit-item');
  await sees('journey-details');
  await sees('journey-leg-0');
  expect(selectSearchId(store.getState())).toBe(searchId);
  expect(selectSelectedPricingItems(store.getState())).toEqual(chosen);
  // Makes sure that the comparison above wasn't one of two empty lists.
  expect(chosen).toHaveLength(1);
  const places = within(screen.getByTestId('source-destination-card')).getAllByText(/./);
  expect(places.map(({ props }) => props.children)).toEqual(['Your location', 'Meera’s place']);
});

test('a search that follows a look at other journeys isn’t replaced by the one before', async () => {
  await begin();
  await pressAll('close-button', 'journey-options-button', 'journey-option-others', 'public-transit-item');
  await sees('journey-details');
  askForOtherRide();
  act(() => navigate('liveTab_homeScreen', {}));
  await sees('live-journey-overview');
  // Coming back to the journey could restore the search kept from before the look around. The
  // second gives that time to happen, and the newer search has to remain.
  await pass(1000);
  expect(selectSearchId(store.getState())).toBe('direct-ride');
});

test('a journey isn’t ended while a driver is on the way', async () => {
  await bookFirstRide();
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  await eventually(() => expect(toasts()).toContain('RideEndsByDriver'));
  // The confirmation is turned down on the phone already: no completion is sent, and the journey
  // stays the live one.
  expect(backend.sent('POST /multimodal/:id/complete')).toEqual([]);
  expect(store.getState().session.liveJourneyId).toBeTruthy();
});

test('who takes another way while a driver comes is led to the ride, which they can cancel', async () => {
  await bookFirstRide();
  // The other way has to be noted as chosen before it is taken. Its id is made up, as the test
  // only follows which journey is live and what becomes of the driver.
  wayOutChosen(store.getState().session.liveJourneyId ?? '', 'way-out');
  act(() => takeWayOut('way-out'));
  expect(store.getState().session.liveJourneyId).toBe('way-out');
  await eventually(() => expect(toasts()).toContain('EarlierRideComes'));
  await pass(2000);
  // The live journey is a different one now, so this button is the way back to the ride of the one
  // before.
  await rider.press(/^Show it$/);
  await sees(/Your driver is/);
});

test('who cancels the only ticket of a journey hears of the driver who still comes', async () => {
  await bookFirstRide();
  const leg = { journeyId: store.getState().session.liveJourneyId ?? '', legOrder: 1 };
  // Cancels at the mock backend directly and then runs what the app does afterwards, without going
  // through the ticket's screens. The leg is the one after the cab, whose order is 0, so the
  // driver isn't affected.
  cancelLeg(known(storedJourneys.get(leg.journeyId)), leg.legOrder, {
    amount: 20,
    status: 'PENDING',
    at: mockClock.now(),
  });
  await settled(afterBusCancellation(leg));
  expect(toasts()).toContain('EarlierRideComes');
});

test('a journey that was left while its driver came ends at the backend, too, once the driver is gone', async () => {
  await bookFirstRide();
  act(() => journeyLeft(store.getState().session.liveJourneyId ?? '', 'replaced'));
  // 48 × 60 × 60,000 ms are two days, by which time the driver is gone. The journey is no longer
  // live on the phone, yet its end must still reach the backend.
  await rider.turn('advanceClock', 48 * 60 * MINUTE_MS);
  await eventually(() => expect(turn('boughtJourneys')).toMatchObject([{ status: 'COMPLETED' }]), MINUTE_MS);
});

test('a ride that outlasts its journey is rated, and leads home', async () => {
  await bookFirstRide();
  // The journey is gone before its ride ends. The ride then has to ask for its own rating, since
  // the journey's rating no longer follows.
  act(() => journeyLeft(store.getState().session.liveJourneyId ?? '', 'over'));
  await rider.turn('advanceClock', 10 * MINUTE_MS);
  await sees(/How was your ride\?/, MINUTE_MS);
  await pressAll('rating-star-5', 'send-rating');
  await eventually(() => expect(screenName()).toBe('homeTab_homeScreen'));
});

test('the end of a journey’s last ride waits for a payment', async () => {
  await begin();
  await pressAll('close-button', 'live-skip-ride', 'live-next-step');
  await travelUntil(/^Exit by Gate/)(rider);
  await pressAll('live-next-step', 'view-details');
  await sees(/Your driver is/, MINUTE_MS);
  // Starts a payment that stays open until the returned function is called.
  const endPurchase = beginPurchase();
  await rider.turn('advanceClock', 10 * MINUTE_MS);
  // The ride has ended by now, and without the payment the journey would be completed. Nothing may
  // be sent before the purchase is over, after which the rating follows without a press.
  await pass(20_000);
  expect(backend.sent('POST /multimodal/:id/complete')).toEqual([]);
  await act(async () => endPurchase());
  await eventually(() => expect(screenName()).toBe('multiTransitFeedback'));
});

test('a ride that was booked ahead and ends while the driver of a journey’s last leg is looked for is none of that journey', async () => {
  await begin();
  await pressAll('close-button', 'live-skip-ride', 'live-next-step');
  await travelUntil(/^Exit by Gate/)(rider);
  await rider.turn('setNobodyAnswers', true);
  await pressAll('live-next-step', 'view-details');
  await sees('looking-for-rides');
  // Starts a minute ago by the mock clock, so that the ride booked ahead is already due.
  const trip = { ...mockTrip.get(), startTime: mockClock.iso(-MINUTE_MS) };
  const ahead = mockBookings.bookForLater(trip).state.bookingId ?? '';
  mockBookings.setPhase(ahead, 'RIDE_IN_PROGRESS');
  await settled(learnRides());
  // The app has to know the ride as active before it is completed, or its end wouldn't be noticed
  // as that of a ride under way.
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(ahead));
  mockBookings.setPhase(ahead, 'RIDE_COMPLETED');
  await sees(/How was your ride\?/, MINUTE_MS);
  await pressAll('rating-star-5', 'send-rating');
  await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(ahead));
  await pass(2000);
  // The ride's end falls into the search for the last leg and could be taken for the end of that
  // leg. That would complete a journey whose cab hasn't even been found.
  expect(backend.sent('POST /multimodal/:id/complete')).toEqual([]);
  expect(store.getState().session.liveJourneyId).toBeTruthy();
});

test('a journey that is just being completed can’t be called off', async () => {
  await begin();
  // Holds the completion open long enough to look at the buttons while it is under way.
  backend.delay('POST /multimodal/:id/complete', 3000);
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  expect(screen.getByTestId('journey-cancel-button')).toBeDisabled();
  // Whoever needs the screen while no answer comes can put the question away.
  const question = within(screen.getByTestId('journey-confirmation'));
  expect(question.getByTestId('close-button')).toBeEnabled();
  await eventually(() => expect(screenName()).toBe('multiTransitFeedback'));
});

test('a journey whose completion got no answer goes on to its rating', async () => {
  await begin();
  callFaults.failNext('POST /multimodal/:journeyId/complete', 'answerLost');
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  // Only the answer was lost, so the app can still find out that the journey is complete and go
  // on.
  await eventually(() => expect(screenName()).toBe('multiTransitFeedback'));
  expect(toasts()).not.toContain('JourneyNotCompleted');
});

test('a journey that was completed just before the line dropped isn’t said to go on', async () => {
  await begin();
  callFaults.failNext('POST /multimodal/:journeyId/complete', 'lineDrops');
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  // Here the line is gone as well and nothing can be looked up. The single toast must leave the
  // outcome open, without saying that the journey wasn't completed.
  await eventually(() => expect(toasts()).toEqual(['NotKnownWhetherItWentThrough']));
});

describe('a booking whose answer stays away', () => {
  const CANCEL = 'POST /estimate/:id/cancel';

  /** The backend asks drivers, but nothing that it says reaches the phone any more. */
  async function bookIntoSilence() {
    await begin();
    await rider.turn('setNobodyAnswers', true);
    // Cuts the line from within the answer to the booking, so the request has been sent but
    // neither its answer nor a later call gets through.
    backend.answer(SELECT, async () => {
      backend.answer('*', noNetwork);
      return noNetwork();
    });
    await rider.press('start-journey-button');
    // Waits until the app has stopped trying, so that the tests start from an unknown outcome and
    // not from a request under way.
    await pass(45_000);
    await pressIfSeen('close-button');
  }
  // For a button that may or may not be there, depending on how the booking attempt has ended.
  const pressIfSeen = async (id: string) => {
    if (await rider.sees(id)) await rider.press(id);
  };

  test('isn’t called unbooked until the backend has told', async () => {
    await bookIntoSilence();
    // The second round moves the clock on by 15 minutes. Time alone must not turn an unknown
    // booking into none, nor offer to book again, as a driver might still come.
    for (const minutes of [0, 15]) {
      jest.setSystemTime(Date.now() + minutes * MINUTE_MS);
      await pass(1000);
      expect(await rider.sees(/^We don’t know yet whether your ride is booked/)).toBe(true);
      expect([await rider.sees(/^Not booked yet/), await rider.sees(/^Book auto$/)]).toEqual([false, false]);
    }
    backend.answer('*');
    await sees(/^Not booked yet/);
  });

  test.each([
    ['live-skip-ride', 'POST /multimodal/journey/:journeyId/leg/:legOrder/skip'],
    ['live-switch-to-walk', 'POST /multimodal/:journeyId/switch'],
  ])('%s calls the drivers off first', async (button, call) => {
    await bookIntoSilence();
    await rider.press(button);
    await pass(45_000);
    // The attempt to call the drivers off fails for want of a line, so the leg must not be
    // changed: a driver could otherwise come for a ride that the journey no longer has.
    expect([backend.sent(CANCEL).length > 0, backend.sent(call)]).toEqual([true, []]);
    expect([await rider.sees(button), toasts().at(-1)]).toEqual([
      true,
      'UnabletoperformtheactionPleasetryagain',
    ]);

    // The news of the booking stays out of reach while the cancellation succeeds. That success has
    // to be enough for the leg to be changed.
    backend.answer('GET /multimodal/:id/booking/info', noNetwork);
    backend.answer(CANCEL, { result: 'Success' });
    backend.answer(call);
    // Drops the failed attempts from the first press, so the order below is that of the second
    // press alone.
    backend.forgetSent();
    await rider.press(button);
    await eventually(() => expect(backend.sent(call)).toHaveLength(1));
    // Keeps the cancellation and the change of the leg. The first of them must be the
    // cancellation, since the change relies on no driver being on the way.
    const order = backend.calls().filter(each => /cancel$|skip|switch/.test(each));
    expect(order[0]).toMatch(/cancel$/);
  });
});
