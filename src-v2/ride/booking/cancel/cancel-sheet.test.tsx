/*
 * Plays the cancel sheet in the whole app against the mock backend, from the button that opens it
 * to what the rider reads afterwards. A test starts a story, sets phases or answers, renders the
 * app and presses as a rider would. `softCancel` tells the fee and `cancel` ends the ride or, with
 * `reallocate`, asks for another driver. The outcome is read from the screen, the requests sent,
 * the toasts and the open sheet in the store.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, cleanupAsync, fireEvent, screen, within } from '@testing-library/react-native/pure';
import type { ReactTestInstance } from 'react-test-renderer';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { CARD } from '@/devtools/mock-backend/ride/settlement';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { backend, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { closeRideSheet, openRideSheet, selectOpenSheet } from '../../shared/open-sheet';

// Importing from `pure` turns off the automatic cleanup, so each test has to unmount its app here.
afterEach(cleanupAsync);

test.each([
  ['driver-on-the-way', 'classic_cancel_trip_btn', true],
  ['ride-zone', 'pickup_zone_cancel_trip_btn', false],
])(
  'in the story %s, the cancel sheet speaks of a driver only if one is awaited',
  async (story, cancel, isAwaited) => {
    await startStory(story);
    await renderApp();
    await rider.press(cancel);
    expect(await rider.sees('cancellation-reason-cancel-ride', 10_000)).toBe(true);
    const speaksOfDriver = [
      await rider.sees(/^Your driver is on the way/),
      await rider.sees('find-another-driver'),
    ];
    // Both signs go together: the line about the driver and the offer of another one appear with a
    // driver on the way, and neither in the ride zone.
    expect(speaksOfDriver).toEqual([isAwaited, isAwaited]);
  },
);

test('another driver isn’t offered while this one stands at the pickup', async () => {
  await startStory('driver-on-the-way');
  // The simulated drive is stopped first, so that the arrival set next isn't overtaken by it.
  turn('setDriving', false);
  turn('setPhase', 'DRIVER_ARRIVED');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  expect(await rider.sees('cancellation-reason-cancel-ride', 10_000)).toBe(true);
  expect(await rider.sees('find-another-driver')).toBe(false);
});

// The request for another driver has reached the backend, but the line breaks before the app can
// learn what came of it. Each test below begins in that state.
describe('who has sent their driver away as the line drops', () => {
  beforeEach(async () => {
    await startStory('driver-on-the-way');
    turn('setNobodyAnswers', true);
    await renderApp();
    await rider.press('classic_cancel_trip_btn');
    await rider.press('find-another-driver');
    // The line may break only after the request was sent; otherwise these tests would be about a
    // request that never left.
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
    await rider.turn('setNetwork', 'broken');
    await pass(10_000);
  });
  // Tells whether the start code, the share button and the offer of a better search are on screen;
  // all three belong to a ride that the rider has just given up.
  const shown = () =>
    Promise.all(['start-code', 'floating_menu_share', 'better-driver-search'].map(id => rider.sees(id)));

  test('isn’t led to that driver’s car, also after a restart, and sees the search with the line', async () => {
    for (const isRestarted of [false, true]) {
      // Unmounting and rendering again plays a restart, after which the app has to know by itself
      // that the driver was sent away.
      if (isRestarted) {
        await cleanupAsync();
        await renderApp();
      }
      expect(await rider.sees(/^Looking for another driver$/, 10_000)).toBe(true);
      expect(await shown()).toEqual([false, false, false]);
      // The number plate of the driver sent away must be gone as well.
      expect(screen.queryByText(/^KA \d/)).toBeNull();
    }
    await rider.turn('setNetwork', 'okay');
    expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  });

  test('isn’t told in the morning that another one is still looked for', async () => {
    // Ten hours pass with the line still broken, so no answer can correct the screen: it has to
    // drop the old search by the clock.
    await rider.turn('advanceClock', 10 * 60 * 60_000);
    await pass(2000);
    expect(await rider.sees(/^Your ride of 26 Dec, /)).toBe(true);
    expect(await rider.sees(/^Looking for another driver/)).toBe(false);
  });

  // The second value is how long the line stays silent after the cancellation. After 5 seconds the
  // request is still alive and meets the refusal; after 50 it has been given up.
  test.each([
    ['refused', 5000],
    ['given up', 50_000],
  ])('and cancels, reads over the search that it didn’t count, once that is %s', async (_, silentMs) => {
    await rider.press('classic_cancel_trip_btn');
    // The rider agrees on two sheets: on the one with the reasons, and on the one about the fee,
    // which can't be looked up without a line.
    for (const id of ['cancellation-reason-cancel-ride', 'cancellation-fee-confirm-cancel-ride'])
      await rider.press(id);
    await pass(silentMs);
    backend.answer('POST /rideBooking/:id/cancel', refusal(400, 'BOOKING_INVALID_STATUS'));
    await rider.turn('setNetwork', 'okay');
    expect(await rider.sees('cancel-search', 20_000)).toBe(true);
    await pass(1000);
    expect(await rider.sees(/^Your ride wasn’t cancelled/)).toBe(true);
    // The news that the cancellation didn't count must not be joined by a toast about the other
    // search.
    expect(toasts()).not.toContain('LookingForAnotherDriver');
  });
});

test('a driver who was to be replaced, and comes all the same, is shown again with the start code', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  // The backend agrees, but this fixed answer leaves the mock ride as it is. So the same driver
  // keeps coming, and the app has to return from the search to the ride.
  backend.answer('POST /rideBooking/:id/cancel', { result: 'Success' });
  await rider.press('classic_cancel_trip_btn');
  await rider.press('find-another-driver');
  expect(await rider.sees(/^Looking for another driver$/, 10_000)).toBe(true);
  expect(await rider.sees('start-code', 30_000)).toBe(true);
  expect(screen.queryByText(/^KA \d/)).not.toBeNull();
});

// Buttons that appear under a finger still tapping must not count as an answer. This is tried on
// both steps of the sheet, first the reasons and then the fee.
test('who presses “Cancel ride” twice doesn’t answer what the sheet asks before it could be read', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  for (const answer of ['find-another-driver', 'cancellation-reason-cancel-ride']) {
    expect(await rider.sees(answer, 10_000)).toBe(true);
    // Pressed directly the moment it is seen, with no pause in which the rider could have read it.
    fireEvent.press(screen.getByTestId(answer));
  }
  await pass(3000);
  expect(backend.sent('POST /rideBooking/:id/cancel')).toEqual([]);
  expect(await rider.sees('find-another-driver')).toBe(true);

  const cancellationFee = { amount: 40, currency: 'INR' };
  backend.answer('POST /rideBooking/:id/softCancel', {
    result: 'Success',
    cancellationReasons: [],
    cancellationFee,
  });
  // By now the sheet has been open for 3 seconds, so this press counts and leads on to the fee of
  // 40.
  await rider.press('cancellation-reason-cancel-ride');
  for (const answer of ['cancellation-fee-confirm-cancel-ride', 'cancellation-fee-confirm-keep-ride']) {
    expect(await rider.sees(answer, 10_000)).toBe(true);
    fireEvent.press(screen.getByTestId(answer));
  }
  await pass(3000);
  expect(backend.sent('POST /rideBooking/:id/cancel')).toEqual([]);
  // Otherwise they would think that it was cancelled, while the driver waits for them.
  expect(selectOpenSheet(store.getState())).toBeDefined();
});

// Closing the sheet takes back nothing: the wish to cancel stands until the rider keeps the ride,
// asks for another driver or boards. Since they no longer see the sheet, a message has to tell
// them how it ended.
describe('who presses “Cancel ride” and closes the sheet before the answer', () => {
  // Closes the sheet step by step, as a tap on the backdrop would: the sheet reports that it moves
  // to -1, its closed position, then the store forgets it, then it is dismissed.
  const tapBeside = () => {
    const { props } = screen
      .UNSAFE_getAllByType(BottomSheetModal)
      .find(sheet => sheet.findAllByProps({ testID: 'cancel-ride-sheet' }).length > 0) as ReactTestInstance;
    // Tests have no sheet that moves.
    act(() => props.onAnimate(-1, 0, 0, 0));
    act(() => closeRideSheet('cancel'));
    act(() => props.onDismiss());
  };
  // The fee takes 5 seconds to arrive, so the sheet is closed while the question is still open.
  // Called without a fee, the cancellation costs nothing.
  const cancelAndClose = async (cancellationFee?: object) => {
    await startStory('driver-on-the-way');
    await renderApp();
    backend.answer('POST /rideBooking/:id/softCancel', {
      result: 'Success',
      cancellationReasons: [],
      cancellationFee,
    });
    backend.delay('POST /rideBooking/:id/softCancel', 5000);
    await rider.press('classic_cancel_trip_btn');
    await rider.press('cancellation-reason-cancel-ride');
    tapBeside();
    expect(await rider.sees('cancel-ride-sheet')).toBe(false);
  };
  // Pairs the number of cancel requests with the toasts, so that a test also notices a message too
  // many.
  const outcome = () => [backend.sent('POST /rideBooking/:id/cancel').length, toasts()];

  test('has cancelled, and reads so', async () => {
    await cancelAndClose();
    expect(await rider.sees(/^Your ride is cancelled/, 20_000)).toBe(true);
  });

  test('reads that the ride goes on if it costs something', async () => {
    await cancelAndClose({ amount: 30, currency: 'INR' });
    // 6 seconds outlast the delay of 5, so the fee of 30 has arrived. Nobody agreed to it, hence
    // no cancel request and one toast.
    await pass(6000);
    expect(outcome()).toEqual([0, ['RidecancellationfailednPleaseretry']]);
  });

  test('reads that it was cancelled for the fee that they have agreed to', async () => {
    await cancelAndClose({ amount: 30, currency: 'INR' });
    await rider.press('classic_cancel_trip_btn');
    // The first question about the fee may still be running when the sheet opens again. Even so,
    // just one cancellation may go out.
    await rider.press('cancellation-reason-cancel-ride');
    await rider.press('cancellation-fee-confirm-cancel-ride');
    // This time the sheet closes after the rider agreed to the fee, so the cancellation goes ahead
    // and its success is told by a toast.
    tapBeside();
    await pass(10_000);
    expect(outcome()).toEqual([1, ['RideWasCancelled']]);
  });

  test.each([
    ['keeps the ride', 'cancellation-reason-keep-ride'],
    ['wants another driver', 'find-another-driver'],
  ])('has cancelled nothing if who opens it again %s', async (_, answer) => {
    await cancelAndClose();
    await rider.press('classic_cancel_trip_btn');
    await rider.press(answer);
    await pass(10_000);
    // `reallocate: false` marks a cancellation for good. Asking for another driver sends a cancel
    // request too, so counting requests wouldn't tell the two apart.
    const wishes = backend.bodies('POST /rideBooking/:id/cancel').map(({ reallocate }) => reallocate);
    expect(wishes).not.toContain(false);
  });

  // Without a fee the cancellation would go out by itself once the answer came. Boarding has to
  // stop it, and with a fee it also has to silence the message that cancelling failed.
  test.each([undefined, { amount: 30, currency: 'INR' }])('rides on if they board meanwhile', async fee => {
    await cancelAndClose(fee);
    await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
    await pass(10_000);
    expect(outcome()).toEqual([0, []]);
  });
});

// The sheet was opened for a ride that hadn't begun. Once the phase changes, it has to close by
// itself, with no answer from the rider.
test('a ride that begins while its rider thinks about cancelling is cancelled no more', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  expect(await rider.sees('cancellation-reason-cancel-ride', 10_000)).toBe(true);
  await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
  await pass(10_000);
  // Tests have no sheet that slides away.
  expect(selectOpenSheet(store.getState())).toBeUndefined();
});

// The terms have to survive a refusal, since the rental goes on and the rider still needs to know
// how to end it.
test('who cancels a rental under way reads first how it ends and what they owe, and still does when that is refused', async () => {
  await startStory('ride-rental');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  const isTold = async () => [
    await rider.sees('how-to-end', 10_000),
    await rider.sees(/^You then pay ₹/),
    await rider.sees(/^Included until .*, then ₹2 per minute$/),
  ];
  expect(await isTold()).toEqual([true, true, true]);
  backend.answer('POST /rideBooking/:id/cancel', refusal(400, 'INVALID_REQUEST'));
  await rider.press('cancellation-reason-cancel-ride');
  // Waiting for the toast makes sure that the refusal has arrived before the terms are looked for
  // again.
  await eventually(() => expect(toasts()).toHaveLength(1));
  expect(await isTold()).toEqual([true, true, true]);

  // Called without an answer, this lifts the refusal and lets the mock handle the request itself,
  // which moves its phase to 'RIDER_CANCELLED'.
  backend.answer('POST /rideBooking/:id/cancel');
  await rider.press('cancellation-reason-cancel-ride');
  await eventually(() => expect(scenarioEngine.getState().currentPhase).toBe('RIDER_CANCELLED'));
  expect(await rider.sees('how-to-end')).toBe(false);
});

test('who wants to cancel a ride in town that has begun reads none of a rental’s terms', async () => {
  await startStory('riding');
  await renderApp();
  await pass(5000);
  // Opened through the store, not with a button. The sheet still explains how to end the ride, but
  // shows neither an amount to pay nor the included time.
  act(() => openRideSheet('cancel'));
  expect(await rider.sees('how-to-end', 10_000)).toBe(true);
  expect([await rider.sees(/^You then pay/), await rider.sees('included-time')]).toEqual([false, false]);
});

test('who can’t end a rental, since its driver is gone, finds help where they would cancel it', async () => {
  await startStory('ride-rental');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  await rider.press('how-to-end-help');
  expect(navigationRef.getCurrentRoute()?.name).toBe('helpAndSupportScreen');
  // Going to the help screen has to close the sheet too, or it would stay open in the store behind
  // that screen.
  expect(selectOpenSheet(store.getState())).toBeUndefined();
});

test('who wants to end a round trip at its destination reads the code for that, not the one for the way back', async () => {
  await startStory('home');
  turn('setDriving', false);
  startMockRide('RIDE_IN_PROGRESS', { kind: 'INTER_CITY', isRoundTrip: true });
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  expect(await rider.sees('how-to-end', 10_000)).toBe(true);
  // The search is limited to this part of the sheet, so a code shown elsewhere on the screen can't
  // decide the test.
  const sheet = within(screen.getByTestId('how-to-end'));
  expect([sheet.queryByTestId('end-code'), sheet.queryByTestId('return-code')]).toEqual([
    expect.anything(),
    null,
  ]);
});

test('who cancels for nothing reads that there’s no fee', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  await rider.press('cancellation-reason-cancel-ride');
  expect(await rider.sees(/There’s no fee/, 20_000)).toBe(true);
});

test('who cancels a ride with a driver reads what becomes of its deposit, before and after', async () => {
  await startStory('driver-on-the-way');
  // The deposit is set before the app renders, so the ride is known with it from the start.
  mockTrip.update({ settlement: { deposit: { amount: 200, status: 'COVERED' } } });
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  expect(await rider.sees(/^Your deposit of ₹200 may not come back in full/, 20_000)).toBe(true);
  await rider.press('cancellation-reason-cancel-ride');
  // The fee step appears only if the mock names a fee. With or without it, the closing message has
  // to point to the place that shows the deposit.
  if (await rider.sees('cancellation-fee-confirm', 5000)) {
    expect(await rider.sees('cancellation-deposit')).toBe(true);
    await rider.press('cancellation-fee-confirm-cancel-ride');
  }
  expect(await rider.sees(/^Ride cancelled. My rides shows/, 20_000)).toBe(true);
});

// The third value goes into `cancellationFeeImmediateCapture`. Left undefined, a card is taken to
// be charged now, and the pattern ends at the amount so that no word about a next ride may follow.
// Cash, or a card with `false`, moves the ₹40 to the next ride.
test.each([
  ['cash', { instrumentType: 'Cash' }, undefined, /on your next ride/],
  ['card', CARD, undefined, /^The cancellation fee is ₹40\.$/],
  ['card, for a fee that is charged later,', CARD, false, /on your next ride/],
])('who pays by %s reads where the fee goes', async (_, paymentInstrument, isChargedNow, told) => {
  await startStory('driver-on-the-way');
  mockTrip.update({ paymentInstrument });
  const cancellationFee = { amount: 40, currency: 'INR' };
  backend.answer('POST /rideBooking/:id/softCancel', {
    result: 'Success',
    cancellationReasons: [],
    cancellationFee,
    cancellationFeeImmediateCapture: isChargedNow,
  });
  await renderApp();
  await rider.press('classic_cancel_trip_btn');
  await rider.press('cancellation-reason-cancel-ride');
  expect(await rider.sees(told, 20_000)).toBe(true);
});

// The app believes that the ride can still be cancelled, while the backend has just ended it. The
// refusal then means that there is nothing left to cancel, so the rider is shown the ended ride.
test.each([
  ['DRIVER_CANCELLED', 'search-again'],
  ['RIDE_COMPLETED', 'rating-star-1'],
] as const)(
  'who cancels a ride a moment after it became %s reads that, and not that they should try again',
  async (phase, seen) => {
    await startStory('driver-on-the-way');
    // The phase changes inside the answer, so the ride ends only when the cancel request arrives
    // and the app can't have known before.
    backend.answer('POST /rideBooking/:id/cancel', () => {
      scenarioEngine.setState(phase);
      return refusal(400, 'BOOKING_INVALID_STATUS');
    });
    await renderApp();
    await rider.press('classic_cancel_trip_btn');
    await rider.press('cancellation-reason-cancel-ride');
    expect(await rider.sees(seen, 20_000)).toBe(true);
    // A toast asking to try again would be wrong here, as would any other.
    expect(toasts()).toEqual([]);
  },
);
