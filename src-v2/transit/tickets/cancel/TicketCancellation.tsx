/*
 * Offers cancellation for the legs of a ticket and runs the flow for one leg at a time. Pressing a
 * button calls `check` with its ride; once the hook holds a `leg`, the confirmation modal appears,
 * and its retry runs `check` again on that same leg.
 */
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useTranslate } from '@/i18n/translate';
import { modeTexts } from '../../modes/mode-texts';
import { modeOfTravel } from '../../modes/modes';
import { transitLegsOf } from '../data/leg-extras';
import { ticketTexts as texts } from '../ticket-texts';
import type { TicketData } from '../ticket-ui-props';
import { CancelTicketConfirmationModal } from './CancelTicketConfirmationModal';
import { selectMayCancelTicket } from './may-cancel-ticket';
import { useTicketCancellation } from './use-ticket-cancellation';

/** A button for each leg that the edition lets riders cancel, and the sheet behind it. */
export function TicketCancellation({ ticket, isLive }: { ticket: TicketData; isLive: boolean }) {
  const t = useTranslate();
  const { leg, check, confirm, close, ...flow } = useTicketCancellation(ticket.journeyId);
  const rides = transitLegsOf(ticket.journeyLegs);
  // `filter` returns a new array on each run, so `shallowEqual` compares the rides one by one and
  // spares a render when the same ones remain.
  const offered = useAppSelector(
    state => rides.filter(ride => selectMayCancelTicket(state, ride)),
    shallowEqual,
  );
  // Only the buttons depend on `isLive`. A modal that is already open stays when the ticket stops
  // being live, until the hook clears `leg`.
  return (
    <>
      {isLive &&
        offered.map(ride => (
          <Button
            key={ride.order}
            type="clear"
            size="md"
            numberOfLines={2}
            textKey={rides.length > 1 ? texts.CancelModeTicket : texts.CancelThisTicket}
            args={[t(modeOfTravel(ride.travelMode)?.word ?? modeTexts.bus)]}
            testID="cancel-ticket"
            onPress={() => check(ride)}
          />
        ))}
      {leg && (
        <CancelTicketConfirmationModal
          {...flow}
          leg={leg}
          onConfirm={confirm}
          onRetry={() => check(leg)}
          onClose={close}
        />
      )}
    </>
  );
}
