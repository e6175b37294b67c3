/*
 * Shows a strip of filter chips that scrolls sideways, with the selected ones marked according to
 * the caller's filters. Layout events record the widths of the strip and the place of each chip in
 * a ref. A press reads these, tells the caller, and scrolls a chip that is being switched on
 * towards the middle. Each chip blends its fill and border over a short time, while its icon and
 * text change colour at once.
 */
import { useRef } from 'react';
import { type LayoutChangeEvent, type LayoutRectangle, ScrollView, View } from 'react-native';
import Animated, {
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '../modes/ModeIcon';
import {
  FILTER_ORDER,
  filterSlug,
  type SearchFilter,
  type SearchFilters,
} from '../network/search/search-filters';
import { modeOfFilter } from './plan-ride/boarding-point';
import { searchTexts } from './search-texts';

const INK = '#3D3A3F';
const RESTING_BORDER = '#F5F5F5';
const BLEND = { duration: 120, easing: Easing.out(Easing.cubic) };

/**
 * The x counts from the start of the strip's content, not from its visible edge, so scrolling
 * doesn't change it.
 */
type Span = Pick<LayoutRectangle, 'x' | 'width'>;

/** How far to scroll so that a chip stands in the middle, as far as the strip's ends allow. */
const centeredChipOffset = ({ x, width }: Span, visibleWidth: number, contentWidth: number) =>
  Math.max(0, Math.min(x + width / 2 - visibleWidth / 2, contentWidth - visibleWidth));

interface ChipProps {
  testID: string;
  filter: SearchFilter;
  selected: boolean;
  onPress(): void;
  onLayout(span: Span): void;
}

/**
 * A filter without a mode of its own gets a pin. The close icon makes a selected chip wider, so
 * the chips after it move and report their spans anew.
 */
function ChipInk({ filter, selected }: Pick<ChipProps, 'filter' | 'selected'>) {
  const theme = useTheme();
  const color = selected ? theme.onInverse : INK;
  const mode = modeOfFilter(filter);
  return (
    <View style={theme.style('h-9 px-3 flex-row items-center gap-1.5')}>
      {mode ? (
        <ModeIcon type={mode} size={16} color={color} />
      ) : (
        <LineIcon name="pin" size={16} color={color} />
      )}
      <Text textWithoutTranslation={filter} type="body-5" style={{ color }} />
      {selected && <LineIcon name="close" size={12} strokeWidth={3} color={color} />}
    </View>
  );
}

function PlanRideFilterChip({ testID, filter, selected, onPress, onLayout }: ChipProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { pressHandlers, pressStyle } = usePressFeedback();
  // Runs towards 1 when the chip is selected and towards 0 when it isn't. A change in the middle
  // of a blend turns round from the value reached so far.
  const selection = useDerivedValue(() => withTiming(selected ? 1 : 0, BLEND));
  // Fill and border read the same value and so stay in step. At 1 both are INK, and the border can
  // no longer be told from the fill.
  const blended = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(selection.get(), [0, 1], ['#FFFFFF', INK]),
    borderColor: interpolateColor(selection.get(), [0, 1], [RESTING_BORDER, INK]),
  }));
  return (
    <Pressable
      {...pressHandlers}
      testID={testID}
      eventName={testID}
      accessibilityRole="checkbox"
      aria-checked={selected}
      accessibilityHint={t(
        selected ? searchTexts.TransitRemoveFilterHint : searchTexts.TransitAddFilterHint,
        [filter],
      )}
      hitSlop={4}
      onPress={onPress}
      onLayout={({ nativeEvent }) => onLayout(nativeEvent.layout)}
    >
      <Animated.View style={[theme.style('rounded-full border-2'), blended, pressStyle]}>
        <ChipInk filter={filter} selected={selected} />
      </Animated.View>
    </Pressable>
  );
}

interface FilterChipsProps {
  /**
   * Only read here. A chip changes its look when the caller passes filters that reflect the press.
   */
  filters: SearchFilters;
  testIdPrefix: string;
  onToggle(filter: SearchFilter): void;
}

/** Narrows a search to some kinds of results. A chip that is switched on moves to the middle of the strip. */
export function FilterChips({ filters, testIdPrefix, onToggle }: FilterChipsProps) {
  const theme = useTheme();
  const chipsRef = useRef<ScrollView>(null);
  // A ref and not state, because the sizes matter only at the moment of a press and shouldn't
  // cause a render when they arrive.
  const measured = useRef({ visibleWidth: 0, contentWidth: 0, chips: new Map<SearchFilter, Span>() });

  function onChipsLayout({ nativeEvent }: LayoutChangeEvent) {
    measured.current.visibleWidth = nativeEvent.layout.width;
  }

  function onChipsContentSizeChange(width: number) {
    measured.current.contentWidth = width;
  }

  // In a strip 360 wide with 700 of content, a chip 100 wide at x 300 is scrolled to 300 + 50 -
  // 180 = 170. At x 16 the sum is -114 and becomes 0; at x 590 it is 460 and stops at 340, the
  // furthest that the strip can go. Content narrower than the strip gives 0 too.
  function onChipPress(filter: SearchFilter) {
    const { visibleWidth, contentWidth, chips } = measured.current;
    // The filters here are those from before the press, so a chip being switched off gets no span
    // and the strip stays where it is. The same goes for a chip that hasn't been laid out yet.
    const span = filters.has(filter) ? undefined : chips.get(filter);
    onToggle(filter);
    if (span)
      chipsRef.current?.scrollTo({ x: centeredChipOffset(span, visibleWidth, contentWidth), animated: true });
  }

  return (
    <ScrollView
      ref={chipsRef}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      onLayout={onChipsLayout}
      onContentSizeChange={onChipsContentSizeChange}
      style={theme.style('grow-0 shrink-0')}
      contentContainerStyle={theme.style('gap-2 px-4 pt-3 pb-2')}
    >
      {FILTER_ORDER.map(filter => (
        <PlanRideFilterChip
          testID={`${testIdPrefix}${filterSlug(filter)}`}
          key={filter}
          filter={filter}
          selected={filters.has(filter)}
          onPress={() => onChipPress(filter)}
          onLayout={span => measured.current.chips.set(filter, span)}
        />
      ))}
    </ScrollView>
  );
}
