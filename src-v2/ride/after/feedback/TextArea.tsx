/*
 * A multiline text field for bottom sheets, in a frame whose border changes colour with the focus.
 * Focus and blur drive one shared value between 0 and 1, from which the frame's animated style
 * takes its colour, so the fade needs no render. Other input props go straight to the field.
 */
import type { Ref } from 'react';
import type { StyleProp, TextInputProps, View, ViewStyle } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { useTheme } from '@/design/theme/theme';
import { designTokens } from '@/design/tokens/design-tokens';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

const BLURRED = designTokens.default.secondary.outline.default;
const FOCUSED = '#323232';
/**
 * Also sets the least height of the field: 2 lines make 36, the ten of `xl` make 180.
 */
const LINE_HEIGHT = 18;
/**
 * Damping of 7 is half the critical 2 * √(49 * 1) = 14, so the value swings a little past its
 * target before it settles.
 */
const spring = { damping: 7, mass: 1, stiffness: 49 };

interface TextAreaProps extends TextInputProps {
  type: 'primary' | 'secondary';
  /** Ten lines instead of two. */
  size?: 'xl';
  containerStyle?: StyleProp<ViewStyle>;
  /** Points to the frame around the field, not to the field. */
  ref?: Ref<View>;
}

/** Room for a few sentences in a bottom sheet, which makes way for the keyboard. */
export function TextArea(props: TextAreaProps) {
  const theme = useTheme();
  // `onFocus` and `onBlur` are taken out of `rest` because the field needs handlers of its own,
  // which call these after starting the animation. An `accessibilityLabel` left in `rest` replaces
  // the placeholder as the label.
  const { type, size, editable = true, style, containerStyle, onFocus, onBlur, ref, ...rest } = props;
  const { Fill_neutralMidLow } = useThemeColors();
  const focus = useSharedValue(0);
  const framed = useAnimatedStyle(() => ({
    borderColor: interpolateColor(focus.get(), [0, 1], [BLURRED, FOCUSED]),
  }));
  const lines = size === 'xl' ? 10 : 2;
  return (
    <Animated.View
      ref={ref}
      style={[
        theme.style(`text-area-${type}`, 'border py-3 px-4'),
        { height: undefined },
        editable && { backgroundColor: Fill_neutralMidLow },
        framed,
        containerStyle,
      ]}
    >
      <SheetTextInput
        multiline
        numberOfLines={lines}
        editable={editable}
        allowFontScaling={false}
        placeholderTextColor={theme.muted}
        accessibilityLabel={rest.placeholder}
        {...rest}
        onFocus={event => {
          focus.set(withSpring(1, spring));
          onFocus?.(event);
        }}
        onBlur={event => {
          focus.set(withSpring(0, spring));
          onBlur?.(event);
        }}
        style={[
          theme.style('body-2 p-0 text-text'),
          {
            lineHeight: LINE_HEIGHT,
            minHeight: lines * LINE_HEIGHT,
            textAlignVertical: 'top',
            outlineWidth: 0,
          },
          style,
        ]}
      />
    </Animated.View>
  );
}
