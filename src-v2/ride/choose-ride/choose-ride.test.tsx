/*
 * Drives the rendered app against a mock backend, from the home screen to the fares and on to a
 * booking, and checks both what the rider sees and which requests went out. `openFares` starts a
 * story and confirms a pickup, and `changePreferences` then goes through the filter sheet. Faults
 * that the app must meet from its start go into the `before` callback of `openFares`, while delays
 * for a later request are set once the fares are there. The classic design books with a slide and
 * Ferrox with a button, so the test ids depend on the story.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { getJsonItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import * as rideOffers from '@/devtools/mock-backend/offers/ride-offers';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { doWithoutFinger, rider, tapTwice } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { DEFAULT_RIDE_PREFERENCES, type RidePreferences } from '../preferences/preference-rules';
import { commitPreferences } from '../preferences/preferences-slice';
import { selectSearch } from '../search/record/search-selectors';
import { chooseOffer } from './coupons/coupon-actions';

const SEARCH = 'POST /rideSearch';
const SELECT = 'POST /estimate/:id/select2';

jest.setTimeout(120_000);
// The `pure` entry of the testing library registers no cleanup of its own, so without this line a
// rendered app would stay mounted into the next test.
afterEach(cleanupAsync);

/**
 * Runs `before` between the start of the story and the first render, so that its faults and
 * switches are in place before the app asks for anything. It returns right after the pickup is
 * confirmed and doesn't wait for fares, which is why callers look for `fare_sedan` or another card
 * first.
 */
async function openFares(story: string, before?: () => unknown) {
  await startStory(story);
  turn('setNobodyAnswers', true);
  before?.();
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  await rider.press('saved-place-Work');
  await pass(3000);
  await rider.press('confirm-pickup');
}

/**
 * Opens the filter sheet, presses the given ids in order and closes with Update. Each preference
 * press is a toggle: `preference_autoAssign` switches off what was on. To save for later rides,
 * the id of the checkbox has to be among the presses, before Update.
 */
async function changePreferences(...presses: string[]) {
  await rider.sees('fare_sedan', 10_000);
  for (const id of ['estimates_filter_button', ...presses, 'update_preferences']) await rider.press(id);
}

test.each([
  ['is refused', refusal(500), /^It’s us, not you/],
  ['gets no answer, on a line that the phone calls connected', noNetwork, /^Check your connection and try/],
])('what is said of fares when the search %s', async (_, fault, said) => {
  await openFares('home', () => backend.answer(SEARCH, fault));
  expect(await rider.sees(said, 30_000)).toBe(true);
});

// Both designs run the same two tests. They differ in the control that books and in the id of the
// checkbox that keeps the preferences.
describe.each([
  ['business-rider', () => rider.slide('slide-to-confirm'), 'save_preferences'],
  ['ferrox-business', () => rider.press('ferrox_confirm_button'), 'ferrox_save_preference_checkbox'],
])('%s', (story, book, saveBox) => {
  test('a failed search is retried, and expired fares are renewed with the rider’s wishes', async () => {
    await openFares(story, () => turn('failNextSearch'));
    await rider.press('search-retry');
    await changePreferences('preference_business', 'preference_autoAssign');
    // Without the save box the wishes count for this search alone, so nothing may have reached the
    // device.
    expect(getJsonItem('RIDE_PREFERENCES', null)).toBeNull();

    turn('expireNextSelect');
    await book();
    // The three are the search that failed, its retry, and the renewal after the select was told
    // that the fares had expired. Changing these two preferences adds none, unlike transit in the
    // next test.
    await eventually(() => expect(backend.calls(SEARCH)).toHaveLength(3));
    expect(toasts()).toContain('Updatingfarestogetyouthelatestprices');
    await pass(3000);
    await book();
    expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
    // The last select is the one made with the renewed fares, so it shows that the wishes outlived
    // the renewal. `autoAssignEnabled` is false because the press above switched it off.
    expect(backend.bodies(SELECT).at(-1)).toMatchObject({
      billingCategory: 'BUSINESS',
      autoAssignEnabled: false,
    });
  });

  test('transit searches anew, and is kept on the device when the rider says so', async () => {
    await openFares(story);
    await changePreferences('preference_transit', saveBox);
    expect(await rider.sees('journeys-among-estimates', 10_000)).toBe(true);
    // The first search is the one on opening, without transit. Switching transit on needs other
    // results, so Update sends a second search.
    expect(backend.bodies(SEARCH).map(({ contents }) => contents.doMultimodalSearch)).toEqual([false, true]);
    expect(getJsonItem('RIDE_PREFERENCES', null)).toMatchObject({ isTransitEnabled: true });
  });
});

