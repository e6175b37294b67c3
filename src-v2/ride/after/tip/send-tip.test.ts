/*
 * Checks that a booking is charged at most one tip, whatever happens to the answer: acknowledged,
 * refused, lost, late or never given. The tests drive the real hook and the sending code against a
 * mock backend, and compare what the rider is told with the tips that the backend has booked. Time
 * is moved by hand, so the order matters: set the backend's answer, give the tip, let time pass,
 * then look. State in the store is meant to outlast a hook that is unmounted.
 */
import { act } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { dispatch } from '@/app/store/store';
import { tipsOf } from '@/devtools/mock-backend/after-ride/money-routes';
import { fundraisingApi } from '@/offers/fundraising/campaign/fundraising-endpoints';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { refreshData } from '../use-past-trip';
import { sendTip, settleTip } from './send-tip';
import { useTipHandling } from './use-tip-handling';

/**
 * Matches the call for any ride. The last test writes the ride ids out instead, so that two rides
 * can get different answers.
 */
const ADD_TIP = 'POST /payment/:rideId/addTip';
/**
 * Answered with the booking as it was before the tip, this makes every refresh come back without a
 * listed tip. `settleTip` then can't settle the matter from the booking and has to rely on the
 * call.
 */
const BOOKING = 'POST /rideBooking/:id';

let booking: BookingAPIEntity;
// The booking is fetched after signing in and before any tip, so it lists none. The cast is needed
// because `refreshData` gives undefined when its call fails.
beforeEach(async () => {
  await signedInRider();
  booking = (await settled(refreshData('mock-booking-old-1'))) as BookingAPIEntity;
});

/**
 * Mounting the hook isn't neutral: its effect calls `settleTip`, so a second `showTip` in a test
 * also takes up a tip that is still unsettled.
 */
function showTip() {
  const { result, unmount } = renderHookInApp(() => useTipHandling(booking));
  // The handler returns no promise, so passing time is what lets the answer arrive. A short wait
  // of 900 ms stops while the tip is still without one.
  async function give(amount: number, waitMs = 2000) {
    act(() => result.current.onConfirmAddTip(amount));
    await pass(waitMs);
  }
  return { tip: result, give, unmount };
}

// Of 0, 20 and 30 just the 20 may reach the backend. `sendTip` drops 0 as it isn't above zero, and
// 30 because the store still holds the acknowledged 20 after the first hook is gone.
test('an acknowledged tip is never sent again, although the booking doesn’t list it yet', async () => {
  backend.answer(ADD_TIP, { result: 'Success' });
  const first = showTip();
  await first.give(0);
  await first.give(20);
  first.unmount();
  const later = showTip();
  await later.give(30);
  expect(later.tip.current).toMatchObject({ postRideCustomerTip: 20, isOpen: false, isSending: false });
  expect(backend.bodies(ADD_TIP)).toEqual([{ amount: { amount: 20, currency: 'INR' } }]);
});

// One refusal is an HTTP error, the other a readable reply with a result other than "Success".
// Both must end in `giveUp`, which removes the tip from the store and so opens the ride for
// another one.
test.each([refusal(402), { result: 'Failed' }])('a refused tip can be given again (%#)', async answer => {
  backend.answer(ADD_TIP, answer);
  const { tip, give } = showTip();
  await give(20);
  expect(tip.current.isOpen).toBe(true);
  expect(toasts()).toEqual([expect.stringContaining('TipAdditionFailed')]);
});

// The backend books the tip but its answer gets lost. A list of [20] rather than [20, 20] shows
// that the repeated call wasn't charged again.
test('a tip whose answer is lost is charged once, however late the booking lists it', async () => {
  const { tip, give, unmount } = showTip();
  backend.answer(BOOKING, booking);
  turn('failNext', 'POST /payment/:rideId/addTip', 'answerLost');
  await give(20);
  // The call is repeated, and the backend answers it without charging a second tip.
  await pass(3000);
  expect(tip.current).toMatchObject({ postRideCustomerTip: 20, isSending: false });
  expect(tipsOf(booking.id)).toEqual([20]);
  unmount();
});

