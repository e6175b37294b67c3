/*
 * Plays rides through the rendered app against the test backend, to check that the walk is offered
 * at the right moments and leads to the right place. `takeWalk` has to come first, as it leaves
 * the app with a suggested pickup chosen; `findDriver` then books from that screen and moves the
 * ride on until the pill shows. Each test goes on from there by changing the phase or the booking.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { Linking } from 'react-native';
import { changeRider } from '@/app/rider/change-rider';
import { selectBookingId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

async function takeWalk() {
  await startStory('walk-and-save');
  turn('setNobodyAnswers', true);
  turn('setCalm', true);
  await renderApp();
  // The story starts on the rendered app's own requests, so the place is pressed only after the
  // backend has been asked about the origin.
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  await rider.press('saved-place-Work');
  await pass(3000);
  await rider.press('confirm-pickup');
  await rider.sees('suggested_pickup_toggle', 10_000);
  await rider.press('suggested_pickup_segment_suggested');
}

async function findDriver() {
  await rider.slide('slide-to-confirm');
  await rider.sees('looking-for-rides', 10_000);
  // The phase changes only once the search is on screen, so the app goes through the waiting stage
  // before it gets a driver.
  turn('setPhase', 'DRIVER_ASSIGNED');
  await rider.sees('walk-to-pickup-button', 20_000);
}

// The second value is an element by which the test recognises that variant of the rating screen.
test.each([
  ['classic', 'rating-star-1'],
  ['ferrox', 'swipe-card'],
])(
  'whoever was set down a walk away reads the rest of the way beside the rating: %s',
  async (variant, sign) => {
    await takeWalk();
    await rider.press('suggested_pickup_view_all');
    // The card after the ride needs a leg from the drop, and `WalkToDestinationCard` draws nothing
    // without one.
    await rider.press('walk_option_both');
    await pass(3000);
    await rider.press('walk_and_save_confirm');
    // Jest's sheets don't report that they have slid away.
    for (const { props } of screen.UNSAFE_getAllByType(BottomSheetModal)) act(() => props.onDismiss?.());
    await findDriver();
    const screenConfig = { reviewAndFeedbackScreenConfig: { feedbackScreenVariant: variant } };
    // The variant is configured before the phase moves on, so that it is in place when the rating
    // screen opens.
    setRemoteValue('app_system_config', JSON.stringify({ default: { default: { screenConfig } } }));
    turn('setPhase', 'RATING_PENDING');
    // Comparing pairs puts the name of the missing element into the failure message.
    for (const shown of [sign, 'walk-to-destination'])
      expect([shown, await rider.sees(shown, 20_000)]).toEqual([shown, true]);
    setRemoteValue('app_system_config', '');
  },
);

test('after the pickup was changed, the way on foot leads to where the driver comes, also when another ride is in front', async () => {
  await takeWalk();
  await findDriver();

  const id = selectBookingId(store.getState()) ?? '';
  const booking = selectBookingDetailsWithId(store.getState(), id);
  if (!booking?.fromLocation) throw new Error('No booking');
  // Moves the pickup of the booking alone, by about 110 metres to the north. The link can then
  // contain this latitude only if it follows the booking and not the pickup suggested earlier.
  const fromLocation = { ...booking.fromLocation, lat: booking.fromLocation.lat + 0.001 };
  await act(async () =>
    dispatch(bookingActions.setBookingData({ id, payload: { ...booking, fromLocation } })),
  );
  // Nothing really opens, and the mock keeps the address for the check below.
  const opened = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  await rider.press('walk-to-pickup-button');
  expect(opened.mock.lastCall?.[0]).toContain(`destination=${fromLocation.lat},${fromLocation.lon}`);

  // The pill looks its walk up by its own booking id, so it has to survive another id becoming the
  // current one.
  await act(async () => changeRider.setBookingId('next'));
  await pass(1000);
  expect(await rider.sees('walk-to-pickup-button')).toBe(true);
});
