/*
 * Tests the hooks behind the cancel button without any screen, against a backend whose answers are
 * set for each test. The first press asks `softCancel` for the fee; without one the ride is
 * cancelled straight away, otherwise the fee is held until a second press agrees to it. The tests
 * follow the requests sent, the `onCancelled` callback and the toast in the store through lost
 * answers, changed fees and a rider who changes their mind. The rule for a driver who is too near
 * is checked at the end.
 */
import { act, renderHook } from '@testing-library/react-native';
import { store } from '@/app/store/store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { useCancelIntent } from './use-cancel-intent';
import { useCancelRide } from './use-cancel-ride';
import { isDriverTooNear } from './use-find-another-driver';

const fee = { amount: 30, currency: 'INR' };
const reason = { code: 'OTHER', text: '' };
const BOOKING = 'POST /rideBooking/booking-1/';
/**
 * Gives the requests in the order sent, as pairs of short name and body, with '' where there was
 * no body.
 */
const made = () => backend.sent().map(({ call, body = '' }) => [call.replace(BOOKING, ''), body]);

function prepare(answers: Record<string, object>) {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  // A call that a test names no answer for is refused. Leaving out `softCancel` or `cancel` is
  // therefore how a test makes that step fail.
  backend.answer('*', refusal());
  for (const [name, answer] of Object.entries(answers)) backend.answer(BOOKING + name, answer);
  const onCancelled = jest.fn();
  const { result } = renderHook(() =>
    useCancelRide('booking-1', useCancelIntent('booking-1'), 'zv_ic_cancel_ride', onCancelled),
  );
  // Acts as the button would: it confirms if a fee waits for agreement, and starts the flow
  // otherwise.
  const press = () =>
    act(async () => {
      const { resolvedFeeForConfirm, onFeeConfirmCancelRide, startCancellationFeeFlow } = result.current;
      const cancel = resolvedFeeForConfirm ? onFeeConfirmCancelRide : startCancellationFeeFlow;
      // Both calls come from the same render, as in a quick double tap, so the second can't rely
      // on new state to be ignored.
      cancel(reason);
      cancel(reason);
      await jest.advanceTimersByTimeAsync(50);
    });
  return { onCancelled, press, now: () => result.current };
}

const said = { reasonCode: 'OTHER', additionalInfo: '', reasonStage: 'OnAssign', reallocate: false };
const soft = (changes = {}) => ({ result: 'Success', cancellationReasons: [], ...changes });

test('what costs nothing is cancelled at once, and once', async () => {
  const { onCancelled, press } = prepare({ softCancel: soft(), cancel: {} });
  await press();
  expect(made()).toEqual([
    ['softCancel', ''],
    ['cancel', said],
  ]);
  expect(onCancelled).toHaveBeenCalledTimes(1);
});

test('a fee has to be agreed to first', async () => {
  const { onCancelled, press, now } = prepare({ softCancel: soft({ cancellationFee: fee }), cancel: {} });
  await press();
  expect(now().resolvedFeeForConfirm).toMatchObject(fee);
  // Only `softCancel` has gone out so far.
  expect([onCancelled.mock.calls.length, made().length]).toEqual([0, 1]);
  await press();
  expect([onCancelled.mock.calls.length, made().at(-1)]).toEqual([1, ['cancel', said]]);
});

test('a rider who keeps the ride while the fee is being asked for has it still', async () => {
  const { onCancelled, press, now } = prepare({ softCancel: soft(), cancel: {} });
  // `press` advances the clock by just 50 ms, so the fee is still being asked for when the rider
  // keeps the ride.
  backend.delay(`${BOOKING}softCancel`, 1000);
  await press();
  await act(async () => now().keepRide());
  await pass(2000);
  expect([made().map(([call]) => call), onCancelled.mock.calls.length]).toEqual([['softCancel'], 0]);
  // Keeping the ride must not block a later wish to cancel: this press starts anew, and 2000 ms
  // outlast the delay of 1000.
  await press();
  await pass(2000);
  expect(onCancelled).toHaveBeenCalledTimes(1);
});

test('a cancellation without an answer isn’t sent again once the rider keeps the ride', async () => {
  const { onCancelled, press, now } = prepare({ softCancel: soft(), cancel: noNetwork });
  await press();
  await act(async () => now().keepRide());
  backend.answer(`${BOOKING}cancel`, {});
  // A minute with a backend that would now agree leaves time for a repeat, yet the count stays at
  // one.
  await pass(60_000);
  expect([backend.sent(`${BOOKING}cancel`).length, onCancelled.mock.calls.length]).toEqual([1, 0]);
  expect(store.getState().session.toastProps.messageTextKey).toBe('NotKnownWhetherItWentThrough');
});