// Moving the system clock by nine hours doesn't run the timers that were due in between, so the
// retries wake up to a call that is long out of date. The rider must end up with one tip of 20, no
// endless sending state, and a message that it wasn't confirmed.
test('a phone that is put away before the answer comes charges no second tip in the morning', async () => {
  const { tip, give, unmount } = showTip();
  backend.answer(BOOKING, booking);
  turn('failNext', 'POST /payment/:rideId/addTip', 'answerLost');
  await give(20, 900);
  // Behind a locked phone no timer runs.
  jest.setSystemTime(Date.now() + 9 * 60 * 60_000);
  await pass(20_000);
  expect([tipsOf(booking.id), tip.current.isSending]).toEqual([[20], false]);
  expect(toasts().at(-1)).toContain('TipNotConfirmedYet');
  unmount();
});

// The store's unacknowledged entry is what keeps `isSending` true through a minute without
// network. Exactly two toasts are expected, since the later tries of `settleTip` fail without a
// message.
test('while a tip has no answer it is being sent, also after the rider has left', async () => {
  turn('failNext', 'POST /payment/:rideId/addTip', 'answerLost');
  backend.answer(BOOKING, booking);
  const first = showTip();
  await first.give(20, 900);
  backend.answer(ADD_TIP, noNetwork);
  await pass(60_000);
  expect(toasts()).toEqual(['CheckingWhetherItWentThrough', expect.stringContaining('TipNotConfirmedYet')]);
  expect(first.tip.current).toMatchObject({ isSending: true, isOpen: false });
  first.unmount();

  // A new hook finds the 20 still waiting, so the 30 is dropped. Once the call gets through, it is
  // the 20 that becomes acknowledged.
  const later = showTip();
  await later.give(30);
  backend.answer(ADD_TIP);
  await eventually(() => expect(later.tip.current.isSending).toBe(false));
  expect(later.tip.current.postRideCustomerTip).toBe(20);
  expect(tipsOf(booking.id)).toEqual([20]);
});

// No hook is mounted during the 11 minutes, so nothing retries. Mounting one then calls
// `settleTip` with the backend reachable again: a tip sent now would show up in `tipsOf`, so the
// empty list proves that it was given up and left to the rider.
test('a tip that got no answer isn’t sent again by itself once it would be a second one', async () => {
  backend.answer(BOOKING, booking);
  backend.answer(ADD_TIP, noNetwork);
  await settled(sendTip(booking, 20));
  backend.answer(ADD_TIP);
  await pass(11 * 60_000);
  const { tip } = showTip();
  await pass(60_000);
  expect([tipsOf(booking.id), tip.current.isOpen]).toEqual([[], true]);
  expect(toasts().at(-1)).toContain('TipNotConfirmedYet');
});

// The gift and the tip are both 10 rupees for the same ride, so equal amounts must not make the
// tip look as if it had been given already.
test('a tip as high as the gift for the driver’s insurance is still a tip', async () => {
  const rideId = booking.rideList[0]?.id ?? '';
  const { fundraisingAddTip } = fundraisingApi.endpoints;
  await settled(dispatch(fundraisingAddTip.initiate({ rideId, rupees: 10 })));
  await showTip().give(10);
  expect(tipsOf(booking.id)).toEqual([10]);
});

test('a tip without an answer stays one wish when the tip of another ride is refused', async () => {
  // The copy needs its own booking id and its own ride id: the store keeps tips by booking, while
  // the open call is named by ride.
  const other = { ...booking, id: 'other', rideList: [{ ...booking.rideList[0], id: 'other-ride' }] };
  const call = `POST /payment/${booking.rideList[0]?.id}/addTip`;
  backend.answer(BOOKING, booking);
  backend.answer(call, noNetwork);
  await settled(sendTip(booking, 20));
  backend.answer('POST /payment/other-ride/addTip', { result: 'Failed' });
  await settled(sendTip(other as BookingAPIEntity, 30));
  await settled(settleTip(booking.id));
  // A set of size 1 means that all calls for the first ride carried the same request id, so the
  // other ride's refusal didn't turn the repeat into a new wish.
  expect(new Set(backend.sent(call).map(({ headers }) => headers.get('x-client-request-id'))).size).toBe(1);
});
