/*
 * Checks which differences between two polled statuses call for fetching the details again, and
 * how the list of stops becomes the ride's current stop.
 */
import type { StopInformation } from '@/api/entities/rides/rides';
import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { checkIfBookingChanged, getCurrentStopCondition } from './booking-changes';

/**
 * A visit without waitingTimeEnd is one where the driver still waits.
 */
const visit = (stopOrder: number, waitingTimeEnd?: string) =>
  ({ stopOrder, rideId: 'ride', waitingTimeStart: `start ${stopOrder}`, waitingTimeEnd }) as StopInformation;
const status = { id: 'booking', bookingStatus: 'TRIP_ASSIGNED' } as BookingStatusAPIEntity;

// Each row gives the fields before and after, laid over the same base status, and whether that
// counts as a change.
test.each<[string, Partial<BookingStatusAPIEntity>, Partial<BookingStatusAPIEntity>, boolean]>([
  ['nothing', {}, {}, false],
  ['only the reason of a cancellation', {}, { cancellationReason: { source: 'ByDriver' } as never }, false],
  ['the driver’s arrival', {}, { driverArrivalTime: 'now' }, true],
  ['an empty list of stops', {}, { stopInfo: [] }, true],
  ['the same stops', { stopInfo: [visit(1)] }, { stopInfo: [visit(1)] }, false],
  ['a wait that ended', { stopInfo: [visit(1)] }, { stopInfo: [visit(1, 'end')] }, true],
  ['the order of the stops', { stopInfo: [visit(1), visit(2)] }, { stopInfo: [visit(2), visit(1)] }, true],
])('details are fetched after a change of: %s', (_, before, after, isChanged) => {
  expect(checkIfBookingChanged({ ...status, ...before }, { ...status, ...after })).toBe(isChanged);
  expect(checkIfBookingChanged(undefined, status)).toBe(true);
});

test('where a ride with stops is', () => {
  const stops = [visit(2), visit(1, 'end')];
  // Sorted, the ended stop 1 comes first and the open stop 2 second, so the index is 1.
  expect(getCurrentStopCondition(stops)).toEqual({ status: 1, stop: 1, waitingTimeStart: 'start 2' });
  // The caller's list must keep its order, as sorting it in place would alter shared data.
  expect(stops.map(({ stopOrder }) => stopOrder)).toEqual([2, 1]);
  // With no open visit, `stop` is the number of visits.
  expect(getCurrentStopCondition([visit(1, 'end'), visit(2, 'end')])).toEqual({ status: 0, stop: 2 });
  expect(getCurrentStopCondition()).toEqual({ status: 0, stop: 0 });
});
