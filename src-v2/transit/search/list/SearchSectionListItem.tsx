/*
 * Turns a search result into a `ResultRow`, either as it is or completed with looked-up travel
 * data. The completing variant merges the lookup into the item and renders the plain variant, so
 * both look the same and the press reports the merged item.
 */
import { useTranslate } from '@/i18n/translate';
import { MODES, mapModeToTransitType } from '../../modes/modes';
import type { SearchResultItem } from '../../network/search/result-items';
import { rowFactsOf } from './item-facts';
import { ResultRow, spoken } from './ResultRow';
import { useSearchItemData } from './use-search-item-data';

export interface SearchItemProps {
  item: SearchResultItem;
  index: number;
  isLastItem: boolean;
  /** The row was pressed and waits for the backend. */
  isBusy?: boolean;
  onPressIn?(): void;
  onPress(item: SearchResultItem): void;
}

/** Walks are told only when there is nothing else. */
function shownTypes(travelModes: readonly string[]) {
  // ['Walk', 'Bus', 'Walk'] leaves ['Bus'], while ['Walk'] alone is kept. The Set comes after the
  // mapping because two modes may share one type, and `ResultRow` uses the types as React keys,
  // which must be unique.
  const ridden = travelModes.filter(mode => mode !== 'Walk');
  return [...new Set((ridden.length > 0 ? ridden : travelModes).map(mode => mapModeToTransitType(mode)))];
}

export function SearchSectionListItemUI({
  item,
  index,
  isLastItem,
  isBusy,
  onPressIn,
  onPress,
}: SearchItemProps) {
  const t = useTranslate();
  const facts = rowFactsOf(item);
  const types = shownTypes(item.transitModes ?? []);
  // Until a duration is known the label is empty, which also hides the mode tiles.
  const { duration = '' } = item;
  const modeNames = types.map(type => t(MODES[type].label));
  return (
    <ResultRow
      {...facts}
      testID={`search-result-${index}`}
      accessibilityLabel={spoken(facts.title, facts.note, facts.subtitle, duration, ...modeNames)}
      isBusy={isBusy}
      hasDivider={!isLastItem}
      onPressIn={onPressIn}
      onPress={() => onPress(item)}
      distanceLabel={duration}
      reachedBy={types}
    />
  );
}

/** A place's row, completed with how it is reached by public transport. */
export function SearchSectionListItem({ item, ...row }: SearchItemProps) {
  // The key identifies the place by its content, so a new object for the same place doesn't start
  // another lookup. While `itemData` is undefined the spread adds nothing and the item shows as it
  // came.
  const { itemData } = useSearchItemData(item, [item.placeId, item.title, item.subtitle].join('|'));
  return <SearchSectionListItemUI {...row} item={{ ...item, ...itemData }} />;
}
