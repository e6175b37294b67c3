/*
 * Leads the cancellation of one leg from the check of its charges to the updated ticket. Step,
 * status data and error are in the store under the journey, so its legs share them; the chosen leg
 * and the refusal belong to this component. The abort controller stands for the open sheet:
 * closing it drops a running check, whereas a confirmed cancellation goes on and reports by toast.
 */
import { useEffect, useRef, useState } from 'react';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { api } from '@/app/http/api';
import { useStillHere } from '@/app/routes/use-still-here';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import type { CancellationEvent } from '../../journey/cancellation-flow';
import {
  selectCancellationError,
  selectCancellationStatusData,
  selectCancellationStep,
} from '../../journey/journey-selectors';
import { journeyActions } from '../../journey/journey-slice';
import { isLegCompleted, isLegOngoing } from '../../legs/leg-status';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import {
  afterBusCancellation,
  afterMetroCancellation,
  checkCancellation,
  confirmCancellation,
  takePromiseBack,
} from './cancel-ticket';

/** Whatever step an earlier try or a restart has left behind, these lead from it to "initial". */
const START_AFRESH: readonly CancellationEvent[] = [
  { type: 'INIT' },
  { type: 'CHECK_FAILED', error: '' },
  { type: 'CANCEL_TIMEOUT', error: '' },
  { type: 'RESET' },
];

/** Cancels one leg of a journey: first the charges are shown, then the rider confirms. */
export function useTicketCancellation(journeyId: string) {
  const step = useAppSelector(state => selectCancellationStep(state, journeyId));
  const statusData = useAppSelector(state => selectCancellationStatusData(state, journeyId));
  const error = useAppSelector(state => selectCancellationError(state, journeyId));
  const [leg, setLeg] = useState<LegInfo>();
  // Outlives the closing of the sheet, which clears the chosen leg. If leg 0 is being cancelled
  // behind a closed sheet and leg 1 is pressed, leg 0 is shown again.
  const legBeingCancelled = useRef<LegInfo>(undefined);
  const [refusal, setRefusal] = useState<string>();
  const conversation = useRef<AbortController>(undefined);
  const confirming = useOneAtATime();
  const isStillHere = useStillHere();
  useEffect(() => () => conversation.current?.abort(), []);

  const send = (payload: CancellationEvent) =>
    dispatch(journeyActions.dispatchCancellationEvent({ id: journeyId, payload }));

  async function check(chosen: LegInfo) {
    conversation.current?.abort();
    // Renewed before the early return below, so that a sheet opened again counts as watched and
    // gets the outcome itself.
    conversation.current = new AbortController();
    // A cancellation that goes on behind a closed sheet is only shown again, even
    // if another ticket was pressed.
    if (confirming.isRunning) return setLeg(legBeingCancelled.current);
    setLeg(chosen);
    const { signal } = conversation.current;
    setRefusal(undefined);
    for (const event of START_AFRESH) send(event);
    if (isLegOngoing(chosen) || isLegCompleted(chosen)) return void send({ type: 'JOURNEY_STARTED' });
    // Only an explicit false refuses here. When the leg doesn't tell, the backend is asked.
    if (chosen.isCancellable === false) return void send({ type: 'NOT_CANCELLABLE' });
    send({ type: 'SOFT_CANCEL' });
    const leg = { journeyId, legOrder: chosen.order };
    const outcome = await checkCancellation(leg, signal, late => tellLate(chosen, late));
    // The sheet was closed or another check has begun. Sending this outcome would move the step
    // that the journey's legs share.
    if (signal.aborted) return;
    if (outcome.type === 'CANCEL_SUCCESS') await showCancelled(chosen, outcome.refundAmount);
    else send(outcome);
  }

  // Also false before the first check, when there is no controller and the comparison is with
  // undefined.
  const isWatched = () => conversation.current?.signal.aborted === false && isStillHere();

  async function showCancelled({ order: legOrder, travelMode }: LegInfo, refundAmount: number) {
    const cancelled = { journeyId, legOrder };
    // Withdrawn before the first wait, or the follower could announce the same cancellation a
    // second time.
    takePromiseBack(cancelled);
    if (travelMode === 'Metro') await afterMetroCancellation(cancelled, refundAmount, isWatched);
    else await afterBusCancellation(cancelled);
    // Closing comes last because it aborts the signal that isWatched reads. Done earlier, a
    // cancelled metro ticket would not be shown with its refund.
    close();
  }

  function close() {
    conversation.current?.abort();
    setLeg(undefined);
  }

  async function cancel(chosen: LegInfo) {
    legBeingCancelled.current = chosen;
    setRefusal(undefined);
    send({ type: 'START_CANCEL' });
    const leg = { journeyId, legOrder: chosen.order };
    // The rider is waiting for the answer again. If this try runs out of time too,
    // confirmCancellation makes a new promise.
    takePromiseBack(leg);
    const outcome = await confirmCancellation(leg, late => tellLate(chosen, late));
    // Sent even if the sheet was closed meanwhile, unlike the outcome of a check, so that the
    // stored step doesn't stay at cancelling.
    send(outcome);
    if (outcome.type === 'CANCEL_SUCCESS') return showCancelled(chosen, outcome.refundAmount);
    dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
    if (!('error' in outcome)) return;
    if (isWatched()) setRefusal(outcome.error);
    else showToast({ text: outcome.error }, { tone: 'danger' });
  }

  async function tellLate(chosen: LegInfo, outcome: CancellationEvent) {
    if (outcome.type === 'CANCEL_SUCCESS') {
      await showCancelled(chosen, outcome.refundAmount);
      showToast(texts.TicketIsCancelledNow, { tone: 'success', durationMs: 5000 });
    } else if ('error' in outcome) {
      close();
      // The backend may have taken the ticket away meanwhile.
      dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
      showToast({ text: outcome.error }, { tone: 'danger', durationMs: 5000 });
    }
  }

  return {
    leg,
    step,
    statusData,
    close,
    /** Why it didn't work, in the rider's words. */
    problem: error ?? refusal,
    check: (chosen: LegInfo) => void check(chosen),
    // Running through the guard is also what lets a check notice that a cancellation is still
    // under way.
    confirm: () => leg && confirming.run(() => cancel(leg)),
  };
}
