/*
 * Checks how a deposit is followed once the rider is gone: paid leads to a refresh of home,
 * refused to a cancelled booking and a message.
 */
import { setToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { followLeftDeposit } from './follow-left-deposit';

const STATUS = 'GET /bookingDeposit/:id/status';
const CANCEL = 'POST /rideBooking/:id/cancel';
const status = (feeStatus: string) => ({ availableBalance: 0, requiredAmount: 200, feeStatus });

test.each([
  ['COVERED', { isAskedFor: true, isCancelled: false, told: [] }],
  ['FAILED', { isAskedFor: false, isCancelled: true, told: ['DepositNotPaid'] }],
])('a bank that answers %s after the rider has left', async (answer, expected) => {
  freshApp();
  dispatch(setToken('rider'));
  backend.answer(CANCEL, {});
  // Answers come in this order: still processing at 10 seconds, final at 20.
  backend.answer(STATUS, status('PROCESSING'), status(answer));
  // Not awaited, since it ends only as time passes.
  void followLeftDeposit('b-1');
  await pass(15_000);
  // At 15 seconds just the first answer is in, so nothing may have happened yet.
  expect([store.getState().session.recallFlowStatus, backend.sent(CANCEL).length]).toEqual([false, 0]);
  await pass(10_000);
  expect({
    isAskedFor: store.getState().session.recallFlowStatus,
    isCancelled: backend.sent(CANCEL).length === 1,
    told: toasts(),
  }).toEqual(expected);
});
