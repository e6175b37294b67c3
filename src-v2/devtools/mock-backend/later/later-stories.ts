/*
 * Sets up rides with a future start in the mock backend and offers them as stories, beside two
 * that lead to the rentals screen. A story's prepare changes mock state and its open goes to a
 * screen. Both sides share mockBookings: preparing stores a booking there and opening looks it up
 * again, so prepare has to run first.
 */
import { navigate } from '@/app/routes/navigate';
import { openScheduledRide } from '@/ride/lifecycle/open-scheduled-ride';
import { AIRPORT } from '../city/mock-places';
import { mockClock } from '../mock-clock';
import type { Story } from '../mock-feature';
import { isOver, mockBookings } from '../ride/mock-bookings';
import { mockTrip, tripPlace } from '../ride/mock-trip';
import { startMockRide } from '../ride/ride-stories';
import { depositMode } from './deposits';

const HOUR_MS = 3_600_000;

/** The rides for later that haven't been cancelled. */
export const bookedAhead = () =>
  mockBookings.others().filter(booking => booking.isForLater && !isOver(booking));

/** The newest ride that is booked for later. */
export const laterBooking = () => mockBookings.others().find(({ isForLater }) => isForLater);

/**
 * Takes over the present trip except for its drop and its start. By default it starts 20 ×
 * 3,600,000 = 72,000,000 ms ahead on the mock clock.
 */
const bookAirportRide = (inMs = 20 * HOUR_MS) =>
  mockBookings.bookForLater({
    ...mockTrip.get(),
    drop: tripPlace('mock-to-loc-later', AIRPORT),
    startTime: mockClock.iso(inMs),
  });

/** One ride has its driver on the way, another one's driver waits already, and a third is for tomorrow. */
function startSeveralRides() {
  bookAirportRide();
  // A third of an hour is 1,200,000 ms, so this one starts in 20 minutes.
  const { state } = bookAirportRide(HOUR_MS / 3);
  mockBookings.setPhase(state.bookingId, 'DRIVER_ASSIGNED');
  mockBookings.setPhase(state.bookingId, 'DRIVER_ARRIVED');
  startMockRide('DRIVER_ASSIGNED');
}

export const laterStories: Story[] = [
  {
    id: 'scheduled-ride',
    title: 'A ride for tomorrow',
    hint: 'The panel finds it a driver',
    prepare: () => bookAirportRide(),
    // Looked up at the time of opening, since no booking exists yet when this list is built.
    open: () => openScheduledRide(laterBooking()?.state.bookingId ?? ''),
  },
  { id: 'several-rides', title: 'Several rides at once', prepare: startSeveralRides },
  {
    id: 'deposit',
    title: 'A ride that asks for a deposit',
    hint: 'Pick a time first',
    prepare: () => depositMode.set('toPay'),
    open: () => navigate('rentalsScreen'),
  },
  {
    id: 'rentals',
    title: 'A cab by the hour',
    open: () => navigate('rentalsScreen'),
  },
];
