/*
 * Checks what `trackShuttle` makes of a booking, the backend's answer and the time. Each row of
 * the table changes a base booking, describes an answer in minutes from a fixed moment, and names
 * the state and the minutes it expects. The helpers turn those minutes into the nested answer that
 * `trackShuttle` reads. A last test looks at the times of the two stops, which the table leaves
 * out.
 */
import type { BusStopETA, RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { booked, legBy } from '@/devtools/journey-simulation/sample-legs';
import { EMPTY_SHUTTLE_BOOKING, type ShuttleBooking } from '../ticket/shuttle-booking';
import { trackShuttle } from './track-shuttle';

const MINUTE = 60_000;
/**
 * A fixed time, passed to `trackShuttle` as its clock, so the results don't depend on when the
 * tests run.
 */
const NOW = Date.parse('2026-03-07T09:00:00Z');
const inMinutes = (minutes: number) => NOW + minutes * MINUTE;

const booking: ShuttleBooking = {
  ...EMPTY_SHUTTLE_BOOKING,
  routeCode: 'S-1',
  vehicleNumber: 'L7',
  tripId: 'T-1',
  originStopCode: 'A',
  destinationStopCode: 'B',
  bookedPickupEpochMs: inMinutes(10),
  bookedDropEpochMs: inMinutes(50),
};
/**
 * Five minutes past the pickup is still within MISSING_AFTER_MS: a waiting rider whose shuttle
 * isn't in the answer sees 'scheduled'.
 */
const late = { bookedPickupEpochMs: inMinutes(-5) };
/**
 * Fifteen minutes exceed MISSING_AFTER_MS, so the same rider sees 'missing', but only if there is
 * an answer at all.
 */
const veryLate = { bookedPickupEpochMs: inMinutes(-15) };
/**
 * Check-in moves the target from stop A to stop B and ends the patience after the booked drop
 * time.
 */
const checkedIn = { ...late, isCheckedIn: true };

/**
 * Minutes from NOW by stop code. A negative number is a time gone by, and a stop left out is one
 * that the shuttle or timetable doesn't report.
 */
type Stops = Record<string, number>;
/**
 * Arrival times are in seconds in the answer, while the booking and NOW are in milliseconds.
 */
const eta = (stops: Stops) =>
  Object.entries(stops).map(([stop_id, minutes]) => ({
    stop_id,
    arrival_time_unix: inMinutes(minutes) / 1000,
  })) as BusStopETA[];

/**
 * What an answer holds. Without `live` no shuttle drives, but an empty `live` is a shuttle that
 * drives and tells no times. The two lead to different states.
 */
interface Shown {
  live?: Stops;
  schedule?: Stops;
  number?: string;
  liveTrip?: string;
  isUpcomingTrip?: boolean;
}
/**
 * By default the shuttle has the booked number and trip, so a row names only what differs. The
 * timetable's trip has another vehicle number on purpose: with a trip id in the booking, it must
 * be found by that id alone.
 */
const answer = ({ live, schedule, number = 'L7', liveTrip = 'T-1', isUpcomingTrip }: Shown) =>
  ({
    legs: [
      {
        legOrder: 0,
        routeWithLiveVehicles: [
          {
            routeCode: 'S-1',
            liveVehicles: live ? [{ number, currentTripId: liveTrip, isUpcomingTrip, eta: eta(live) }] : [],
            schedules: schedule ? [{ vehicleNumber: 'another', tripId: 'T-1', eta: eta(schedule) }] : [],
          },
        ],
      },
    ],
  }) as unknown as RouteServiceabilityResp;

/**
 * Agrees with the booked times, 10 and 50 minutes from NOW.
 */
const onTime = { live: { A: 10, B: 50 } };

// biome-ignore format: a line each
test.each<[string, Partial<ShuttleBooking>, Shown | undefined, string, number | undefined]>([
  ['nothing is known yet', {}, undefined, 'scheduled', undefined],
  ['the trip is in the timetable only', {}, { schedule: { A: 12, B: 50 } }, 'scheduled', 12],
  ['the shuttle drives', {}, onTime, 'arriving', 10],
  ['the shuttle tells no times, the timetable does', {}, { live: {}, schedule: { A: 10, B: 50 } }, 'arriving', 10],
  ['the shuttle is still on its trip before', {}, { ...onTime, liveTrip: 'T-0' }, 'scheduled', undefined],
  ['it comes from that trip to the start of the booked one', {}, { ...onTime, liveTrip: 'T-0', isUpcomingTrip: true }, 'arriving', 10],
  ['it has ended the booked trip and comes back for its next', late, { live: { A: 30, B: 70 }, isUpcomingTrip: true }, 'left', undefined],
  ['a quarter of an hour late, it runs its next trip', veryLate, { live: { A: 30, B: 70 }, liveTrip: 'T-2' }, 'left', undefined],
  ['another shuttle drives', {}, { ...onTime, number: 'L8' }, 'scheduled', undefined],
  ['the shuttle has left the pickup', late, { live: { B: 20 } }, 'left', undefined],
  ['the rider is on board', checkedIn, { live: { B: 20 } }, 'onTheWay', 20],
  ['on board, and nothing is known', checkedIn, undefined, 'onTheWay', undefined],
  ['the drop is reached', checkedIn, { live: { B: 0 } }, 'completed', undefined],
  ['on board, the backend has lost the shuttle', checkedIn, {}, 'onTheWay', undefined],
  ['the ride should be over, and the backend no longer knows the trip', { ...checkedIn, bookedDropEpochMs: NOW }, {}, 'completed', undefined],
  ['the rider still waits at the stop, and the backend has lost the shuttle', late, {}, 'scheduled', undefined],
  ['a quarter of an hour late, no shuttle reports the trip', veryLate, { schedule: { A: -15, B: 25 } }, 'missing', undefined],
  ['as late, and nothing is known', veryLate, undefined, 'scheduled', undefined],
  ['as late, and it drives', veryLate, onTime, 'arriving', 10],
  ['the backend doesn’t know tomorrow’s trip yet', {}, {}, 'scheduled', undefined],
  ['the booked drop time is over, also offline', { ...checkedIn, bookedDropEpochMs: NOW }, undefined, 'completed', undefined],
  ['it is over, and the rider still waits', { ...veryLate, bookedDropEpochMs: NOW }, {}, 'missing', undefined],
  ['it is late by more than its ride takes, and only the timetable is known', { ...veryLate, bookedDropEpochMs: inMinutes(-5) }, { schedule: { A: -15, B: -5 } }, 'missing', undefined],
  ['as late, and the shuttle has told nothing new since', { ...veryLate, bookedDropEpochMs: inMinutes(-5) }, { live: { A: -15, B: -5 } }, 'arriving', undefined],
  ['the same, and no time was booked', { bookedPickupEpochMs: undefined, bookedDropEpochMs: undefined }, { schedule: { A: -15, B: -5 } }, 'scheduled', undefined],
  ['they have waited for an hour by the timetable', { ...veryLate, bookedDropEpochMs: inMinutes(-60) }, { schedule: { A: -90, B: -60 } }, 'completed', undefined],
  ['they have waited for an hour', { ...veryLate, bookedDropEpochMs: inMinutes(-60) }, {}, 'completed', undefined],
  ['the shuttle is later than the booked drop', { ...checkedIn, bookedDropEpochMs: NOW }, { live: { B: 8 } }, 'onTheWay', 8],
  ['the booked drop time is over, and only the timetable is known', { ...checkedIn, bookedDropEpochMs: NOW }, { schedule: { A: -40, B: 5 } }, 'completed', 5],
  ['the booking is cancelled', { leg: legBy('Bus', 0, {}, { bookingStatus: booked('FRFSBooking CANCELLED') }) }, onTime, 'cancelled', 10],
])('%s', (_, more, shown, state, minutes) => {
  // No `shown` means no answer has come, while `{}` is an answer that knows the route but neither
  // shuttle nor timetable. Very late, the first gives 'scheduled' and the second 'missing'.
  const tracked = trackShuttle({ ...booking, ...more }, shown && answer(shown), NOW);
  // The minutes are worked out apart from the state, so both are compared: a cancelled booking
  // still has 10 minutes to the pickup.
  expect([tracked.state, tracked.minutes]).toEqual([state, minutes]);
});

test('both stops have their times, the shuttle’s own before the timetable’s', () => {
  // Each stop falls back by itself. The shuttle's 11 wins over the timetable's 10 at A, and B,
  // which the shuttle doesn't report, gets 50 from the timetable.
  const tracked = trackShuttle(booking, answer({ live: { A: 11 }, schedule: { A: 10, B: 50 } }), NOW);
  expect([tracked.pickupEpochMs, tracked.dropEpochMs]).toEqual([inMinutes(11), inMinutes(50)]);
});
