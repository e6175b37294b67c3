import { type ReactNode, type Ref, useState } from 'react';
import { type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';
import { styleAdapter } from '../press/style-adapter';
import { tailwind } from '../styling/utility-classes';
import { colors } from '../tokens/colors';
import { designTokens } from '../tokens/design-tokens';

interface InputFieldProps extends TextInputProps {
  /** Picks the row's look. */
  type?: 'secondary';
  prefix?: ReactNode;
  suffix?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  accessibleLabel?: string;
  hasError?: boolean;
  ref?: Ref<TextInput>;
}

// The text centres itself; a line height would push it down in some browsers. The row shows the focus.
const plainText = { lineHeight: undefined, outlineWidth: 0, minWidth: 0 };

/** One line of text, with room for something before and after it. */
export function InputField({
  type,
  prefix,
  suffix,
  placeholder,
  editable = true,
  style,
  containerStyle,
  autoFocus = false,
  accessibleLabel = placeholder,
  hasError = false,
  onFocus,
  onBlur,
  ...rest
}: InputFieldProps) {
  const [isFocused, setIsFocused] = useState(false);
  const marked = (hasError && colors.red800) || (isFocused && colors.neutral900);
  return (
    <View
      style={[
        type && tailwind.style(`input-${type}`, editable ? 'bg-white' : 'bg-neutral300'),
        type && marked ? { borderColor: marked } : undefined,
        styleAdapter<ViewStyle, never>(containerStyle),
      ]}
    >
      {prefix}
      <TextInput
        accessible
        accessibilityLabel={accessibleLabel}
        placeholder={placeholder}
        placeholderTextColor={designTokens.text['text-weak']}
        editable={editable}
        autoFocus={autoFocus}
        allowFontScaling={false}
        onFocus={event => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        onBlur={event => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[tailwind.style('flex-1 body-2 h-full p-0 text-neutral900'), plainText, style]}
        {...rest}
      />
      {suffix}
    </View>
  );
}
