/*
 * Offers a cancel button for the transit legs that may be cancelled, and opens the confirmation
 * sheet for the one that is pressed. The hook holds the chosen leg and its step, and the sheet's
 * presses go back to it. Only the buttons need a live ticket: a sheet that is open stays when the
 * ticket stops being live.
 */
import { shallowEqual } from 'react-redux';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useTranslate } from '@/i18n/translate';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { modeTexts } from '../../modes/mode-texts';
import { modeOfTravel } from '../../modes/modes';
import { selectMayCancelTicket } from '../../tickets/may-cancel-ticket';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import type { TicketData } from '../ticket-ui-props';
import { CancelTicketConfirmationModal } from './CancelTicketConfirmationModal';
import { useTicketCancellation } from './use-ticket-cancellation';

/** A button for each leg that the edition lets riders cancel, and the sheet behind it. */
export function TicketCancellation({ ticket, isLive }: { ticket: TicketData; isLive: boolean }) {
  const t = useTranslate();
  const { leg, check, confirm, close, ...flow } = useTicketCancellation(ticket.journeyId);
  const rides = transitLegsOf(ticket.journeyLegs);
  // The filter builds a new array each time. Comparing its elements keeps an unrelated store
  // change from drawing the buttons again.
  const offered = useAppSelector(
    state => rides.filter(ride => selectMayCancelTicket(state, ride)),
    shallowEqual,
  );
  /** Of two buses, the rider has to know which one they cancel. */
  function nameOf(ride: LegInfo) {
    const word = t(modeOfTravel(ride.travelMode)?.word ?? modeTexts.bus);
    // Counts all transit legs, not only those with a button, since the rider sees them all on the
    // ticket. Buses K-1 and V-314 with one metro give "bus K-1", "bus V-314" and "metro".
    const isOnlyOne = rides.filter(({ travelMode }) => travelMode === ride.travelMode).length === 1;
    return isOnlyOne ? word : `${word} ${busExtrasOf(ride)?.routeName ?? ''}`.trim();
  }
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
            args={[nameOf(ride)]}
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
