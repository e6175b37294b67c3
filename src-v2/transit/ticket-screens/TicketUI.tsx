import { memo } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { firstStopOf } from '../legs/leg-extras';
import { isSameData } from '../tickets/data/same-data';
import { TicketStart } from './codes/use-qr-value';
import { MultiTransitTicketUI } from './layouts/MultiTransitTicketUI';
import { NewTicketUI } from './layouts/NewTicketUI';
import { TicketFrame } from './paper/TicketFrame';
import type { TicketUIProps } from './ticket-ui-props';
import { useInlineTicketProps } from './use-ticket-ui-props';

function AnyTicket({ tag, data }: TicketUIProps) {
  const Layout = tag === 'SINGLEMODE' ? NewTicketUI : MultiTransitTicketUI;
  return (
    <TicketFrame renderType={data.renderType} journeyId={data.journeyId} onClose={data.onClose}>
      <TicketStart value={firstStopOf(data.journeyLegs)}>
        <Layout key={data.journeyId} ticket={data} />
      </TicketStart>
    </TicketFrame>
  );
}

/** A bought ticket, wherever it is shown. A caller that derives the same record again draws nothing anew. */
export const TicketUI = memo(AnyTicket, isSameData);

/** The ticket of a journey at hand, as a block inside a screen. */
export function InlineTicket({ journey }: { journey: JourneyInfoResp }) {
  const props = useInlineTicketProps(journey);
  return props ? <TicketUI {...props} /> : null;
}