test('a rider whose pickup time passes while they search is told so', async () => {
  // This refusal has a text of its own. A plain 500, as in the first test, reads “It’s us, not
  // you” instead.
  const late = refusal(400, 'INVALID_REQUEST', 'Ride time should only be future time');
  await openFares('home', () => backend.answer(SEARCH, late));
  expect(await rider.sees(/^That pickup time has passed$/, 10_000)).toBe(true);
});

test('business is not offered without a verified profile, and a single option is booked from its own card', async () => {
  await openFares('home', () => turn('setSwitch', 'hasOneTier', true));
  await rider.sees('fare_auto_rickshaw', 10_000);
  await rider.press('estimates_filter_button');
  expect(await rider.sees('preference_pet', 1000)).toBe(true);
  // The pet row has been seen by now, so the sheet is open and the missing business row can't be
  // put down to a sheet that is still on its way.
  expect(await rider.sees('preference_business')).toBe(false);
  await rider.press('update_preferences');
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
});

describe('among the fares of an ordinary ride', () => {
  const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';

  test('an ambulance is booked only once the rider has picked which', async () => {
    await openFares('mixed-fares');
    await rider.press('estimate_ambulance_services');
    expect(await rider.sees('choose_ride_ambulance_item_icu_ambulance', 1000)).toBe(true);
    await rider.slide('slide-to-confirm');
    // Gives a wrongly accepted slide two seconds to bring up the confirmation, as its absence
    // would prove nothing right after the slide.
    await pass(2000);
    expect(await rider.sees('ambulance-ride-confirm-button')).toBe(false);
    await rider.press('choose_ride_ambulance_item_icu_ambulance');
    await rider.slide('slide-to-confirm');
    expect(await rider.sees('ambulance-to-come', 5000)).toBe(true);
    expect(screen.getByTestId('ambulance-to-come')).toHaveTextContent(/^ICU ambulance.*ventilator/);
    await rider.press('ambulance-ride-confirm-button');
    await eventually(() => expect(backend.calls(CONFIRM)).toHaveLength(1));
    // `CONFIRM` matches whatever quote id is in the path, while the recorded call holds the real
    // one, and so tells which ambulance was booked.
    expect(backend.calls(CONFIRM)[0]).toContain('ambulance_ventilator');
    // The booking has to end within this test.
    await pass(5000);
  });

  test('a cab by the hour says so, with its own hours, and is never chosen for the rider', async () => {
    await openFares('mixed-fares');
    expect(await rider.sees(/^By the hour · 2 hours, 20 km$/, 10_000)).toBe(true);
    // The toggle is there while the hourly cab isn't chosen. Had that cab been preselected, the
    // toggle would be missing, as it is after the press below.
    expect(await rider.sees('suggested_pickup_toggle', 5000)).toBe(true);
    await rider.press(/^By the hour/);
    // From another pickup there is only the plain sedan.
    expect(await rider.sees('suggested_pickup_toggle')).toBe(false);
    await rider.slide('slide-to-confirm');
    expect(await rider.sees('ride-summary', 5000)).toBe(true);
    // The chosen card promised 2 hours and 20 km, so a summary with 1 hr or 10 km would describe
    // some other package.
    expect(await rider.sees(/^1 hr$|^10 km$/)).toBe(false);
  });
});

