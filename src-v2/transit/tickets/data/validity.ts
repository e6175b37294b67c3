import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { serverNow } from '@/app/time/each-second';
import { ticketExtrasOf } from '../../legs/leg-extras';

export function expiryDateAndTime(validity: string) {
  const expiryDate = new Date(validity);
  return {
    expiryDate,
    remainingTime: Math.max(0, Math.floor((expiryDate.getTime() - serverNow()) / 1000)) || 0,
  };
}

/** The metro's own number for a ticket, which a journey's combined code holds after a marker. */
function metroTicketIdIn(unifiedQR: string | undefined) {
  const { cmrl } = fieldsOf(safeJsonParse<unknown>(unifiedQR, undefined, 'unifiedQR'));
  const { ticketData = '' } = fieldsOf(itemsOf(cmrl)[0]);
  return String(ticketData).split(',')[0]?.split('<FSP>')[1];
}

/**
 * When the first of the legs' tickets runs out, and the metro's number for them. A plain function; the hook
 * of the same name in `../list/` reads the rider's list of tickets.
 */
export function useTicketData(legs: readonly LegInfo[], unifiedQR?: string) {
  const [earliest] = legs
    .flatMap(leg => ticketExtrasOf(leg)?.ticketValidity ?? [])
    .filter(validity => !Number.isNaN(Date.parse(validity)))
    .sort((a, b) => Date.parse(a) - Date.parse(b));
  return { effectiveTicketLiveHours: earliest, metroTicketId: metroTicketIdIn(unifiedQR) };
}
