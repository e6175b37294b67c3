import { useEffect, useRef } from 'react';
import { TextInput, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';

interface StopInputProps {
  place: LocationObject | null;
  /** What is being typed; the chosen place is hidden meanwhile. */
  text?: string;
  placeholder: AnyTextKey;
  isActive: boolean;
  onFocus(): void;
  onChangeText(text: string): void;
  testID: string;
}

const plain = { outlineWidth: 0, lineHeight: undefined, minWidth: 0 };

const LINE_LENGTH = 30;

/** "10th Cross Road, Shivajinagar", as far as it fits the line. */
function shortName({ title = '', subtitle = '' }: LocationObject) {
  const [area] = subtitle.split(', ');
  const name = [title, area].filter(Boolean).join(', ');
  return name.length > LINE_LENGTH ? title : name;
}

/** The input of one place of the ride. While it is empty and the one to fill, it has the focus. */
export function StopInput({
  place,
  text,
  placeholder,
  isActive,
  onFocus,
  onChangeText,
  testID,
}: StopInputProps) {
  const input = useRef<TextInput>(null);
  const placeholderText = useGlimraTranslation(placeholder);
  const isWaiting = isActive && !place;
  useEffect(() => {
    if (isWaiting) input.current?.focus();
  }, [isWaiting]);

  return (
    <View
      style={[
        tailwind.style('flex-1 flex-row items-center h-12 pl-3 pr-1 rounded-xl'),
        { backgroundColor: isActive ? colors.neutral300 : colors.white },
      ]}
    >
      <TextInput
        ref={input}
        testID={testID}
        accessibilityLabel={placeholderText}
        placeholder={placeholderText}
        placeholderTextColor={colors.neutral600}
        value={text ?? (place ? shortName(place) : '')}
        onFocus={onFocus}
        onChangeText={onChangeText}
        selectTextOnFocus
        autoCorrect={false}
        allowFontScaling={false}
        returnKeyType="search"
        style={[tailwind.style('flex-1 h-full p-0 subhead-4 text-neutral900'), plain]}
      />
    </View>
  );
}