test('the slide books once for who presses it with a switch, and a tap books nothing', async () => {
  await openFares('home');
  await rider.sees('fare_sedan', 10_000);
  await rider.press('slide-to-confirm');
  await pass(1000);
  expect(backend.calls(SELECT)).toEqual([]);
  // Works the slide without a drag, which is how a switch reaches it. The plain press above must
  // leave the list of selects empty, so the single select at the end comes from this step.
  await doWithoutFinger('slide-to-confirm');
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
  expect(backend.calls(SELECT)).toHaveLength(1);
});

test('a tip that is chosen for the rider is part of the fare that they see', async () => {
  const key = 'new_feature_flags_by_app';
  // Read before the story starts, so that the last line can put the same flags back for the tests
  // that follow.
  const flags = String(turn('remoteValue', key));
  const withTip = JSON.stringify({ velkaRombu: { preSelectedSmartTip: true } });
  await openFares('home', () => turn('setRemoteValue', key, withTip));
  expect(await rider.sees(/^Includes a tip of ₹30$/, 10_000)).toBe(true);
  await rider.slide('slide-to-confirm');
  await rider.sees('looking-for-rides', 10_000);
  // The amount that is sent has to be the ₹30 that the rider was shown, although they never
  // touched the tip.
  expect(backend.bodies(SELECT)).toMatchObject([{ customerExtraFeeWithCurrency: { amount: 30 } }]);
  turn('setRemoteValue', key, flags);
});

test('Ferrox books once and in cash when the rider chose cash beside a default card', async () => {
  await openFares('ferrox-fares');
  await rider.press('ferrox_payment_bar');
  await rider.press('ferrox_payment_option_cash');
  await rider.sees('fare_sedan', 10_000);
  await tapTwice('ferrox_confirm_button');
  await rider.sees('looking-for-rides', 10_000);
  // In `toMatchObject` an array must also agree in length, so this one entry proves that two taps
  // sent a single select. The offer `welcome` goes along without a press by the rider.
  expect(backend.bodies(SELECT)).toMatchObject([
    { paymentInstrument: { instrumentType: 'Cash' }, selectedOfferId: 'welcome' },
  ]);
});

test.each([
  ['home', 'payment_methods_click', 'cash_payment_option'],
  ['ferrox-fares', 'ferrox_payment_bar', 'ferrox_payment_option_cash'],
])('%s: while a ride is being booked, how it is paid can’t be changed', async (story, row, cash) => {
  await openFares(story, () => turn('setSwitch', 'enableStripePayments', true));
  await rider.sees('fare_sedan', 10_000);
  // Holds the answer back for five seconds, so that the press on the payment row falls between the
  // request and its answer. The booking must still succeed afterwards.
  backend.delay(SELECT, 5000);
  await (story === 'home' ? rider.slide('slide-to-confirm') : rider.press('ferrox_confirm_button'));
  await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
  await rider.press(row);
  expect(await rider.sees(cash, 1000)).toBe(false);
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
});

test('a card that is listed only while a ride is booked in cash doesn’t take over', async () => {
  await openFares('ferrox-fares');
  // Chooses cash first, then opens the bar again and goes to add a card, so cash is the rider's
  // choice at the moment the card comes in.
  for (const id of ['bar', 'option_cash', 'bar', 'option_add']) await rider.press(`ferrox_payment_${id}`);
  await rider.sees('stand-in-card-amex', 5000);
  // Has to come before the card is pressed: the list of cards then can't be fetched, and the new
  // card stays unlisted until the booking is under way.
  backend.answer('GET /payment/methods', refusal(502));
  await rider.press('stand-in-card-amex');
  await pass(3000);
  backend.delay(SELECT, 12_000);
  await rider.press('ferrox_confirm_button');
  await eventually(() => expect(backend.sent(SELECT)).toHaveLength(1));
  backend.answer('GET /payment/methods');
  // The select takes 12 seconds and this waits 10, so the bar is looked at while the booking is
  // still open but the list of cards has had time to arrive.
  await pass(10_000);
  expect(screen.getByTestId('ferrox_payment_bar')).toHaveTextContent(/Cash/);
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
});

