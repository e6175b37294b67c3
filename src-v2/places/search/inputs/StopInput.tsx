import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { TextInput, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import { takeOverSearch } from '../steps/ask-for-pickup';

interface StopInputProps {
  place: LocationObject | null;
  /** What is being typed; the chosen place is hidden meanwhile. */
  text?: string;
  placeholder: AnyTextKey;
  isActive: boolean;
  /**
   * What is typed in another input is being looked for. On the way to those
   * places, the focus may pass this one.
   */
  isPassed: boolean;
  /** The place goes along with the rider, so its name may come while they are about to type another one. */
  followsRider?: boolean;
  /** The search has opened because the rider wants another place than the chosen one. */
  isTypedOver?: boolean;
  /** The rider turns to this input. */
  onOpen(): void;
  onChangeText(text: string): void;
  testID: string;
}

const plain = { lineHeight: undefined, minWidth: 0 };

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
  isPassed,
  followsRider = false,
  isTypedOver = false,
  onOpen,
  onChangeText,
  testID,
}: StopInputProps) {
  const theme = useTheme();
  const input = useRef<TextInput>(null);
  const placeholderText = useGlimraTranslation(placeholder);
  const name = place ? shortName(place) : '';
  const [isOpenedEmpty, setIsOpenedEmpty] = useState(false);
  /** A name that has come by itself would get between what the rider is about to type. */
  const isNameInTheWay = isOpenedEmpty && followsRider;
  const isWaiting = isActive && !place;
  useEffect(() => {
    if (isWaiting) input.current?.focus();
  }, [isWaiting]);
  const openFilled = useEffectEvent(() => {
    if (isActive && isTypedOver) input.current?.focus();
  });
  useEffect(() => openFilled(), []);

  return (
    <View
      onStartShouldSetResponderCapture={() => {
        takeOverSearch();
        if (isPassed) onOpen();
        return false;
      }}
      style={[
        theme.style('flex-1 flex-row items-center h-12 ps-3 pe-1 rounded-xl'),
        { backgroundColor: isActive ? theme.fill : theme.surface },
      ]}
    >
      <TextInput
        ref={input}
        testID={testID}
        accessibilityLabel={placeholderText}
        placeholder={(isNameInTheWay && name) || placeholderText}
        placeholderTextColor={theme.muted}
        value={text ?? (isNameInTheWay ? '' : name)}
        onFocus={() => {
          setIsOpenedEmpty(!name);
          if (!isPassed) onOpen();
        }}
        onBlur={() => setIsOpenedEmpty(false)}
        onChangeText={typed => {
          setIsOpenedEmpty(false);
          if (isPassed) onOpen();
          onChangeText(typed);
        }}
        selectTextOnFocus
        autoCorrect={false}
        allowFontScaling={false}
        returnKeyType="search"
        style={[theme.style('flex-1 h-full p-0 subhead-4 text-text'), plain, isActive && { outlineWidth: 0 }]}
      />
    </View>
  );
}
