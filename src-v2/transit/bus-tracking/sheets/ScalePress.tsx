import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';

interface ScalePressProps extends Omit<PressableProps, 'style' | 'children'> {
  testID: string;
  /** The look, which shrinks, and the place that the button takes in its row. */
  style?: StyleProp<ViewStyle>;
  outerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A button of the bus sheets: logged under its test id, and shrinking while it is pressed. */
export function ScalePress({ style, outerStyle, children, ...button }: ScalePressProps) {
  const { handlers, animatedStyle } = useScaleAnimation();
  return (
    <Pressable
      accessibilityRole="button"
      eventName={button.testID}
      {...button}
      {...handlers}
      style={outerStyle}
    >
      <Animated.View style={[style, animatedStyle]}>{children}</Animated.View>
    </Pressable>
  );
}