test('Ferrox marks a card that has run out, and leads to where it can be deleted', async () => {
  // The card ran out at the end of 12/2020, which the sheet shows as “Expired 12/20”. It is the
  // default card as well, so being the default doesn't spare it the mark.
  const card = { cardId: 'old', brand: 'visa', last4: '1231', expMonth: 12, expYear: 2020 };
  const methods = { list: [card], defaultPaymentMethodId: 'old' };
  await openFares('ferrox-fares', () => backend.answer('GET /payment/methods', methods));
  await rider.press('ferrox_payment_bar');
  expect(await rider.sees(/^Expired 12\/20$/, 5000)).toBe(true);
  await rider.press('manage_payment_methods');
  expect(await rider.sees('payment-methods', 5000)).toBe(true);
});

test('Ferrox takes a code also where the ride has hidden offers alone', async () => {
  // The real function is taken out before the spy replaces it. If the mock called
  // `rideOffers.rideOffersOf` instead, it would call itself without end.
  const { rideOffersOf } = rideOffers;
  const spy = jest.spyOn(rideOffers, 'rideOffersOf').mockImplementation((...ride) => {
    const offers = rideOffersOf(...ride);
    // With `autoApply` off as well, no offer is selected beforehand, and the `weekend` in the
    // select can only come from the code that is typed.
    const hidden = offers?.offerListResp.map(offer => ({ ...offer, isHidden: true, autoApply: false }));
    return offers && hidden && { ...offers, offerListResp: hidden };
  });
  await openFares('ferrox-fares');
  await rider.sees('fare_sedan', 10_000);
  await rider.press('ferrox_offer_bar');
  await rider.type('coupon-sheet-input', 'weekend');
  await rider.press('coupon-sheet-apply-button');
  await pass(2000);
  await rider.press('ferrox_confirm_button');
  await rider.sees('looking-for-rides', 10_000);
  expect(backend.bodies(SELECT)).toMatchObject([{ selectedOfferId: 'weekend' }]);
  spy.mockRestore();
});

test('fares that expire at “gate or queue” are renewed, and nothing is booked', async () => {
  await openFares('airport');
  await rider.press('estimate_sedan');
  await rider.slide('slide-to-confirm');
  await rider.press('choose_trip_mode_option_RideOtp');
  // Sixteen minutes pass while the question is still open, which is enough for the fares to run
  // out. Confirming then has to lead back to fresh fares: a second search and no confirmed quote.
  await rider.turn('advanceClock', 16 * 60_000);
  await pass(1000);
  await rider.press('confirm_trip_mode');
  expect(await rider.sees('estimate_sedan', 10_000)).toBe(true);
  await eventually(() => expect(backend.calls(SEARCH)).toHaveLength(2));
  expect(backend.calls('POST /rideSearch/quotes/:id/confirm')).toEqual([]);
});

test('a pickup time that is picked at “gate or queue” is searched for with the same offer, and is “now” once it has passed', async () => {
  await openFares('airport');
  await rider.press('estimate_sedan');
  // Sets the offer through the action rather than the coupon sheet. `act` lets React finish the
  // updates that follow from it before the slide.
  await act(async () => chooseOffer('weekend'));
  await rider.slide('slide-to-confirm');
  await rider.press('choose_trip_mode_option_RideOtp');
  await rider.press('ride_header_schedule');
  await rider.press('search_intercity_date_picker_done');
  await eventually(() => expect(backend.calls(SEARCH)).toHaveLength(2));
  expect(await rider.sees('fare_sedan', 10_000)).toBe(true);
  const { startTime } = backend.bodies(SEARCH).at(-1)?.contents ?? {};
  // Compared with the clock of the mock backend, the one that `advanceClock` moves further down.
  // If no search had a start time, `Date.parse` would give NaN and the comparison would fail.
  expect(Date.parse(startTime)).toBeGreaterThan(mockClock.now());
  // The renewed fares can arrive before the offer is selected again, hence the waiting.
  await eventually(() => expect(selectSearch(store.getState()).selectedOfferId).toBe('weekend'));
  expect(await rider.sees(/^Now$/)).toBe(false);
  await rider.turn('advanceClock', 31 * 60_000);
  expect(await rider.sees(/^Now$/, 5000)).toBe(true);
});

