/*
 * Plays whole bookings in the rendered app against a mock backend whose network can fail at a
 * chosen call. Most tests look up fares, book while the answer or the request gets lost, and see
 * the rider wait in an unheard search; then the line returns and the test checks what the rider
 * sees and what the backend has been asked for. The `askedFor` report is the backend's side of the
 * story, so a screen that looks right over a doubled or leftover request still fails. Switches,
 * failures and clock are set before the step they are meant for.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { selectSearchId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { AppName } from '@/app/session/app-names';
import { store } from '@/app/store/store';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { openStory } from '@/devtools/stories/open-story';
import { navigateToStage } from '@/home/actions/open-stage';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { selectPricingItems, selectSelectedPricingItems } from '../search/record/search-selectors';
import { confirmRide } from './confirm/confirm-ride';

// The line drops as the rider asks for a ride, and nobody knows whether the backend has heard of it.

jest.setTimeout(180_000);
afterEach(cleanupAsync);

const SELECT = 'POST /estimate/:estimateId/select2';
const CANCEL = 'POST /estimate/:estimateId/cancel';
const UNHEARD = 'unheard-search';

/**
 * `rider.sees` answers false when the time is up, so this turns a missing sign into a failure that
 * names what was on screen instead.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};

/** What leads to a ride from the homes of all editions. */
const TO_SEARCH: readonly Sign[] = ['drusk_service_tile_Auto', /^Auto\/Cab$/, 'home_where_are_you_going'];

async function lookUpFares(edition?: AppName) {
  freshApp();
  await settled(openStory('home', edition));
  await renderApp();
  // With nobody answering, a search goes on waiting until a test itself sets another phase.
  await rider.turn('setNobodyAnswers', true);
  await rider.turn('setCalm', true);
  await pass(2000);
  // Homes differ between editions, so each sign is pressed if it is there, and the rest are passed
  // over once the field for a stop is open.
  for (const sign of TO_SEARCH)
    if (!(await rider.sees('stop-input-0')) && (await rider.sees(sign))) await rider.press(sign);
  await rider.press((await rider.sees('saved-place-Work', 2000)) ? 'saved-place-Work' : 'place-result-0');
  await rider.press('confirm-pickup');
  // The fares come after the pickup is confirmed, and a test that books or reads the selected
  // option needs one to be selected.
  await eventually(() => expect(selectSelectedPricingItems(store.getState())).not.toEqual([]));
}

/** The request gets out, or doesn't, and the line is gone for a while. */
async function loseLine(isHeard: boolean, ask: () => Promise<unknown>, call = SELECT) {
  // With `answerLost` the backend has taken the request and the app doesn't know; with `noNetwork`
  // it never got there. To the rider both look the same. The failure has to be set before `ask`
  // makes the call.
  await rider.turn('failNext', call, isHeard ? 'answerLost' : 'noNetwork');
  // Counting from here makes sure that this very request has gone out before the whole network
  // breaks. Broken earlier, the network would decide its fate instead of the failure chosen above.
  const before = backend.sent(call).length;
  await ask();
  await eventually(() => expect(backend.sent(call).length).toBeGreaterThan(before));
  await rider.turn('setNetwork', 'broken');
  await sees(UNHEARD);
}

/**
 * The promise of the booking is not waited for, so a test can go on while the request is still
 * without an answer.
 */
const book = () => act(async () => void confirmRide());
/**
 * The notice has to be gone once the search is heard of, and no toast may have said that the
 * booking failed.
 */
const isHeardOf = async () => {
  await sees(/^Asking drivers close by/, 30_000);
  expect(await rider.sees(UNHEARD)).toBe(false);
  expect(toasts()).not.toContain('CouldNotBookRide');
};

describe.each(['velkaRombu', 'ulvo', 'rombu', 'corvane'] as const)('in %s', edition => {
  test.each([
    ['has arrived', true],
    ['got lost', false],
  ])('a request that %s is the search that the rider waits in', async (_, isHeard) => {
    await lookUpFares(edition);
    await loseLine(isHeard, book);
    // 50 seconds of silence is far more than the notice's patience of 5, and still short enough
    // for the request to be taken up when the line returns. Three minutes, as in a test below, is
    // too long for that.
    await pass(50_000);
    expect(await rider.sees(UNHEARD)).toBe(true);
    await rider.turn('setNetwork', 'okay');
    await isHeardOf();
    // `overlapping: 0` matters most for the request that had arrived: asking again must not leave
    // two searches side by side.
    expect(await rider.turn('askedFor')).toMatchObject({ isAsking: true, overlapping: 0 });
  });
});

