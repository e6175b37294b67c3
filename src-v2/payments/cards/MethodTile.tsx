/*
 * Lays out a way to pay as a picture, some content and, for a choice, a radio mark, with room for
 * buttons below. The caller owns the selection and passes the press handlers through to the inner
 * Pressable. The actions sit outside that Pressable, so pressing one of them doesn't also choose
 * the tile.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';

const CHOSEN = '#7D4BFF';
const looks = {
  plain: { borderColor: '#EBEBEE' },
  pressed: { backgroundColor: '#F1F2F7' },
  selected: { borderColor: '#E6E2FF', backgroundColor: '#F8F7FF' },
};

function RadioMark({ isOn }: { isOn: boolean }) {
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('w-6 h-6 rounded-full border-2 items-center justify-center'),
        { borderColor: isOn ? CHOSEN : '#D0D0D0' },
      ]}
    >
      {isOn && <View style={[theme.style('w-4 h-4 rounded-full'), { backgroundColor: CHOSEN }]} />}
    </View>
  );
}

/**
 * Style is left out because the tile sets its own, and children is declared again as plain
 * content.
 */
interface MethodTileProps extends Omit<PressableProps, 'children' | 'style'> {
  picture: ReactNode;
  /** Absent for a tile that is a button instead of a choice. */
  isSelected?: boolean;
  /** Buttons below the tile's own row. */
  actions?: ReactNode;
  children: ReactNode;
}

/** One entry of a list of ways to pay. */
export function MethodTile({ picture, isSelected, actions, children, ...press }: MethodTileProps) {
  const theme = useTheme();
  // False and undefined differ here: false is a radio that isn't chosen, undefined a plain button
  // without a mark.
  const isChoice = isSelected !== undefined;
  // The event name and test id stand in for each other when one is left out. The clipped overflow
  // keeps the pressed background inside the rounded corners.
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      style={[
        theme.style('border overflow-hidden rounded-[14px] bg-surface'),
        isSelected ? looks.selected : looks.plain,
      ]}
    >
      <Pressable
        accessibilityRole={isChoice ? 'radio' : 'button'}
        aria-checked={isSelected}
        testID={press.eventName}
        {...press}
        eventName={press.eventName ?? press.testID}
        style={({ pressed }) => [
          theme.style('flex-row items-center gap-3 py-3 ps-3 pe-4'),
          pressed && looks.pressed,
        ]}
      >
        <View style={theme.style('w-12 h-12 items-center justify-center')}>{picture}</View>
        <View style={theme.style('flex-1')}>{children}</View>
        {isChoice && <RadioMark isOn={isSelected} />}
      </Pressable>
      {actions}
    </Animated.View>
  );
}
