import { useState } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { designTokens } from '@/design/tokens/design-tokens';

/** Room for a few sentences. */
export function TextArea({ style, ...rest }: TextInputProps) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View
      style={[
        tailwind.style('rounded-2xl border bg-white px-4 py-3'),
        { borderColor: isFocused ? colors.neutral900 : colors.neutral400 },
      ]}
    >
      <TextInput
        multiline
        numberOfLines={2}
        allowFontScaling={false}
        placeholderTextColor={designTokens.text['text-weak']}
        accessibilityLabel={rest.placeholder}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[
          tailwind.style('body-2 p-0 text-neutral900'),
          { minHeight: 48, textAlignVertical: 'top', outlineWidth: 0 },
          style,
        ]}
        {...rest}
      />
    </View>
  );
}