test('a driver who accepts meanwhile is there with the line', async () => {
  await lookUpFares();
  await loseLine(true, book);
  // The driver is assigned while the network is still broken, so the app can learn of it only once
  // the line is back.
  await rider.turn('setPhase', 'DRIVER_ASSIGNED');
  await rider.turn('setNetwork', 'okay');
  await sees('number-plate');
});

test('a request that got lost minutes ago isn’t made again: its rider reads that nothing was booked', async () => {
  await lookUpFares();
  await loseLine(false, book);
  // 180 seconds is past the time in which a lost request is still made again, so the rider returns
  // to the fares and the backend has no search.
  await pass(180_000);
  await rider.turn('setNetwork', 'okay');
  await sees(/^Slide to book \w/);
  expect(toasts()).toContain('CouldNotBookRide');
  expect(await rider.turn('askedFor')).toMatchObject({ isAsking: false });
});

test('a request that got lost at night leads home in the morning, not to last night’s trip', async () => {
  await lookUpFares();
  await loseLine(false, book);
  await act(async () => putAway());
  // Ten hours go by while the app is put away. The network is mended before the app is taken up,
  // so that it comes back with a working line and an old search.
  await rider.turn('advanceClock', 10 * 3_600_000);
  await rider.turn('setNetwork', 'okay');
  await act(async () => takeUp());
  await sees('home_services');
  // The exact list also rules out the toast about a failed booking, which would speak of last
  // night's trip.
  expect(toasts()).toEqual(['NobodyTookLastRide']);
});

test('a backend that goes on failing books nothing, and its rider reads so', async () => {
  await lookUpFares();
  // The request, its cancel and its results all fail with an answer, unlike a dead line. The rider
  // still sees the unheard notice first, and gets the fares back within 40 seconds.
  for (const call of [SELECT, CANCEL, 'GET /estimate/:estimateId/results'])
    backend.answer(call, refusal(500));
  await book();
  await sees(UNHEARD);
  await sees(/^Slide to book \w/, 40_000);
  expect(toasts()).toEqual(['CouldNotBookRide']);
});

test('a boost with other vehicles that the backend fails to take is at hand again', async () => {
  freshApp();
  await settled(openStory('boost'));
  await renderApp();
  if (await rider.sees('open-boost', 1000)) await rider.press('open-boost');
  for (const name of ['suv', 'auto']) await rider.press(`looking_for_rides_vehicle_variant_${name}`);
  // The choice is kept before the boost is sent, to compare it with the draft that is left after
  // the failure.
  const { selectedPricingItemIds: itemIds } = store.getState().lookingForRides.boostDraft;
  backend.answer(SELECT, refusal(500));
  await rider.press('looking_for_rides_boost_click');
  await sees('search-end', 40_000);
  expect(store.getState().lookingForRides.boostDraft.selectedPricingItemIds).toEqual(itemIds);
  // The last cancel has to name an option of the failed boost, so that the backend drops the
  // request it may have taken.
  expect(backend.calls(CANCEL).at(-1)).toContain(itemIds[0]);
});

test('who has called off a request without an answer isn’t back in its search when the backend names it a moment longer', async () => {
  const FLOW = 'GET /frontend/flowStatus';
  await lookUpFares();
  const state = store.getState();
  const estimateId = selectSelectedPricingItems(state)[0]?.id;
  // The answer is put together before booking, from the option and search that the request will be
  // about, so the app has to recognise it as its own.
  const flow = { status: 'WAITING_FOR_DRIVER_OFFERS', estimateId, searchRequestId: selectSearchId(state) };
  await rider.turn('failNext', SELECT, 'answerLost');
  backend.answer(FLOW, noNetwork);
  await book();
  await sees(UNHEARD);
  // The cancel is held open so that the order is certain: the flow status begins to name the old
  // search first, and the cancel succeeds after that. The stage must then stay at the fares
  // through the next 5 seconds.
  const held = backend.hold(CANCEL);
  await rider.press('cancel-search');
  await eventually(() => expect(held).toHaveLength(1));
  backend.answer(FLOW, { currentStatus: { ...flow, validTill: '2030-01-01T00:00:00Z' } });
  held[0]?.answer({ result: 'Success' });
  await pass(5000);
  expect(store.getState().session.bottomSheetStage).toBe('ChooseRide');
});

test.each([
  ['has arrived', true],
  ['got lost', false],
])('who cancels a request that %s gets no driver, and takes another vehicle', async (_, isHeard) => {
  await lookUpFares();
  await loseLine(isHeard, book);
  await rider.press('cancel-search');
  // The cancel is made on a dead line, so the rider is told that it is being checked; the line
  // comes back only after that.
  await eventually(() => expect(toasts()).toContain('CheckingWhetherItWentThrough'));
  await rider.turn('setNetwork', 'okay');
  await sees(/^Slide to book \w/, 60_000);
  expect(await rider.turn('askedFor')).toMatchObject({ isAsking: false });
  expect(toasts()).not.toContain('CouldNotBookRide');
  await rider.press('estimate_sedan');
  await book();
  await isHeardOf();
  // The list holds the new vehicle alone, which shows that the option called off isn't asked for
  // along with it.
  expect(await rider.turn('askedFor')).toMatchObject({ isAsking: true, tierTypes: ['SEDAN'] });
});

