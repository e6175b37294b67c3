import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { Pressable, type PressableProps } from './pressables';
import { useScaleAnimation } from './use-scale-animation';

interface ScalePressableProps extends Omit<PressableProps, 'style' | 'children'> {
  testID: string;
  /** The look, which shrinks, and the place that the button takes in its row. */
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A button that shrinks while it is pressed, logged under its test id. */
export function ScalePressable({ style, containerStyle, children, ...button }: ScalePressableProps) {
  const { handlers, animatedStyle } = useScaleAnimation();
  return (
    <Pressable
      accessibilityRole="button"
      {...button}
      eventName={button.eventName ?? button.testID}
      {...handlers}
      style={containerStyle}
    >
      <Animated.View style={[style, animatedStyle]}>{children}</Animated.View>
    </Pressable>
  );
}
