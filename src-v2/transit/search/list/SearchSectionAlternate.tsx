import type { ReactElement } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SearchInput } from '@/app/session/session-enums';
import { selectActiveInput } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { SearchResultItem } from '../../network/search/result-items';
import { identityOf, sortByActiveSchedule } from '../search-results';
import { SearchSectionListItem, SearchSectionListItemUI } from './SearchSectionListItem';

const SPACE_BELOW = 75;

interface SearchListProps {
  searchResults?: readonly SearchResultItem[];
  onPress(item: SearchResultItem): void;
  /** The `identityOf` of the result that was pressed and waits for the backend. */
  busyId?: string;
  header?: ReactElement;
  empty?: ReactElement;
  listBottomInset?: number;
  keyboardDismissOnDrag?: boolean;
}

/** Places, stops and routes in one list, as high as there is room. */
export function SearchSectionAlternate(props: SearchListProps) {
  const {
    searchResults = [],
    onPress,
    busyId,
    header,
    empty,
    listBottomInset = 0,
    keyboardDismissOnDrag = true,
  } = props;
  const isForDestination = useAppSelector(selectActiveInput) === SearchInput.Destination;
  const { bottom } = useSafeAreaInsets();
  return (
    <FlatList
      data={sortByActiveSchedule(searchResults)}
      keyExtractor={identityOf}
      renderItem={({ item, index }) => {
        const Row =
          item.searchType === 'open' && isForDestination ? SearchSectionListItem : SearchSectionListItemUI;
        const isLastItem = index === searchResults.length - 1;
        return (
          <Row
            item={item}
            index={index}
            isLastItem={isLastItem}
            isBusy={busyId === identityOf(item)}
            onPress={onPress}
          />
        );
      }}
      ListHeaderComponent={searchResults.length > 0 ? header : undefined}
      ListEmptyComponent={empty}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode={keyboardDismissOnDrag ? 'on-drag' : 'none'}
      showsVerticalScrollIndicator={false}
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      windowSize={5}
      removeClippedSubviews={false}
      contentContainerStyle={{ paddingBottom: bottom + SPACE_BELOW + listBottomInset }}
    />
  );
}