/** An ambulance has a fixed fare, and is booked at once. */
async function loseLineToAmbulance(deposit = 'none') {
  freshApp();
  await settled(openStory('home'));
  await rider.turn('setSwitch', 'deposit', deposit);
  await renderApp();
  await rider.turn('setNobodyAnswers', true);
  await pass(3000);
  await act(async () => navigateToStage('Search', 'AMBULANCE_SERVICE'));
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
  await rider.press('confirm-pickup');
  // The test waits for more than one option before booking, and the answer that gets lost is that
  // of confirming a quote, not of the select call used elsewhere.
  await eventually(() => expect(selectPricingItems(store.getState()).length).toBeGreaterThan(1));
  await loseLine(true, book, 'POST /rideSearch/quotes/:quoteId/confirm');
}

test('a deposit that is asked for in a lost answer opens once, and its rider can look at something else', async () => {
  await loseLineToAmbulance('toPay');
  await rider.turn('setNetwork', 'okay');
  const inFront = () => navigationRef.getCurrentRoute()?.name;
  await eventually(() => expect(inFront()).toBe('preBookRideSummary'));
  expect(store.getState().session.isSearchRunning).toBe(false);
  // The rider leaves the deposit by hand. If the lost answer were handled a second time, the
  // summary would come to the front again during the 10 seconds that follow.
  await act(async () => navigate('profileTab_homeScreen'));
  await pass(10_000);
  expect(inFront()).toBe('profileTab_homeScreen');
});

test('an ambulance that was asked for as the line dropped is shown, and its rider cancels it before another', async () => {
  await loseLineToAmbulance();
  await rider.turn('setNetwork', 'okay');
  await pass(10_000);
  expect(await rider.sees(UNHEARD)).toBe(false);
  // The booking is shown as a search under way although its answer was lost, so the rider has
  // something to cancel before asking for another.
  expect(store.getState().session.bottomSheetStage).toBe('LookingForRides');
  await rider.press('cancel-search');
  await eventually(() => expect(store.getState().session.isSearchRunning).toBe(false));
  expect(await rider.turn('askedFor')).toMatchObject({ isAsking: false });
});

describe.each(['velkaRombu', 'ulvo', 'corvane'] as const)('in %s', edition => {
  test('a push about the driver opens the ride, though nobody can tell yet who comes', async () => {
    await lookUpFares(edition);
    await book();
    await isHeardOf();
    // The network breaks before the driver is assigned, so no answer can bring the news and the
    // app knows only what the push says.
    await rider.turn('setNetwork', 'broken');
    await rider.turn('setPhase', 'DRIVER_ASSIGNED');
    await sees(/^A driver has accepted\. We’ll show who comes/);
    expect(store.getState().session.bottomSheetStage).toBe('Home');
    await act(async () => navigate('homeTab_homeScreen'));
    await rider.press('active-ride-pill');
    await sees('unnamed-driver');
    await rider.turn('setNetwork', 'okay');
    await sees('number-plate');
    // The nameless driver has to give way to the real one, not stand beside it.
    expect(await rider.sees('unnamed-driver')).toBe(false);
  });
});

// The last column says whether the rider also cancels while the line is dead. In that row the
// booking stands all the same, as the cancel comes too late.
test.each([
  ['has arrived', true, false],
  ['got lost', false, false],
  ['has arrived, and is called off too late,', true, true],
])('a ride for later whose request %s is booked once', async (_, isHeard, isCalledOff) => {
  freshApp();
  await settled(openStory('home'));
  await rider.turn('setSwitch', 'laterIsOffered', true);
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  for (const id of ['home_where_are_you_going', 'schedule-pill', 'search_intercity_date_picker_done'])
    await rider.press(id);
  await rider.press('saved-place-Work');
  await pass(3000);
  await rider.press('confirm-pickup');
  await sees('fare_sedan');
  await loseLine(isHeard, book);
  await sees(/^No connection\. Your ride may be booked/);
  if (isCalledOff) await rider.press('cancel-search');
  await rider.turn('setNetwork', 'okay');
  await sees('driver-comes-later');
  expect(toasts()).not.toContain('CouldNotBookRide');
  // A request that arrived and is then made again would show up here as two rides for later, and
  // one that was dropped as none.
  expect(mockBookings.others().filter(({ isForLater }) => isForLater)).toHaveLength(1);
});
