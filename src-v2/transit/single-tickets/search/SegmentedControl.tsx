/*
 * Draws a row of equal segments with a highlight that springs to the pressed one. The control
 * keeps its own choice: a press stores the index, which moves the highlight and changes the text
 * tones, and then passes the id to the owner. `defaultIndex` only sets the start; a later change
 * of it is not followed.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

const spring = { stiffness: 150, damping: 20, mass: 1, overshootClamping: false };
const INSET = 2;

interface SegmentedControlProps<Id extends string> {
  segments: readonly { id: Id; textKey: AnyTextKey }[];
  defaultIndex?: number;
  onChange(id: Id): void;
}

/** A few choices in a row, of which one counts. */
export function SegmentedControl<Id extends string>({
  segments,
  defaultIndex = 0,
  onChange,
}: SegmentedControlProps<Id>) {
  const theme = useTheme();
  const [chosen, setChosen] = useState(defaultIndex);
  const [width, setWidth] = useState(0);
  // The padding on both sides is taken off first: a width of 304 with three segments gives (304 -
  // 4) / 3 = 100. Before the first layout the width is 0 and this is negative, so the highlight
  // waits for a positive width.
  const segmentWidth = (width - 2 * INSET) / segments.length;
  const position = useSharedValue(defaultIndex);
  // The position counts segments, not pixels, so a new width rescales the highlight without
  // another spring.
  useEffect(() => position.set(withSpring(chosen, spring)), [position, chosen]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: position.get() * segmentWidth }] }));
  return (
    <View
      accessibilityRole="radiogroup"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[theme.style('flex-row h-11 bg-fill'), { borderRadius: 14, padding: INSET }]}
    >
      {width > 0 && (
        <Animated.View
          style={[
            theme.style('absolute bg-surface'),
            { left: INSET, top: INSET, bottom: INSET, width: segmentWidth, borderRadius: 12 },
            sliding,
          ]}
        />
      )}
      {segments.map(({ id, textKey }, index) => (
        <Pressable
          key={id}
          testID={`segment-${id}`}
          eventName={`segment-${id}`}
          accessibilityRole="radio"
          aria-checked={index === chosen}
          onPress={() => {
            setChosen(index);
            onChange(id);
          }}
          style={theme.style('flex-1 items-center justify-center')}
        >
          <Text textKey={textKey} type="body-1" tone={index === chosen ? 'text' : 'muted'} />
        </Pressable>
      ))}
    </View>
  );
}
