/*
 * Puts rides booked ahead under the panel's control: their deposit, their driver and the time left
 * to the pickup. Each action looks up the later booking when it is pressed and changes it in the
 * shared bookings or moves the mock clock. The same actions serve as buttons and as controls.
 */
import { navigate } from '@/app/routes/navigate';
import { mockClock } from '../mock-clock';
import type { MockFeature } from '../mock-feature';
import { button } from '../panel-controls';
import { sendPush } from '../pushes/send-push';
import { mockBookings } from '../ride/mock-bookings';
import { laterIsOffered } from '../ride/ride-switches';
import { depositMode, getDepositRoutes } from './deposits';
import { bookedAhead, laterBooking, laterStories } from './later-stories';

const NEAR_MS = 28 * 60_000;

/**
 * Wraps an action so that it gets the later booking's id, or does nothing when there is no such
 * booking.
 */
const withLaterBooking = (act: (bookingId: string) => unknown) => () => {
  const { bookingId } = laterBooking()?.state ?? {};
  if (bookingId) act(bookingId);
};

const assignLaterDriver = withLaterBooking(id => mockBookings.setPhase(id, 'DRIVER_ASSIGNED'));

/** The clock moves on to shortly before the pickup. */
const bringPickupNear = withLaterBooking(id => {
  const pickup = Date.parse(mockBookings.find(id).trip.startTime ?? '');
  // For a pickup at 12:00 the target is 11:32, so at 10:00 the clock moves 92 minutes. Once that
  // time has passed it moves by 0, never back.
  mockClock.advance(Math.max(0, pickup - NEAR_MS - mockClock.now()));
});

/** The driver leaves, and the backend looks for another one. */
const giveLaterRideBack = withLaterBooking(id => {
  const booking = mockBookings.find(id);
  const state = {
    ...booking.state,
    rideId: null,
    driverId: null,
    currentPhase: 'BOOKING_REQUESTED' as const,
  };
  // The booking is stored before the push goes out, so an app that asks again on receiving it
  // finds no driver.
  mockBookings.keep({ ...booking, state });
  sendPush({ type: 'REALLOCATE_PRODUCT', entityIds: id, entity: { bookingId: id } });
});

export const laterMock: MockFeature = {
  routes: getDepositRoutes(),
  panel: {
    subject: 'Ride',
    sections: {
      'Rides for later': [
        depositMode,
        laterIsOffered,
        button('Assign a driver', assignLaterDriver),
        button('The driver gives it back', giveLaterRideBack),
        button('The pickup is near', bringPickupNear),
      ],
    },
  },
  stories: laterStories,
  controls: {
    openRentals: () => navigate('rentalsScreen'),
    bookedAhead,
    assignLaterDriver,
    giveLaterRideBack,
    bringPickupNear,
  },
};
