/*
 * Draws one pill for each filter in a row that scrolls sideways. It keeps no state of its own: the
 * owner passes the set of chosen filters and is expected to change it in onToggle, which brings
 * the new look with the next render.
 */
import { ScrollView } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import {
  FILTER_ORDER,
  filterSlug,
  type SearchFilter,
  type SearchFilters,
} from '../../data/search/search-filters';
import { searchTexts } from '../search-texts';

const SELECTED = '#3B3A3C';
const UNSELECTED = '#E6E6E6';

interface FilterPillsProps {
  /**
   * Only membership counts here. The pills keep the order of FILTER_ORDER, whichever was chosen
   * first.
   */
  filters: SearchFilters;
  onToggle(filter: SearchFilter): void;
}

export function FilterPills({ filters, onToggle }: FilterPillsProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      style={theme.style('grow-0 shrink-0')}
      contentContainerStyle={theme.style('gap-2 px-4 py-3')}
    >
      {FILTER_ORDER.map(filter => {
        const isSelected = filters.has(filter);
        // Serves as both the test id and the name of the logged event, so a new slug changes both.
        const id = `filter-${filterSlug(filter)}`;
        // The hint tells what a press would do, so it is the opposite of the current state: a
        // selected pill offers to remove its filter.
        const hint = isSelected ? searchTexts.TransitRemoveFilterHint : searchTexts.TransitAddFilterHint;
        return (
          <Pressable
            key={filter}
            testID={id}
            eventName={id}
            accessibilityRole="checkbox"
            aria-checked={isSelected}
            accessibilityLabel={filter}
            accessibilityHint={t(hint, [filter])}
            hitSlop={4}
            onPress={() => onToggle(filter)}
            style={[
              theme.style('h-9 px-3.5 flex-row items-center gap-1.5 rounded-full'),
              { backgroundColor: isSelected ? SELECTED : UNSELECTED },
            ]}
          >
            <Text textWithoutTranslation={filter} type="body-5" tone={isSelected ? 'onInverse' : 'text'} />
            {isSelected && <LineIcon name="close" size={12} strokeWidth={3} color={theme.onInverse} />}
          </Pressable>
        );
      })}
    </ScrollView>
  );
}
