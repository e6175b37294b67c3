/*
 * Checks when the floating menu is on screen and which buttons it holds. The first test renders
 * the menu alone with a sample booking and varies a remote value; the other two run the whole app
 * through a prepared story.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { FloatingMenu } from './FloatingMenu';

const booking = bookedTrip as unknown as Parameters<typeof bookingActions.setBookingData>[0]['payload'];
jest.setTimeout(120_000);
afterEach(() => setRemoteValue('tracking_mode', ''));

it.each([
  ['Normal', true],
  ['Moderate', false],
])('offers to share the ride in a city in the mode %s: %s', async (mode, isShown) => {
  // The mode and the booking have to be in place before the render, since the menu draws nothing
  // without a ride.
  freshApp();
  setRemoteValue('tracking_mode', JSON.stringify({ default: mode }));
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  renderInApp(<FloatingMenu bookingId={booking.id} handleOnPressCall={() => {}} />);
  // The menu gets up to 3000 ms to appear and is checked first, so a missing share button can't be
  // mistaken for a menu that hasn't been drawn yet.
  expect([await rider.sees('floating-menu', 3000), await rider.sees('floating_menu_share')]).toEqual([
    true,
    isShown,
  ]);
});

it('keeps the driver in reach during the drive and at its stops', async () => {
  await startStory('ride-two-stops');
  await renderApp();
  // During the drive, the sheet has the buttons.
  expect(await rider.sees('floating_menu_call', 20_000)).toBe(true);
  expect(await rider.sees('floating-menu')).toBe(false);
  // Moves the story on in steps of 5000 until the menu shows, at most 30 times, or 150,000 in all.
  // If it never shows, the loop just ends and the checks below fail.
  for (let step = 0; step < 30 && !(await rider.sees('floating-menu')); step++) {
    await rider.turn('advanceClock', 5000);
    await pass(2000);
  }
  expect(await rider.sees(/1st stop/)).toBe(true);
  expect(await rider.sees('chat-entry-button')).toBe(true);
});

it('offers the driver to who has the car for the day', async () => {
  await startStory('ride-rental');
  await renderApp();
  expect(await rider.sees('floating-menu', 20_000)).toBe(true);
});