test('a pickup time that passes while its rider still looks for a place is “now”', async () => {
  await startStory('home');
  await renderApp();
  for (const id of ['home_where_are_you_going', 'schedule-pill', 'search_intercity_date_picker_done'])
    await rider.press(id);
  expect(await rider.sees(/^Now$/)).toBe(false);
  // The app's last answers from its start have come by then: each would make it look at the time.
  await pass(6000);
  // Moves the system time without firing a timer, so the label has to change through the app's own
  // regular look at the time. The 1100 ms below leave room for one look per second.
  jest.setSystemTime(Date.now() + 31 * 60_000);
  expect(await rider.sees(/^Now$/, 1100)).toBe(true);
});

test('a booked ride that nobody has taken is given up only once the rider has chosen between “gate or queue”', async () => {
  const CANCEL = 'POST /rideBooking/:id/cancel';
  // A function, because it is called only once the story has started: the 18 minutes then count
  // from the clock as that story has it.
  const startTime = () => mockClock.iso(18 * 60_000);
  await openFares('airport', () => mockBookings.bookForLater({ ...mockTrip.get(), startTime: startTime() }));
  await rider.press('estimate_sedan');
  await rider.slide('slide-to-confirm');
  await rider.press('choose_trip_mode_option_RideOtp');
  expect(backend.calls(CANCEL)).toEqual([]);
  await rider.press('confirm_trip_mode');
  await rider.press('replace-ride');
  await eventually(() => expect(backend.calls('POST /rideSearch/quotes/:id/confirm')).toHaveLength(1));
  // Read without waiting: by the time the new ride is confirmed, the old one must have been given
  // up, and once only.
  expect(backend.calls(CANCEL)).toHaveLength(1);
  await pass(5000);
});

test('the taxi queue can be booked beside drivers’ offers for the same car', async () => {
  // Goes through the JSON text to reach the flag at any depth. `"fetchAllGateFareProduct":true`
  // becomes `"fetchAllGateFareProduct":false`, and all else stays as it was. The slide then books
  // the queue's quote at once, without the “gate or queue” question.
  const soldApart = (answer: unknown) =>
    JSON.parse(JSON.stringify(answer).replace(/("fetchAllGateFareProduct":)true/g, '$1false'));
  await openFares('airport', () => backend.reword(soldApart));
  await rider.press('estimate_sedan');
  await pass(1000);
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(backend.calls('POST /rideSearch/quotes/:id/confirm')).toHaveLength(1));
  expect(backend.calls(SELECT)).toEqual([]);
  await pass(5000);
});

describe('while the fares are renewed', () => {
  const renew = (pickupTime?: string) =>
    act(async () => {
      // The time is set ahead of the retry, so that the search which the retry starts can already
      // carry it.
      if (pickupTime) dispatch(sessionActions.setPickupTime(pickupTime));
      dispatch(sessionActions.setRetrySearch(true));
    });

  test('another pickup time is searched for, too', async () => {
    await openFares('home');
    await rider.sees('fare_sedan', 10_000);
    backend.delay(SEARCH, 5000);
    const [first, last] = [24, 30].map(hours => new Date(Date.now() + hours * 3_600_000).toISOString());
    await renew(first);
    // One second into a search that takes five, the first renewal is still open when the second
    // time is set. Only the last search counts below, and it must ask for the time 30 hours ahead,
    // not 24.
    await pass(1000);
    await renew(last);
    await pass(10_000);
    expect(backend.bodies(SEARCH).at(-1)?.contents.startTime).toBe(last);
  });

  test('a pet that comes along isn’t forgotten', async () => {
    await openFares('home');
    await rider.sees('fare_sedan', 10_000);
    backend.delay(SEARCH, 8000);
    await renew();
    // The old fares stay on screen during the eight seconds of the renewal, so the preference
    // changes while a search is open. The select must carry it after the new fares have come in.
    await changePreferences('preference_pet');
    await pass(10_000);
    await rider.slide('slide-to-confirm');
    await rider.press('pet-ride-confirm-button');
    expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
    expect(backend.bodies(SELECT)).toMatchObject([{ isPetRide: true }]);
  });
});

