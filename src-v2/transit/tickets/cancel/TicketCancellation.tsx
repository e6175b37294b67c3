import type { LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useTranslate } from '@/i18n/translate';
import { isBookingConfirmed, isLegCancelled } from '../../legs/leg-status';
import { modeTexts } from '../../modes/mode-texts';
import { transitLegsOf } from '../data/leg-extras';
import { ticketTexts as texts } from '../ticket-texts';
import type { TicketData } from '../ticket-ui-props';
import { CancelTicketConfirmationModal } from './CancelTicketConfirmationModal';
import { useTicketCancellation } from './use-ticket-cancellation';

/** A button for each leg that the edition lets riders cancel, and the sheet behind it. */
export function TicketCancellation({ ticket, isLive }: { ticket: TicketData; isLive: boolean }) {
  const t = useTranslate();
  const { metroCancelEnable, busCancelEnable } =
    useAppSelector(selectAppConfig).flowConfig.ticketCancelFlowConfig;
  const { leg, check, confirm, close, ...flow } = useTicketCancellation(ticket.journeyId);
  const rides = transitLegsOf(ticket.journeyLegs);
  const isOffered = (ride: LegInfo) =>
    ((ride.travelMode === 'Metro' && metroCancelEnable) || (ride.travelMode === 'Bus' && busCancelEnable)) &&
    isBookingConfirmed(ride) &&
    !isLegCancelled(ride);
  return (
    <>
      {isLive &&
        rides
          .filter(isOffered)
          .map(ride => (
            <Button
              key={ride.order}
              type="clear"
              size="md"
              numberOfLines={2}
              textKey={rides.length > 1 ? texts.CancelModeTicket : texts.CancelThisTicket}
              args={[t(ride.travelMode === 'Metro' ? modeTexts.metro : modeTexts.bus)]}
              testID="cancel-ticket"
              onPress={() => check(ride)}
            />
          ))}
      {leg && (
        <CancelTicketConfirmationModal
          {...flow}
          fare={leg.totalFare?.amount ?? 0}
          onConfirm={confirm}
          onRetry={() => check(leg)}
          onClose={close}
        />
      )}
    </>
  );
}
