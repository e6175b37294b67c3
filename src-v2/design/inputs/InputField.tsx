import { type ComponentType, type ReactNode, type Ref, useState } from 'react';
import { type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';
import { styleAdapter } from '../press/style-adapter';
import { useTheme } from '../theme/theme';

interface InputFieldProps extends TextInputProps {
  /** Picks the row's look. */
  type?: 'secondary';
  prefix?: ReactNode;
  suffix?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  accessibleLabel?: string;
  hasError?: boolean;
  /** In place of the plain input; a sheet needs `SheetTextInput`. */
  Input?: ComponentType<TextInputProps>;
  ref?: Ref<TextInput>;
}

// Without a line height, which pushes the text down in some browsers, and without a focus ring, since the
// row around shows the focus.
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
  Input = TextInput,
  onFocus,
  onBlur,
  ...rest
}: InputFieldProps) {
  const theme = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  const marked = (hasError && theme.danger) || (isFocused && theme.primary);
  return (
    <View
      style={[
        type && theme.style(`input-${type}`, editable ? 'bg-surface' : 'bg-fill'),
        type && marked ? { borderColor: marked } : undefined,
        styleAdapter<ViewStyle, never>(containerStyle),
      ]}
    >
      {prefix}
      <Input
        accessible
        accessibilityLabel={accessibleLabel}
        placeholder={placeholder}
        placeholderTextColor={theme.muted}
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
        style={[theme.style('flex-1 body-2 h-full p-0 text-text'), plainText, style]}
        {...rest}
      />
      {suffix}
    </View>
  );
}