test('who is elsewhere by the time they agree to take a pet confirms their pickup anew', async () => {
  await openFares('home');
  await changePreferences('preference_pet');
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('pet-ride-confirm-button', 10_000)).toBe(true);
  await rider.turn('leaveForElsewhere');
  await rider.press('pet-ride-confirm-button');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  // `leaveForElsewhere` came between the slide and the consent, so the consent must not send a
  // select for the old pickup.
  expect(backend.sent(SELECT)).toEqual([]);
});

describe('a ride for later', () => {
  /** Fares for tomorrow, for a rider with a standing preference. */
  async function openFaresForTomorrow(
    preference: Partial<RidePreferences>,
    story = 'home',
    isOffered = false,
  ) {
    await startStory(story);
    turn('setSwitch', 'laterIsOffered', isOffered);
    commitPreferences({ ...DEFAULT_RIDE_PREFERENCES, ...preference }, true);
    await renderApp();
    await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
    await rider.press('saved-place-Work');
    await pass(3000);
    // Set after the place is chosen and before the pickup is confirmed, so the very first search
    // is for 24 hours from now. The preference is committed before rendering, as the app would
    // find it from an earlier ride.
    dispatch(sessionActions.setPickupTime(new Date(Date.now() + 86_400_000).toISOString()));
    await rider.press('confirm-pickup');
    expect(await rider.sees(/^Slide to book/, 10_000)).toBe(true);
  }

  test('isn’t booked for now because its rider likes to see public transport, too', async () => {
    await openFaresForTomorrow({ isTransitEnabled: true });
    const [{ contents }] = backend.bodies(SEARCH);
    expect(Date.parse(contents.startTime)).toBeGreaterThan(Date.now());
    await changePreferences('preference_autoAssign');
    expect(await rider.sees('preference_transit')).toBe(false);
    // Transit is left out for this ride only. Updating another preference must not wipe the
    // standing wish from the device.
    expect(getJsonItem('RIDE_PREFERENCES', null)).toMatchObject({ isTransitEnabled: true });
    await rider.slide('slide-to-confirm');
    expect(await rider.sees(/^Pickup on /, 10_000)).toBe(true);
  });

  test('from the taxi queue is looked at as a whole before it is booked', async () => {
    await openFaresForTomorrow({}, 'airport', true);
    await rider.press('estimate_sedan');
    await rider.slide('slide-to-confirm');
    await rider.press('choose_trip_mode_option_RideOtp');
    await rider.press('confirm_trip_mode');
    expect(await rider.sees('ride-summary', 5000)).toBe(true);
    // The slide and the choice of the queue lead to the summary alone. The ride is booked by the
    // button on it.
    expect(backend.calls('POST /rideSearch/quotes/:id/confirm')).toEqual([]);
    await rider.press('book-summary');
    expect(await rider.sees('scheduled-ride', 10_000)).toBe(true);
  });

  test('can still be chosen after a look at the fares for now with public transport', async () => {
    await openFares('home', () =>
      commitPreferences({ ...DEFAULT_RIDE_PREFERENCES, isTransitEnabled: true }, true),
    );
    await rider.sees('fare_sedan', 10_000);
    await rider.press('stage-back');
    expect(await rider.sees('schedule-pill', 5000)).toBe(true);
    // Goes back to the fares by setting the stage directly, with no new press on the pickup. The
    // journeys must be there again, so looking at the fares once hasn't used up the preference.
    dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
    expect(await rider.sees('journeys-among-estimates', 10_000)).toBe(true);
  });

  test('asks its rider to agree to nothing about a pet of which its driver isn’t told', async () => {
    await openFaresForTomorrow({ isPetRide: true });
    await rider.sees('fare_sedan', 10_000);
    // For a ride now, the same preference brings up `pet-ride-confirm-button` after the slide.
    // Here the slide must lead straight on to the pickup time.
    await rider.slide('slide-to-confirm');
    expect(await rider.sees(/^Pickup on /, 10_000)).toBe(true);
  });
});
