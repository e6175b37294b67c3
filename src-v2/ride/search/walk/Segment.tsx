/*
 * Draws one pill of a toggle: an icon, a label and, if given, a footnote such as a saving. It
 * holds no state, so its parent decides which pill is selected and what a press does. Child order
 * sets the layers, with one set of coins before the icon and text and another after them.
 */
import type { ReactNode } from 'react';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { contrast } from '@/design/tokens/readable-on';
import { CoinRain } from './CoinRain';
import { TOGGLE_ACCENT, WALK_ACCENT } from './walk-colors';

/**
 * The least contrast ratio at which the accent colour is used on the selected fill.
 */
const READABLE = 4.5;

interface SegmentProps {
  testID: string;
  selected: boolean;
  label: string;
  footnote?: string;
  /**
   * Holds the footnote's place with a shimmer. A footnote that is present wins over it.
   */
  footnotePending?: boolean;
  /**
   * Gets the label's colour, so that icon and label change together when the selection moves.
   */
  renderIcon(color: string): ReactNode;
  coinRain?: boolean;
  accessibilityLabel: string;
  onPress(): void;
}

/** One of the toggle's two pills. */
export function Segment(props: SegmentProps) {
  const { testID, selected, label, footnote, footnotePending, renderIcon, coinRain } = props;
  const theme = useTheme();
  const selectedFill = theme.primary;
  const color = selected ? theme.onPrimary : theme.text;
  // Matters only for the footnote of a selected pill. With a contrast of 3.9, say, the accent
  // would be hard to read on the theme's fill, so the footnote takes the label's colour.
  const accentOnFill = contrast(TOGGLE_ACCENT, selectedFill) >= READABLE ? TOGGLE_ACCENT : color;
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="tab"
      accessibilityLabel={props.accessibilityLabel}
      aria-selected={selected}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={props.onPress}
      style={[
        theme.style('flex-row items-center gap-1 px-2.5 min-h-[34px] rounded-full overflow-hidden'),
        { backgroundColor: selected ? selectedFill : theme.fill },
      ]}
    >
      {coinRain && <CoinRain layer="behind" />}
      {renderIcon(color)}
      <Text
        textWithoutTranslation={footnote || footnotePending ? `${label} &` : label}
        type="body-6"
        numberOfLines={1}
        style={{ color }}
      />
      {footnote ? (
        <Text
          textWithoutTranslation={footnote}
          type="body-6"
          numberOfLines={1}
          style={{ color: selected ? accentOnFill : WALK_ACCENT }}
        />
      ) : (
        footnotePending && <Shimmer width={52} height={12} borderRadius={4} />
      )}
      {coinRain && <CoinRain layer="over" />}
    </Pressable>
  );
}
