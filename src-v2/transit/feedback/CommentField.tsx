/*
 * A multi-line comment box whose border changes colour while it has focus. The text belongs to the
 * parent, which passes it in and hears of edits; the field itself holds nothing but the focus
 * animation.
 */
import { TextInput } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { feedbackTexts } from './feedback-texts';

interface CommentFieldProps {
  value: string;
  onChangeText(text: string): void;
  /** True in a pop-up sheet, which moves up for the keyboard only with an input of its own kind. */
  isInSheet?: boolean;
}

export function CommentField({ isInSheet, ...field }: CommentFieldProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Runs from 0, unfocused, to 1, focused. As a shared value it animates the border without
  // rendering the component again.
  const focus = useSharedValue(0);
  const border = useAnimatedStyle(() => ({
    borderColor: interpolateColor(focus.get(), [0, 1], ['#F5F5F5', '#4E5053']),
  }));
  const Input = isInSheet ? SheetTextInput : TextInput;
  // Also serves as the accessibility label, since the field has no separate visible one.
  const placeholder = t(feedbackTexts.JourneyCommentPlaceholder);
  return (
    <Animated.View style={[theme.style('border rounded-2xl bg-page'), border]}>
      <Input
        {...field}
        testID="journey-comment"
        multiline
        allowFontScaling={false}
        placeholder={placeholder}
        placeholderTextColor={theme.muted}
        accessibilityLabel={placeholder}
        onFocus={() => focus.set(withTiming(1))}
        onBlur={() => focus.set(withTiming(0))}
        style={[
          theme.style('body-2 px-4 py-3 text-text'),
          { minHeight: 64, textAlignVertical: 'top', outlineWidth: 0 },
        ]}
      />
    </Animated.View>
  );
}
