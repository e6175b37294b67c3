/*
 * Lays out the transit search from its props alone: the field and the filter chips on top, the
 * list below. The trimmed text decides what the list is about. While it is empty, the recent
 * searches appear under their heading; otherwise the results do, headed by whatever the status
 * says is missing. Typing, filtering, pressing and leaving are all handed back to the owner, which
 * answers with new props.
 */
import { View } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { SearchResultItem } from '../../network/search/result-items';
import type { SearchFilter, SearchFilters } from '../../network/search/search-filters';
import { FilterChips } from '../FilterChips';
import { ListHeading } from '../list/ResultRow';
import { MissingResults, NothingListed } from '../list/SearchOutcome';
import { SearchSectionAlternate } from '../list/SearchSectionAlternate';
import { CloseSearchButton, DestinationField } from '../SearchField';
import { searchTexts } from '../search-texts';
import type { SearchStatus } from '../use-universal-search';

interface UniversalSearchProps {
  searchText: string;
  filters: SearchFilters;
  transitResults: readonly SearchResultItem[];
  recentSearches: readonly SearchResultItem[];
  status: SearchStatus;
  /**
   * The identity of the result whose press is still running, or undefined if none is.
   */
  busyId?: string;
  isInFront: boolean;
  onSearchTextChange(text: string): void;
  onToggleFilter(filter: SearchFilter): void;
  onTransitItemPress(item: SearchResultItem): void;
  onExit(): void;
}

/** The search box with its filter chips. */
function FloatingSearchButton(props: UniversalSearchProps) {
  // Takes the props of the whole screen, but needs only those of the field and the chips.
  const { searchText, filters, isInFront, onSearchTextChange, onToggleFilter, onExit } = props;
  const theme = useTheme();
  return (
    <>
      <View
        style={theme.style('flex-row items-center gap-1 mx-4 px-1 rounded-2xl bg-page border border-line')}
      >
        <CloseSearchButton testID="universal-search-exit" onPress={onExit} />
        <DestinationField
          testID="universal-search-input"
          value={searchText}
          filters={filters}
          isInFront={isInFront}
          onChangeText={onSearchTextChange}
          onClear={() => onSearchTextChange('')}
        />
      </View>
      <FilterChips testIdPrefix="filter-" filters={filters} onToggle={onToggleFilter} />
    </>
  );
}

export function UniversalSearchUI(props: UniversalSearchProps) {
  const { searchText, filters, transitResults, recentSearches, status, busyId, onTransitItemPress, onExit } =
    props;
  const theme = useTheme();
  const t = useTranslate();
  const { top } = useSafeAreaInsets();
  // Used for decisions only. The field keeps showing the untrimmed text, or a space typed between
  // two words would vanish at once. Text made of spaces alone still shows the recent searches.
  const query = searchText.trim();
  // The back button leaves by the same way as the close button. Returning true marks the press as
  // handled, so that it doesn't also trigger the default step back.
  useDebounceBackPress(() => {
    onExit();
    return true;
  });
  // The question joins text and filters into one string: "mall" with a filter named Metro gives
  // "mall,Metro". It therefore changes when either of them does, but not when results for the same
  // question arrive late.
  return (
    <View testID="universal-search" style={[theme.style('flex-1 bg-surface'), { paddingTop: top }]}>
      <FloatingSearchButton {...props} />
      <SearchSectionAlternate
        searchResults={query ? transitResults : recentSearches}
        question={[query, ...filters].join()}
        busyId={busyId}
        onPress={onTransitItemPress}
        header={
          query ? (
            <MissingResults status={status} />
          ) : (
            <ListHeading text={t(searchTexts.TransitRecentSearches)} />
          )
        }
        empty={<NothingListed query={query} status={status} />}
      />
    </View>
  );
}
