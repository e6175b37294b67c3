import { type ReactNode, useEffect } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface CardDefaultProps {
  /** Names its click event, too. */
  testID: string;
  title: string;
  description?: string;
  isSelected: boolean;
  onPress?(): void;
  suffixView?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** One of several places to choose from. The chosen one has a border. */
export function CardDefault({
  testID,
  title,
  description,
  isSelected,
  onPress,
  suffixView,
  style,
}: CardDefaultProps) {
  const theme = useTheme();
  const { line, primary } = theme;
  const selection = useSharedValue(isSelected ? 1 : 0);
  useEffect(() => selection.set(withTiming(isSelected ? 1 : 0, { duration: 200 })), [selection, isSelected]);
  const border = useAnimatedStyle(() => ({
    borderColor: interpolateColor(selection.get(), [0, 1], [line, primary]),
  }));
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={style}
    >
      <Animated.View
        style={[
          theme.style('flex-row items-center gap-3 px-4 py-2 rounded-2xl border-[1.5px] bg-surface'),
          border,
        ]}
      >
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={title} type="subhead-3" numberOfLines={1} />
          <Text textWithoutTranslation={description || ' '} type="body-subtext" numberOfLines={1} />
        </View>
        {suffixView}
      </Animated.View>
    </Pressable>
  );
}
