/*
 * Exercises boosting a running search: calling off the drivers asked so far, then asking again
 * with other vehicles or a tip. The first block feeds plain values to the two pure functions
 * behind the button and the vehicle list. The second block starts each test from a fresh app,
 * opens the boost story against the mock backend, and presses the button, often while a call fails
 * or the network is down. What the store holds is then compared with what the backend was asked
 * for, since the two must agree after each outcome.
 */
import { act, screen } from '@testing-library/react-native/pure';
import { appMonitor } from '@/app/log/app-monitor';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { storePaymentMethod } from '@/payments/cards/saved-cards';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider, tapTwice } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { faults } from '@/testing/ways/way';
import { selectSearch, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { boostPlanOf, toggleVehicleSelection } from './boost-plan';

/**
 * A search is called off by its estimate, or by its booking once the rider waits for the next
 * driver. The tests make these calls fail separately.
 */
const CANCEL = 'POST /estimate/:estimateId/cancel';
const CANCEL_BOOKING = 'POST /rideBooking/:id/cancel';
const SELECT = 'POST /estimate/:estimateId/select2';
const BOOST = 'looking_for_rides_boost_click';

describe('the boost button', () => {
  const search = { pricingItems: [{ id: 'a' }, { id: 'b' }], selectedItemIds: ['a'], customerTip: 10 };
  // The second row shows the order and the filter: the draft b, gone, a becomes a, b, because the
  // ids follow the pricing items and an id without an item drops out. A tip of 0 becomes undefined
  // in the third row.
  test.each([
    ['nothing changed', ['a'], 10, {}, ['BoostSearch', true, { itemIds: ['a'], tip: 10 }]],
    ['a vehicle more', ['b', 'gone', 'a'], 10, {}, ['BoostSearch', false, { itemIds: ['a', 'b'], tip: 10 }]],
    ['the tip taken back', ['a'], 0, { isEdit: true }, ['Submit', false, { itemIds: ['a'] }]],
    ['an edit without a change', ['a'], 10, { isEdit: true }, ['Done', false, undefined]],
    ['a retry', ['a'], 10, { isRetry: true }, ['BoostSearch', false, { itemIds: ['a'], tip: 10 }]],
  ])('%s', (_, ids, tipAmount, { isEdit, isRetry }: { isEdit?: boolean; isRetry?: boolean }, expected) => {
    const draft = { selectedPricingItemIds: ids, tipAmount, baselinePricingItemIds: ids, pressedIds: [] };
    const { textKey, isDisabled, boost } = boostPlanOf(
      draft,
      { ...search, isEditClicked: isEdit },
      !!isRetry,
    );
    // toEqual treats a missing key like one that is undefined, so the row without a tip matches a
    // boost whose tip is undefined.
    expect([textKey, isDisabled, boost]).toEqual(expected);
  });

  test('the last vehicle can’t be unticked', () => {
    const ids = ['a'];
    // toBe asks for the very same array, not an equal copy. With a single choice the rule is
    // different: pressing the ticked vehicle empties the list, and another one replaces it.
    expect(toggleVehicleSelection(ids, 'a', true)).toBe(ids);
    expect([toggleVehicleSelection(ids, 'a', false), toggleVehicleSelection(ids, 'b', false)]).toEqual([
      [],
      ['b'],
    ]);
  });
});

describe('one search at a time', () => {
  jest.setTimeout(120_000);
  beforeEach(freshApp);

  // Both values come from the store's search record. A missing tip counts as 0, so it compares
  // equal to the one in "before".
  const onScreen = () => ({
    tierTypes: selectSelectedPricingItems(store.getState()).map(item => item.serviceTierType),
    tip: selectSearch(store.getState()).customerTip ?? 0,
  });
  const before = { tierTypes: ['AUTO_RICKSHAW'], tip: 0 };
  // The hatchback is ticked without being pressed in draftBoost, which only adds the SUV and takes
  // the auto out.
  const boosted = { tierTypes: ['HATCHBACK', 'SUV'], tip: 20 };

  async function openBoost() {
    await startStory('boost');
    await renderApp();
    // The sheet may have opened by itself already.
    if (await rider.sees('open-boost', 1000)) await rider.press('open-boost');
  }
  /** Takes the first vehicle out, so the estimate to call off is not among those asked for next. */
  async function draftBoost() {
    await openBoost();
    await rider.press('slider_clicked_1');
    for (const name of ['suv', 'auto']) await rider.press(`looking_for_rides_vehicle_variant_${name}`);
  }
  async function pressTwice(button = BOOST) {
    // The second tap stands for an impatient rider and must not start a second search.
    await tapTwice(button);
    await pass(3000);
  }
  async function expectBoosted() {
    expect(await rider.sees('boost-info')).toBe(true);
    expect(onScreen()).toEqual(boosted);
    // However often a call was repeated, exactly one new search may result, and it may not overlap
    // with the old one.
    expect(turn('askedFor')).toMatchObject({ ...boosted, isAsking: true, made: 1, overlapping: 0 });
  }

  test('who hears the app isn’t told that they are at home when a driver has been found', async () => {
    await openBoost();
    // Clearing the spy makes only what is said from here on count.
    const said = jest.spyOn(screenReader, 'announce').mockClear();
    await act(async () => turn('setPhase', 'DRIVER_ASSIGNED'));
    expect(await rider.sees('start-code', 20_000)).toBe(true);
    // The stage does go back to Home, so the check below covers the moment at which the home
    // screen could be announced.
    expect(store.getState().session.bottomSheetStage).toBe('Home');
    expect(said.mock.calls.flat()).not.toContain('Home Screen');
  });

  test('a booking that waits for its next driver is cancelled before others are asked', async () => {
    await draftBoost();
    const bookingId = scenarioEngine.getState().bookingId ?? '';
    await act(async () => {
      // With an awaited booking and no confirmed estimate, the boost has to cancel the booking.
      changeRider.setAwaitedBookingId(bookingId);
      changeRider.setConfirmedEstimateId(null);
    });
    // A refused cancellation must leave the old search as it was and ask nobody new, or two
    // searches would run side by side.
    backend.answer(CANCEL_BOOKING, refusal(400));
    await pressTwice();
    expect([onScreen(), toasts().at(-1)]).toEqual([before, 'FailedtochangenPleaseretry']);
    expect(turn('askedFor')).toMatchObject({ ...before, isAsking: true, made: 0 });

    backend.answer(CANCEL_BOOKING);
    await pressTwice();
    await expectBoosted();
    expect(backend.sent(CANCEL_BOOKING).at(-1)?.call).toContain(bookingId);
    // Ten seconds later the sheet must still be there: the end of the old booking may not end the
    // new search.
    await pass(10_000);
    expect(await rider.sees('looking-for-rides')).toBe(true);
  });

  test.each(faults)('calling off fails with %s', async fault => {
    await draftBoost();
    turn('failNext', CANCEL, fault);
    await pressTwice();
    await expectBoosted();
  });

  test('who loses their line for a moment while the drivers are called off doesn’t wait for nobody', async () => {
    await draftBoost();
    // The backend carries out the cancellation and only its answer gets lost, so the app can't
    // tell at first whether drivers are still asked.
    turn('failNext', CANCEL, 'answerLost');
    await rider.press(BOOST);
    turn('setNetwork', 'broken');
    await pass(10_000);
    turn('setNetwork', 'okay');
    await pass(10_000);
    await expectBoosted();
  });

  test.each([
    ['drivers were called off is offered the boost again with the line', false],
    ['drivers were not called off keeps them', true],
  ])('who has no line for a minute, and whose %s', async (_, isAsking) => {
    await draftBoost();
    // Breaking the network before the press keeps the cancellation from arriving, so the drivers
    // stay. Otherwise it arrives and its answer is lost.
    if (isAsking) turn('setNetwork', 'broken');
    else turn('failNext', CANCEL, 'answerLost');
    await rider.press(BOOST);
    turn('setNetwork', 'broken');
    await pass(60_000);
    expect([await rider.sees('looking-for-rides'), turn('askedFor')]).toMatchObject([true, { isAsking }]);
    turn('setNetwork', 'okay');
    await pass(15_000);
    // Once the line is back, the sheet follows the backend: the retry sheet if nobody is asked any
    // more, the waiting sheet if they still are. The boost isn't sent by itself, hence made: 0.
    expect([await rider.sees('search-end'), turn('askedFor')]).toMatchObject([
      !isAsking,
      { isAsking, made: 0 },
    ]);
    await pressTwice(isAsking ? BOOST : 'search-again');
    await expectBoosted();
  });

  test.each(faults)('asking anew fails with %s', async fault => {
    await draftBoost();
    turn('failNext', SELECT, fault);
    await pressTwice();
    await expectBoosted();
  });

  test.each([
    // For two minutes the same request is made again.
    ['gets no answer', noNetwork, 150_000],
    ['is refused', refusal(400, 'INVALID_REQUEST'), 0],
  ])('when asking anew %s for good, the retry sheet holds the draft', async (_, answer, withinMs) => {
    await draftBoost();
    // The price is cut from the button's text, after "@ ", to compare it later with the fare shown
    // for the new search.
    const fare = String(screen.getByText(/Boost search @/).props.children).split('@ ')[1] ?? '';
    backend.answer(SELECT, answer);
    await pressTwice();
    // A boost that failed leaves the search record unchanged; only the draft holds the new choice.
    expect([await rider.sees('search-end', withinMs), onScreen()]).toEqual([true, before]);
    backend.answer(SELECT);
    await pressTwice('search-again');
    await expectBoosted();
    expect(screen.getByTestId('searched-fare').props.accessibilityLabel).toBe(`Fare ${fare}`);
  });

  test('with a pet, only vehicles that take it can be added', async () => {
    await openBoost();
    const areOffered = () =>
      ['auto', 'suv', 'bike_taxi'].map(
        name => !!screen.queryByTestId(`looking_for_rides_vehicle_variant_${name}`),
      );
    expect(areOffered()).toEqual([true, true, true]);
    // The wish itself can't change while drivers are asked.
    act(() => {
      dispatch(sessionActions.setBottomSheetStage({ stage: 'ChooseRide' }));
      dispatch(sessionActions.setIsPetRide(true));
      dispatch(sessionActions.setBottomSheetStage({ stage: 'LookingForRides' }));
    });
    // The options are worked out anew from the wish in the session, so the bike taxi goes without
    // a new search.
    expect(areOffered()).toEqual([true, true, false]);
  });

  test('a boost counts as no further request for quotes', async () => {
    const logged = jest.spyOn(appMonitor, 'addEvent');
    await draftBoost();
    await pressTwice();
    await expectBoosted();
    expect(logged.mock.calls.map(([, name]) => name)).not.toContain('VR_USER_REQUEST_QUOTES');
  });

  test('a driver who accepts between the two calls gets the ride, as it was asked for', async () => {
    await draftBoost();
    // The driver accepts while the cancellation is being answered, and the answer still says
    // success. The app may not rely on that answer alone.
    backend.answer(CANCEL, () => {
      scenarioEngine.setState('DRIVER_ASSIGNED');
      return { result: 'Success' };
    });
    await rider.press(BOOST);
    expect(await rider.sees('ride-screen', 10_000)).toBe(true);
    expect(turn('askedFor')).toMatchObject({ ...before, made: 0 });
  });

  test('a ride by card stays one when it is boosted', async () => {
    await draftBoost();
    await rider.turn('setSwitch', 'enableStripePayments', true);
    act(() => storePaymentMethod({ cardId: 'card-visa', brand: 'visa' }));
    await pressTwice();
    // The list must match in length too, so this also proves that two taps sent a single request.
    expect(backend.bodies(SELECT)).toMatchObject([
      { paymentMethodId: 'card-visa', paymentInstrument: { instrumentType: 'Card' } },
    ]);
  });

  test('a boost by vehicles alone counts, and its edit waits for the ring', async () => {
    await openBoost();
    await pressTwice();
    expect(await rider.sees(/No tip added/)).toBe(true);
    await rider.press('looking_for_rides_boost_edit');
    expect(await rider.sees('boost-card')).toBe(false);
    await pass(14_000);
    await rider.press('looking_for_rides_boost_edit');
    expect(await rider.sees(/^Done$/)).toBe(true);
    await rider.press(BOOST);
    await rider.press('looking_for_rides_boost_edit');
    // The last press on edit comes right after "Done", which starts the wait again, so the card
    // stays shut. One select call in all shows that "Done" sent nothing.
    expect([await rider.sees('boost-card'), backend.calls(SELECT).length]).toEqual([false, 1]);
  });
});
