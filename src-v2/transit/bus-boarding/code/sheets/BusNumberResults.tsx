/*
 * Lists the bus routes that match a typed number, with a spinner while the search isn't up to date
 * and a message when nothing matches. The text is first trimmed and debounced, then searched with
 * the ids of today's active routes. A tapped route goes to the parent.
 */
import { View } from 'react-native';
import { useDebounce } from '@/app/async/use-debounce';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { SearchResultItem } from '../../../network/search/result-items';
import { usePublicTransportUtils } from '../../../network/use-public-transport-utils';
import { SearchSectionListItemUI } from '../../../search/list/SearchSectionListItem';
import { searchTexts } from '../../../search/search-texts';
import { useRoutesServedToday } from '../../../search/use-routes-served-today';

/**
 * How long the typing must rest, in milliseconds, before a search.
 */
const QUIET_MS = 300;

/** The bus routes whose number matches a typed text, once the rider pauses. */
function useSuggestions(text: string) {
  const { searchTransport, isLoading } = usePublicTransportUtils();
  const { activeRouteIds } = useRoutesServedToday(true, 'BUS');
  // Trimmed before the wait, so a space typed at the end neither starts a new search nor shows the
  // spinner.
  const settled = useDebounce(QUIET_MS, text.trim());
  const suggestions = settled
    ? searchTransport(settled, { vehicleType: 'BUS', kind: 'routes', activeRouteIds })
    : [];
  // Also loading while the typed text is ahead of the searched one. After "21" becomes "215", the
  // routes of "21" would otherwise show for a moment under the new text, or "no results" would
  // appear before the search had run.
  return { suggestions, suggestionsLoading: isLoading || settled !== text.trim() };
}

interface BusNumberResultsProps {
  text: string;
  onRecentSearchPress(item: SearchResultItem): void;
}

/** The routes among which the rider finds the one of their bus. */
export function BusNumberResults({ text, onRecentSearchPress }: BusNumberResultsProps) {
  const theme = useTheme();
  const { suggestions, suggestionsLoading } = useSuggestions(text);
  if (suggestionsLoading) return <ActivityIndicator color={theme.text} style={theme.style('py-10')} />;
  // Must come after the check for loading, since an empty list means "no match" only once the
  // search has settled. Blank text would end up here too; `BusOtpFailedSearch` shows this list
  // only for text that isn't blank.
  if (suggestions.length === 0)
    return (
      <Text
        testID="bus-number-unknown"
        textKey={searchTexts.NoResultsForFn}
        args={[text.trim()]}
        type="body"
        tone="muted"
        style={theme.style('py-10 text-center')}
      />
    );
  return (
    <View style={theme.style('-mx-4')}>
      {suggestions.map((item, index) => (
        <SearchSectionListItemUI
          key={item.routeCode}
          item={item}
          index={index}
          isLastItem={index === suggestions.length - 1}
          onPress={onRecentSearchPress}
        />
      ))}
    </View>
  );
}
