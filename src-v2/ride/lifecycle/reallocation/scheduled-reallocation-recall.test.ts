/*
 * Feeds pushes to the recall hook and reads the session's recall flag, which the hook raises when
 * a known scheduled ride has lost its driver and the rider is at home. The steps build on each
 * other: the hook stays mounted throughout and remembers the ride it handled last.
 */
import { act } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { gotoStage } from '@/app/session/goto-stage';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { hostEvents } from '@/platform/host/host-events';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { useScheduledReallocationRecall } from './use-scheduled-reallocation-recall';

const isRecalled = () => store.getState().session.recallFlowStatus;
const push = (notification_type: string, bookingId: string) =>
  act(() =>
    hostEvents.emit('onFCMReceived', { notification_type, entity_data: JSON.stringify({ bookingId }) }),
  );

test('a scheduled ride that loses its driver is looked at once, from home', () => {
  freshApp();
  const keep = (id: string, isScheduled: boolean) =>
    dispatch(
      bookingActions.setBookingData({ id, payload: { ...bookedTrip, id, isScheduled } as BookingAPIEntity }),
    );
  keep('later', true);
  keep('now', false);
  dispatch(sessionActions.setRecallFlowStatus(false));
  renderHookInApp(useScheduledReallocationRecall);
  // Each push misses one condition: the first ride isn't scheduled, the second has no booking in
  // the store, and the third push is of another type.
  for (const [type, id] of [
    ['REALLOCATE_PRODUCT', 'now'],
    ['REALLOCATE_PRODUCT', 'unknown'],
    ['CANCELLED_PRODUCT', 'later'],
  ] as const) {
    push(type, id);
    expect(isRecalled()).toBe(false);
  }
  act(() => gotoStage('Search', 'test'));
  push('REALLOCATE_PRODUCT', 'later');
  expect(isRecalled()).toBe(false);
  // The hook has kept the ride of the push, so coming home is enough to raise the flag.
  act(() => gotoStage('Home', 'test'));
  expect(isRecalled()).toBe(true);

  // The hook never lowers the flag itself. Coming home again must leave it down, since this ride
  // was already handled.
  act(() => void dispatch(sessionActions.setRecallFlowStatus(false)));
  act(() => gotoStage('Search', 'test'));
  act(() => gotoStage('Home', 'test'));
  expect(isRecalled()).toBe(false);
});