test('a fee that has risen since the rider read it has to be agreed to anew', async () => {
  const dearer = { ...fee, amount: 50 };
  const { onCancelled, press, now } = prepare({ softCancel: soft({ cancellationFee: fee }), cancel: {} });
  await press();
  // Confirming looks at the fee once more. The rider agreed to 30 and the answer is now 50, so 50
  // is put before them and nothing is cancelled.
  backend.answer(`${BOOKING}softCancel`, soft({ cancellationFee: dearer }));
  await press();
  expect(now().resolvedFeeForConfirm).toMatchObject(dearer);
  expect(onCancelled).not.toHaveBeenCalled();
  // When the backend can't tell the fee, the ride is cancelled for the fee that the rider agreed to.
  backend.answer(`${BOOKING}softCancel`, noNetwork);
  await press();
  await pass(3000);
  expect(onCancelled).toHaveBeenCalledTimes(1);
});

test('a phone that was locked during the last look at the fee cancels nothing by itself', async () => {
  const { press, now } = prepare({ softCancel: soft({ cancellationFee: fee }), cancel: {} });
  await press();
  // The last look at the fee stays open while the clock jumps by 20 minutes. An agreement that old
  // must not cancel the ride, and `isCancelling` has to fall back so that the button works again.
  backend.hold(`${BOOKING}softCancel`);
  await press();
  jest.setSystemTime(Date.now() + 20 * 60_000);
  await pass(5000);
  expect([backend.sent(`${BOOKING}cancel`), now().isCancelling]).toEqual([[], false]);
  backend.answer(`${BOOKING}softCancel`, soft({ cancellationFee: fee }));
  await press();
  expect(backend.sent(`${BOOKING}cancel`)).toHaveLength(1);
});

test('while nobody can tell the fee, the rider has to agree that there may be one', async () => {
  // `softCancel` has no answer of its own here and is refused. The fee then reads 'unknown', which
  // needs a second press just as an amount does.
  const { onCancelled, press, now } = prepare({ cancel: {} });
  await press();
  expect([now().resolvedFeeForConfirm, onCancelled.mock.calls.length]).toEqual(['unknown', 0]);
  await press();
  expect([onCancelled.mock.calls.length, made().at(-1)]).toEqual([1, ['cancel', said]]);
});

test('a cancellation whose answer is lost is sent again under the same id, and told as done', async () => {
  const { onCancelled, press } = prepare({ softCancel: soft(), cancel: noNetwork });
  await press();
  expect(store.getState().session.toastProps.messageTextKey).toBe('CheckingWhetherItWentThrough');
  backend.answer(`${BOOKING}cancel`, {});
  await pass(2000);
  expect(onCancelled).toHaveBeenCalledTimes(1);
  // Repeats must carry one id, so that the backend can tell them from a new cancellation: more
  // than one request, but a set of size 1.
  const ids = backend.sent(`${BOOKING}cancel`).map(({ headers }) => headers.get('x-client-request-id'));
  expect([ids.length > 1, new Set(ids).size]).toEqual([true, 1]);
});

test('a cancellation that failed is told, and can be tried again', async () => {
  const { onCancelled, press, now } = prepare({ softCancel: soft() });
  await press();
  expect([onCancelled.mock.calls.length, now().isCancelling]).toEqual([0, false]);
  expect(store.getState().session.toastProps.messageTextKey).toBe('RidecancellationfailednPleaseretry');
});

// The columns are ride details, distance to the pickup, threshold and the expected result. Only a
// recorded arrival time can make a driver too near: 40 against 50 does, 60 against 50 doesn't, and
// an unknown distance counts as near. Without that time even a distance of 0 isn't enough.
test.each([
  ['waits at the pickup', { driverArrivalTime: '2026-01-01T10:00:00Z' }, 40, 50, true],
  [
    'is near by their phone’s account, and says nothing',
    { driverArrivalStatus: 'DRIVER_REACHED' },
    40,
    50,
    false,
  ],
  ['has driven on', { driverArrivalTime: '2026-01-01T10:00:00Z' }, 60, 50, false],
  ['is near, but not there', {}, 0, 50, false],
  ['waits, nobody knows how near', { driverArrivalTime: '2026-01-01T10:00:00Z' }, undefined, undefined, true],
])('a driver who %s', (_, rideDetails, pickupDistance, threshold, isTooNear) => {
  expect(isDriverTooNear({ rideDetails, pickupDistance } as never, threshold)).toBe(isTooNear);
});
