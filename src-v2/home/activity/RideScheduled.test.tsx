/*
 * Checks the cards for scheduled rides against a faked backend and clock. Two bookings start out
 * confirmed in the store; the backend then reports one of them as cancelled, and later the time of
 * the other passes without a driver. The waits between the checks leave room for the polling to
 * bring each answer.
 */
import { screen } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { RideScheduled } from './RideScheduled';

test('a ride for later that is cancelled elsewhere leaves the home screen, and one that nobody takes says so', async () => {
  freshApp();
  dispatch(setToken('rider'));
  const rideScheduledTime = new Date(Date.now() + 86_400_000).toISOString();
  // The empty rideList stands for a ride that no driver has taken.
  const forLater = { ...bookedTrip, status: 'CONFIRMED', isScheduled: true, rideScheduledTime, rideList: [] };
  for (const id of ['first', 'second']) {
    const booking = { ...forLater, id } as unknown as BookingAPIEntity;
    // The store holds both as confirmed, whatever the backend will answer, so two cards show at
    // first.
    dispatch(bookingActions.setBookingData({ id, payload: booking }));
    changeRider.addActiveBookingIds(id);
    const status = id === 'second' ? 'CANCELLED' : 'CONFIRMED';
    backend.answer(`GET /rideBooking/v2/${id}`, { id, bookingStatus: status });
    backend.answer(`POST /rideBooking/${id}`, { ...forLater, id, status });
  }
  renderInApp(<RideScheduled />);
  expect(screen.getAllByTestId(/schedule_ride_card_press/)).toHaveLength(2);
  await pass(1000);
  expect(screen.getAllByTestId(/schedule_ride_card_press/)).toHaveLength(1);
  expect(screen.getByTestId('schedule_ride_card_press_first')).toBeTruthy();

  expect(screen.queryByText('No driver has taken your ride yet')).toBeNull();
  // The ride was set for one day after the start. A day and a minute more puts the clock past that
  // time.
  jest.setSystemTime(Date.now() + 86_460_000);
  await pass(1000);
  // Somebody may have taken it meanwhile, until the backend has answered.
  expect(screen.queryByText('No driver has taken your ride yet')).toBeNull();
  // As long as the polling interval of the cards, so a fresh answer comes within this wait.
  await pass(5000);
  expect(screen.getByText('No driver has taken your ride yet')).toBeTruthy();
});
