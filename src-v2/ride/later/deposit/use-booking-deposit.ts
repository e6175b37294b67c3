import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { mayGetThroughLater } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { payOrder } from '@/payments/orders/pay-order';
import { abandonDeposit } from './abandon-deposit';
import { type BookingDepositStatusResp, depositApi } from './deposit-endpoints';
import { selectBookingDeposit } from './deposit-slice';
import { type DepositStep, depositStep } from './deposit-step';
import { depositTexts } from './deposit-texts';
import { depositSource, fetchDepositStatus } from './fetch-deposit-status';
import { followLeftDeposit } from './follow-left-deposit';

const ASK_EVERY_MS = 2000;

const fetchIntent = (bookingId: string) =>
  dispatch(depositApi.endpoints.bookingDepositBookingIdPaymentIntentPost.initiate({ bookingId })).unwrap();

/** Asks once more when the first answer got lost. */
const twice = <T>(ask: () => Promise<T>) =>
  ask().catch(error => {
    if (typeof error?.status === 'number' && !mayGetThroughLater(error)) throw error;
    return ask();
  });

/** Leads home while nobody knows whether the deposit is paid. The booking ends later if it isn't. */
function leaveOpen(bookingId: string, textKey: TextKey) {
  abandonDeposit({ bookingId, unpaid: false });
  showToast(textKey, { tone: 'info', durationMs: 5000 });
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
  /** The rider may have paid, and waits for the answer. */
  const [isProcessing, setIsProcessing] = useState(false);

  /** False once the rider has left the deposit, or another one is open. */
  const isOpen = (id: string) => isThere.current && selectBookingDeposit(store.getState()).bookingId === id;

  /** How the deposit stands now. If it is covered, the booking goes on. */
  const ask = async (id: string, mayBePaid = false): Promise<DepositStep> => {
    const found = await twice(() => fetchDepositStatus(id)).catch(() => undefined);
    const step = depositStep(found?.feeStatus);
    if (!isOpen(id)) return step;
    if (found) setStatus(found);
    setIsProcessing(step.next === 'wait' || (step.next === 'ask' && mayBePaid));
    if (step.next === 'continue') await onCovered(id);
    return step;
  };
  /** Asks as long as the bank may have the payment and the rider waits for it. */
  const settle = async (id: string, mayBePaid = false) => {
    let step = await ask(id, mayBePaid);
    while (isOpen(id) && (step.next === 'wait' || (step.next === 'ask' && mayBePaid))) {
      await wait(ASK_EVERY_MS);
      if (isOpen(id)) step = await ask(id, mayBePaid);
    }
    return step;
  };

  const pay = () =>
    run(async () => {
      if (!bookingId) return;
      try {
        const { sdkPayload: order } = await twice(() => fetchIntent(bookingId));
        const page = order && (await payOrder(order, { source: depositSource(bookingId) }));
        const { next } = await settle(bookingId, !page || page.outcome === 'returned');
        if (next === 'pay') tellFailure(depositTexts.DepositNotPaid);
      } catch (error) {
        logger.warn('No order for the deposit:', error);
        tellFailure(depositTexts.DepositNotOpened);
      }
    });
  const leave = () => {
    if (!bookingId) return;
    // The rider can leave while the bank hasn't answered.
    if (isProcessing) return leaveOpen(bookingId, depositTexts.DepositStillOpen);
    run(async () => {
      const { next, cancelsOnLeaving = false } = await ask(bookingId);
      if (next === 'continue' || !isOpen(bookingId)) return;
      if (next === 'wait') leaveOpen(bookingId, depositTexts.DepositStillOpen);
      else if (next === 'ask') leaveOpen(bookingId, depositTexts.DepositUnknown);
      else abandonDeposit({ bookingId, unpaid: cancelsOnLeaving });
    });
  };

  // After a reload it may be paid already.
  const check = useEffectEvent(() => {
    setIsProcessing(false);
    if (!bookingId) return;
    run(async () => {
      if ((await ask(bookingId)).next !== 'wait') return;
      const { next } = await settle(bookingId);
      if (next === 'pay') tellFailure(depositTexts.DepositNotPaid);
    });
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
