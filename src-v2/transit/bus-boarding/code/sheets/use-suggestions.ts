/*
 * Turns typed text into matching bus routes, searching only for text that has stayed the same for
 * a moment.
 */
import { useDebounce } from '@/app/async/use-debounce';
import { usePublicTransportUtils } from '../../../data/use-public-transport-utils';
import { useRoutesServedToday } from '../../../search/use-routes-served-today';

const QUIET_MS = 300;

/** The bus routes whose number matches a typed text, once the rider pauses. */
export function useSuggestions(text: string) {
  const { searchTransport, isLoading } = usePublicTransportUtils();
  const { activeRouteIds } = useRoutesServedToday(true, 'BUS');
  const settled = useDebounce(QUIET_MS, text.trim());
  const suggestions = settled
    ? searchTransport(settled, { vehicleType: 'BUS', kind: 'routes', activeRouteIds })
    : [];
  // Typing 50 and then 500 keeps the results for 50 until the pause is over, and this flag marks
  // them as outdated meanwhile.
  return { suggestions, suggestionsLoading: isLoading || settled !== text.trim() };
}
