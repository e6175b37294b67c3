import { getTranslationString } from '@/i18n/translate';
import { modeOfTravel } from '../modes/modes';

type Modes = readonly (string | null | undefined)[] | null | undefined;

/** The modes that need a ticket, each of them once. */
const ticketedModes = (modes: Modes) =>
  [...new Set(modes)].filter((mode): mode is string => !!mode && mode !== 'Walk' && mode !== 'Taxi');

/** "metro, bus and local train". No screen reads these two sentences. */
export function getTransitModesSentence(modes: Modes): string {
  const names = ticketedModes(modes).map(mode => getTranslationString(modeOfTravel(mode)?.word, [], mode));
  const last = names.pop() ?? '';
  return names.length > 0 ? `${names.join(', ')} ${getTranslationString('and')} ${last}` : last;
}

/** "Metro ticket", "Combo tickets" */
export function getTicketTypeText(modes: Modes, ticketCount: number): string {
  const ticketed = ticketedModes(modes);
  const tickets = ticketCount > 1 ? 'tickets' : 'ticket';
  if (ticketed.length === 0) return '';
  if (ticketed.length > 2) return tickets;
  return `${ticketed.length === 1 ? ticketed[0] : 'Combo'} ${tickets}`;
}
