/*
 * Lays the choices out as a radio group in a scrolling panel that hangs from the bottom edge of
 * its parent. It holds no state: the parent passes the value, the progress of the opening and the
 * handler for a choice. The panel is positioned absolutely, so opening it does not push the
 * content below.
 */
import { Fragment, type Ref } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { baseTextStyles } from './base-text-styles';

/**
 * Caps both the animated panel and the scroll view inside it. If the scroll view were taller than
 * the open panel, its last rows would be clipped.
 */
const OPEN_HEIGHT = 200;

export interface DropdownItem {
  /**
   * Must be unique within a list, since it serves as the React key and as part of the row's test
   * id.
   */
  value: string;
  label: string;
}

interface DropdownListProps {
  /**
   * Lands on the radio group, not on the animated panel, so the parent can move the screen
   * reader's focus to the choices.
   */
  ref?: Ref<View>;
  /**
   * When empty, a line saying that nothing was found takes the place of the rows.
   */
  items: readonly DropdownItem[];
  value?: string;
  /** From 0, closed, to 1. */
  expansion: SharedValue<number>;
  /**
   * Only reports the press; closing the list is up to the parent.
   */
  onChoose: (item: DropdownItem) => void;
}

/** The choices of a dropdown, over what stands below it. */
export function DropdownList({ ref, items, value, expansion, onChoose }: DropdownListProps) {
  const theme = useTheme();
  // Opacity runs four times as fast as height: at 0.1 the panel may be 20 high at opacity 0.4, and
  // from 0.25, at 50 high, it is fully opaque.
  const opening = useAnimatedStyle(() => ({
    maxHeight: expansion.get() * OPEN_HEIGHT,
    opacity: Math.min(1, expansion.get() * 4),
  }));
  return (
    <Animated.View
      style={[
        theme.style('absolute left-0 right-0 top-full mt-1.5 bg-surface rounded-2xl overflow-hidden'),
        theme.style('border border-line'),
        { zIndex: 10_000, boxShadow: '0 8px 24px rgba(20, 23, 31, 0.12)' },
        opening,
      ]}
    >
      <ScrollView style={{ maxHeight: OPEN_HEIGHT }} keyboardShouldPersistTaps="handled">
        <View ref={ref} accessibilityRole="radiogroup" style={{ outlineStyle: 'solid', outlineWidth: 0 }}>
          {items.map((item, index) => (
            <Fragment key={item.value}>
              {index > 0 && (
                <View style={{ height: 1, backgroundColor: baseTextStyles.borderNeutralLow.color }} />
              )}
              <Pressable
                accessibilityRole="radio"
                onPress={() => onChoose(item)}
                testID={`dropdown-item-${item.value}`}
                eventName="dropdown-item"
                eventProps={{ value: item.value }}
                aria-checked={item.value === value}
                style={({ pressed }) =>
                  theme.style('flex-row items-center px-4 min-h-12', pressed && 'bg-page')
                }
              >
                <Text
                  textWithoutTranslation={item.label}
                  type={item.value === value ? 'subhead-3' : 'subhead-4'}
                  style={theme.style('flex-1')}
                />
                {item.value === value && <LineIcon name="check" size={18} />}
              </Pressable>
            </Fragment>
          ))}
          {items.length === 0 && (
            <Text textKey="NoResultsFound" type="body" tone="muted" style={theme.style('text-center py-4')} />
          )}
        </View>
      </ScrollView>
    </Animated.View>
  );
}
