/*
 * Decides from the app config and the state of the booking whether the ticket offers a move to
 * another trip, a cancellation, both or neither. It works on the result of useShuttleTicket and
 * hands back ready callbacks.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { isBookingConfirmed } from '../../legs/leg-status';
import { rescheduleWay } from '../ticket/start-reschedule';
import type { ShuttleTicketFlow } from './use-shuttle-ticket';

/** The changes that a booking allows until its shuttle has been boarded; nothing when there are none. */
export function useBookingChanges({ shuttle, isOver, cancellation }: ShuttleTicketFlow) {
  const { screenConfig, flowConfig } = useAppSelector(selectAppConfig);
  const settings = screenConfig.ticketScreenConfig.PremiumBusTicketConfig;
  const { leg, isCheckedIn, isReschedulable, remainingRescheduleCount } = shuttle.booking;
  if (!settings.showManageBooking || !leg || isOver || isCheckedIn) return undefined;

  // All three must hold: a reschedulable seat with 0 moves left can't be moved.
  const canMove = settings.enableReschedule && isReschedulable && remainingRescheduleCount > 0;
  const canCancel = flowConfig.ticketCancelFlowConfig.busCancelEnable && isBookingConfirmed(leg);
  if (!canMove && !canCancel) return undefined;
  // A callback that is undefined means that this change isn't offered.
  return {
    showRules: settings.showManageBookingRules,
    move: canMove ? rescheduleWay(shuttle) : undefined,
    cancel: canCancel ? () => cancellation.check(leg) : undefined,
  };
}
