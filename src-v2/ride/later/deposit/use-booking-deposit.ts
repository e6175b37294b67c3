import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { mayGetThroughLater } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { payOrder } from '@/payments/orders/pay-order';
import { abandonDeposit } from './abandon-deposit';
import { type BookingDepositStatusResp, depositApi } from './deposit-endpoints';
import { selectBookingDeposit } from './deposit-slice';
import { type DepositStep, depositStep } from './deposit-step';
import { depositTexts } from './deposit-texts';
import { depositSource, fetchDepositStatus } from './fetch-deposit-status';
import { followLeftDeposit } from './follow-left-deposit';

const ASK_EVERY_MS = 2000;
/** How many times to ask for the bank's answer while the rider waits. */
const QUESTIONS = 30;

const fetchIntent = (bookingId: string) =>
  dispatch(depositApi.endpoints.bookingDepositBookingIdPaymentIntentPost.initiate({ bookingId })).unwrap();

/** Asks once more when the first answer got lost. */
const twice = <T>(ask: () => Promise<T>) =>
  ask().catch(error => {
    if (typeof error?.status === 'number' && !mayGetThroughLater(error)) throw error;
    return ask();
  });

function leaveToBank(bookingId: string) {
  abandonDeposit({ bookingId, unpaid: false });
  showToast(depositTexts.DepositStillOpen, { tone: 'info', durationMs: 5000 });
  void followLeftDeposit(bookingId);
}

/**
 * The deposit that a booking waits for: how it stands, paying it, and leaving it. Only what the backend says counts as
 * paid; `onCovered` is called then.
 */
export function useBookingDeposit({ onCovered }: { onCovered: (bookingId: string) => Promise<unknown> }) {
  const { bookingId, requiredAmount } = useAppSelector(selectBookingDeposit);
  const [status, setStatus] = useState<BookingDepositStatusResp>();
  const { isRunning: locked, run } = useOneAtATime();
  const isThere = useRef(true);
  const hasWaited = useRef(false);
  const isProcessing = status?.feeStatus === 'PROCESSING';

  /** How the deposit stands once the bank has answered, or after a while without. */
  const settle = async (id: string): Promise<DepositStep> => {
    const questions = hasWaited.current ? 1 : QUESTIONS;
    for (let asked = 1; ; asked++) {
      const found = await twice(() => fetchDepositStatus(id)).catch(() => undefined);
      if (found && isThere.current) setStatus(found);
      const step = depositStep(found?.feeStatus);
      if (step.next !== 'wait' || asked >= questions || !isThere.current) {
        hasWaited.current = step.next === 'wait';
        return step;
      }
      await wait(ASK_EVERY_MS);
    }
  };
  const goOnIfCovered = async (id: string): Promise<DepositStep> => {
    const step = await settle(id);
    if (step.next === 'continue' && isThere.current) await onCovered(id);
    return step;
  };

  const pay = () =>
    run(async () => {
      if (!bookingId) return;
      try {
        const { sdkPayload: order } = await twice(() => fetchIntent(bookingId));
        if (order) await payOrder(order, { source: depositSource(bookingId) });
        const { next } = await goOnIfCovered(bookingId);
        if (next === 'pay') tellFailure(depositTexts.DepositNotPaid);
      } catch (error) {
        logger.warn('No order for the deposit:', error);
        tellFailure(depositTexts.DepositNotOpened);
      }
    });
  const leave = () => {
    if (!bookingId) return;
    // The rider can leave while the bank hasn't answered.
    if (locked && isProcessing) return leaveToBank(bookingId);
    run(async () => {
      const { next, cancelsOnLeaving = false } = await goOnIfCovered(bookingId);
      if (next === 'continue' || !isThere.current) return;
      if (next === 'wait') leaveToBank(bookingId);
      else abandonDeposit({ bookingId, unpaid: cancelsOnLeaving });
    });
  };

  // After a reload it may be paid already.
  const check = useEffectEvent(() => {
    hasWaited.current = false;
    if (bookingId) run(() => goOnIfCovered(bookingId));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each booking has a deposit of its own
  useEffect(() => check(), [bookingId]);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);

  return {
    isPending: bookingId !== null,
    bookingId,
    locked,
    amount: status?.requiredAmount ?? requiredAmount,
    balance: status?.availableBalance ?? 0,
    isProcessing,
    pay,
    leave,
  };
}

export type DepositControl = ReturnType<typeof useBookingDeposit>;
