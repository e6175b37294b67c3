import { bookedTrip } from '@/api/samples/bookings';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { FloatingMenu } from './FloatingMenu';

const booking = bookedTrip as unknown as Parameters<typeof bookingActions.setBookingData>[0]['payload'];
afterEach(() => setRemoteValue('tracking_mode', ''));

it.each([
  ['Normal', true],
  ['Moderate', false],
])('offers to share the ride in a city in the mode %s: %s', async (mode, isShown) => {
  freshApp();
  setRemoteValue('tracking_mode', JSON.stringify({ default: mode }));
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  renderInApp(<FloatingMenu bookingId={booking.id} handleOnPressCall={() => {}} />);
  expect([await rider.sees('floating-menu', 3000), await rider.sees('floating_menu_share')]).toEqual([
    true,
    isShown,
  ]);
});
