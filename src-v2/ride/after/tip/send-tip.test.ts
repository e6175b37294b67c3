import { act } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { refreshData } from '../use-past-trip';
import { useTipHandling } from './use-tip-handling';

const ADD_TIP = 'POST /payment/:rideId/addTip';
const BOOKING = 'POST /rideBooking/:id';

let booking: BookingAPIEntity;
beforeEach(async () => {
  await signedInRider();
  booking = (await settled(refreshData('mock-booking-old-1'))) as BookingAPIEntity;
});

function showTip() {
  const { result, unmount } = renderHookInApp(() => useTipHandling(booking));
  async function give(amount: number) {
    act(() => result.current.onConfirmAddTip(amount));
    await pass(2000);
  }
  return { tip: result, give, unmount };
}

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

test.each([refusal(402), { result: 'Failed' }])('a refused tip can be given again (%#)', async answer => {
  backend.answer(ADD_TIP, answer);
  const { tip, give } = showTip();
  await give(20);
  expect(tip.current.isOpen).toBe(true);
  expect(toasts()).toEqual([expect.stringContaining('TipAdditionFailed')]);
});

test('after a call without an answer there is no second try until the booking has told', async () => {
  backend.answer(ADD_TIP, noNetwork);
  backend.answer(BOOKING, noNetwork);
  const { tip, give } = showTip();
  await give(20);
  await pass(30_000);
  expect(toasts()).toEqual([expect.stringContaining('TipNotConfirmedYet')]);
  await give(20);
  expect(tip.current).toMatchObject({ isSending: true, isOpen: false });

  backend.answer(BOOKING);
  await eventually(() => expect(tip.current.isOpen).toBe(true));
  expect(backend.sent(ADD_TIP)).toHaveLength(1);
});
