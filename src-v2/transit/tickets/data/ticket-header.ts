/*
 * Builds the head of a ticket from two optional sources. The day and the kind come from the leg,
 * the number and the count from the extra info, and the titles from the configuration.
 */
import type { LegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { cityOffsetMs } from '@/app/time/city-clock';
import { APP_CONFIG } from '@/config/running-edition';
import { ticketExtrasOf } from '../../legs/leg-extras';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { modeOfTravel } from '../../modes/modes';

export interface TicketHeaderData {
  id?: string;
  date: string;
  title: string;
  regionalTitle?: string;
  ticketCount: number;
  leg?: 'BUS' | 'METRO' | 'TRAIN';
}

function titlesFor(travelMode: string | undefined) {
  const titles = APP_CONFIG.value.screenConfig.ticketScreenConfig;
  // A journey without a leg, or a mode that isn't found, gets the titles of a combined ticket.
  return titles[modeOfTravel(travelMode)?.ticketTitles ?? 'comboTicket'];
}

/** "20/12/2026" */
function dayText(time: string) {
  const at = Date.parse(time);
  // Adding the offset and reading the result as UTC gives the city's day, whatever zone the phone
  // is in. With an offset of 5:30 hours, 20:00 UTC on the 19th becomes 01:30 on the 20th.
  // Unreadable text has to be caught first, since toISOString throws on an invalid date.
  return Number.isNaN(at)
    ? ''
    : new Date(at + cityOffsetMs(at)).toISOString().slice(0, 10).split('-').reverse().join('/');
}

/**
 * Every mode other than Bus and Metro ends up as TRAIN.
 */
const kindOf = ({ travelMode }: LegInfo) =>
  travelMode === 'Bus' ? 'BUS' : travelMode === 'Metro' ? 'METRO' : 'TRAIN';

/** The head of one leg's ticket; without a leg, of a ticket for several. */
export function ticketHeader(leg?: LegInfo, legExtraInfo?: LegExtraInfo): TicketHeaderData {
  const number = legExtraInfo && ticketExtrasOf({ legExtraInfo })?.ticketNo?.[0];
  return {
    // The railway's number stands on its own card.
    id: leg?.travelMode === 'Subway' ? undefined : (number ?? ''),
    date: leg?.startTime ? dayText(leg.startTime) : '',
    title: titlesFor(legExtraInfo?.tag === 'Bus' ? 'Bus' : leg?.travelMode).headerTitle,
    regionalTitle: titlesFor(leg?.travelMode).regionalTitle || undefined,
    ticketCount: legExtraInfo ? calculateTotalTicketsFromExtraInfo(legExtraInfo) : 0,
    leg: leg && kindOf(leg),
  };
}
