import { type ReactNode, useEffect } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { ContentLoader, Rect } from '../loading/ContentLoader';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface CardDefaultProps {
  /** Names its click event, too. */
  testID: string;
  /** Without it the card shows the outline of a place that is still looked up. */
  title?: string;
  description?: string;
  isSelected: boolean;
  /** Without it the card can't be pressed. */
  onPress?(): void;
  suffixView?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A place, alone or as one of several to choose from. The chosen one has a dark border. */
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
  const card = (
    <Animated.View
      style={[
        theme.style('flex-row items-center gap-3 px-4 py-2 rounded-2xl border-[1.5px] bg-surface'),
        border,
      ]}
    >
      <View style={theme.style('flex-1')}>
        {title === undefined ? (
          <ContentLoader height={42}>
            <Rect y={4} width="60%" height={14} rx={4} />
            <Rect y={26} width="85%" height={12} rx={4} />
          </ContentLoader>
        ) : (
          <>
            <Text textWithoutTranslation={title} type="subhead-3" numberOfLines={1} />
            <Text textWithoutTranslation={description || ' '} type="body-subtext" numberOfLines={1} />
          </>
        )}
      </View>
      {suffixView}
    </Animated.View>
  );
  return onPress ? (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={style}
    >
      {card}
    </Pressable>
  ) : (
    <View testID={testID} accessible style={style}>
      {card}
    </View>
  );
}
