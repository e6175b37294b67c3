/*
 * Describes the cancelling of a ticket as a state machine: a check of what it costs, the rider's
 * confirmation, then the cancelling itself. The reducer is pure and calls no backend, so its user
 * has to make the calls and send their outcomes as events. The usual path is initial, checking,
 * showingCharges, cancelling, cancelled. Ignored events return the same state object, so nothing
 * changes for those who compare by identity.
 */
import type { ApiEnum } from '@/api/enums/api-enums';

/** The backend's word on whether a ticket can be cancelled, and at what cost. */
export interface CancelStatusData {
  bookingStatus: ApiEnum<'FRFSTicketBookingStatus'>;
  cancellationCharges?: number;
  isCancellable?: boolean;
  refundAmount?: number;
}

export type CancellationState =
  | { type: 'notInitialized' | 'initial' | 'checking' | 'notCancellable' | 'journeyStarted' }
  | { type: 'showingCharges'; data: CancelStatusData }
  | { type: 'cancelling'; data?: CancelStatusData }
  | { type: 'cancelled'; refundAmount: number; data?: CancelStatusData }
  | { type: 'error'; message: string; previousState: 'checking' | 'cancelling' };

export type CancellationEvent =
  | { type: 'INIT' | 'START_CHECK' | 'SOFT_CANCEL' | 'JOURNEY_STARTED' | 'NOT_CANCELLABLE' }
  | { type: 'START_CANCEL' | 'RESET' | 'DISMISS_ERROR' }
  | { type: 'CHECK_SUCCESS'; data: CancelStatusData }
  | { type: 'CANCEL_SUCCESS'; refundAmount: number; data?: CancelStatusData }
  | { type: 'CHECK_FAILED' | 'CHECK_TIMEOUT' | 'CANCEL_FAILED' | 'CANCEL_TIMEOUT'; error: string };

const initial: CancellationState = { type: 'initial' };

/**
 * The steps of cancelling a ticket. An event that doesn't belong to the present step,
 * like a late answer, is ignored.
 */
export function cancellationFlowReducer(
  state: CancellationState,
  event: CancellationEvent,
): CancellationState {
  switch (state.type) {
    case 'notInitialized':
      return event.type === 'INIT' ? initial : state;
    case 'initial':
      // Both events lead to the same check; the state doesn't remember which of them began it.
      if (event.type === 'START_CHECK' || event.type === 'SOFT_CANCEL') return { type: 'checking' };
      if (event.type === 'JOURNEY_STARTED') return { type: 'journeyStarted' };
      return event.type === 'NOT_CANCELLABLE' ? { type: 'notCancellable' } : state;
    case 'checking':
      if (event.type === 'CHECK_FAILED' || event.type === 'CHECK_TIMEOUT') {
        return { type: 'error', message: event.error, previousState: 'checking' };
      }
      if (event.type !== 'CHECK_SUCCESS') return state;
      // Only an explicit `false` ends the flow here. If the backend leaves the field out, the
      // charges are shown and the rider can go on.
      return event.data.isCancellable === false
        ? { type: 'notCancellable' }
        : { type: 'showingCharges', data: event.data };
    case 'showingCharges':
      if (event.type === 'START_CANCEL') return { type: 'cancelling', data: state.data };
      return event.type === 'RESET' ? initial : state;
    case 'cancelling':
      if (event.type === 'CANCEL_SUCCESS') {
        // Details that come with the success replace those of the check; without them the earlier
        // ones are kept.
        return { type: 'cancelled', refundAmount: event.refundAmount, data: event.data ?? state.data };
      }
      // A refused cancelling goes back to the charges, so the rider can try again without a new
      // check; the event's error text is dropped here. A timeout takes the error path below even
      // when there is data.
      if (event.type === 'CANCEL_FAILED' && state.data) return { type: 'showingCharges', data: state.data };
      if (event.type !== 'CANCEL_FAILED' && event.type !== 'CANCEL_TIMEOUT') return state;
      return { type: 'error', message: event.error, previousState: 'cancelling' };
    case 'error':
      // Both events lead to the start, whatever `previousState` says, so another try begins with a
      // new check.
      return event.type === 'DISMISS_ERROR' || event.type === 'RESET' ? initial : state;
    default:
      // Covers notCancellable, journeyStarted and cancelled, which can be left only by RESET.
      return event.type === 'RESET' ? initial : state;
  }
}
