/*
 * Lists search results of mixed types in schedule order and reports the one the rider meant. The
 * results are sorted first, and the same sorted rows feed both the list and `useAimedRow`, so an
 * index means the same row in each. A touch is noted on press-in and resolved on press, then the
 * chosen item goes to `onPress`. While the destination is being chosen, places get a row that
 * looks up how they are reached.
 */
import type { ReactElement } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SearchInput } from '@/app/session/session-enums';
import { selectActiveInput } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useAimedRow } from '@/design/press/use-aimed-row';
import type { SearchResultItem } from '../../network/search/result-items';
import { identityOf, sortByActiveSchedule } from '../search-results';
import { SearchSectionListItem, SearchSectionListItemUI } from './SearchSectionListItem';

/**
 * Added to the safe area and `listBottomInset`: with a bottom inset of 34 and no list inset, the
 * padding is 34 + 75 = 109.
 */
const SPACE_BELOW = 75;

interface SearchListProps {
  searchResults?: readonly SearchResultItem[];
  /** What the rider has typed and chosen. */
  question: string;
  /**
   * May receive an item with looked-up modes and duration added, so compare items by `identityOf`,
   * not by reference.
   */
  onPress(item: SearchResultItem): void;
  /** The `identityOf` of the result that was pressed and waits for the backend. */
  busyId?: string;
  /**
   * Shown only above results; with an empty list, `empty` stands alone.
   */
  header?: ReactElement;
  empty?: ReactElement;
  listBottomInset?: number;
  keyboardDismissOnDrag?: boolean;
}

/** Places, stops and routes in one list, as high as there is room. */
export function SearchSectionAlternate(props: SearchListProps) {
  const {
    searchResults = [],
    question,
    onPress,
    busyId,
    header,
    empty,
    listBottomInset = 0,
    keyboardDismissOnDrag = true,
  } = props;
  const isForDestination = useAppSelector(selectActiveInput) === SearchInput.Destination;
  const { bottom } = useSafeAreaInsets();
  const rows = sortByActiveSchedule(searchResults);
  const aimed = useAimedRow({ rows, idOf: identityOf, question });
  return (
    <FlatList
      data={rows}
      keyExtractor={identityOf}
      renderItem={({ item, index }) => {
        // Only places for the destination are worth the lookup; stations, routes and boarding
        // points use the plain row. The two are different components, so a switch of the active
        // input remounts the place rows.
        const Row =
          item.searchType === 'open' && isForDestination ? SearchSectionListItem : SearchSectionListItemUI;
        const isLastItem = index === searchResults.length - 1;
        return (
          <Row
            item={item}
            index={index}
            isLastItem={isLastItem}
            isBusy={busyId === identityOf(item)}
            onPressIn={() => aimed.touch(index)}
            onPress={pressed => {
              // If the aimed row is the pressed one, or there is none, `pressed` goes on. Only a
              // different identity makes `meant` win.
              const meant = aimed.pressed(index);
              // A place's row knows more of it than the list.
              onPress(meant && identityOf(meant) !== identityOf(pressed) ? meant : pressed);
            }}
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
