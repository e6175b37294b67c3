/*
 * Shows a code as a row of boxes, while a single, nearly invisible text field on top takes the
 * input. The caller owns the code: each change of the field is reduced to digits by
 * codeAfterChange and reported through onChange, and the boxes redraw from value. Focus is the
 * only state kept here; together with the length of value it decides which box is highlighted and
 * has the caret.
 */
import { useEffect, useRef, useState } from 'react';
import { type StyleProp, TextInput, type TextStyle, View, type ViewStyle } from 'react-native';
import { leftToRight } from '@/design/layout/left-to-right';
import { RNPressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { authLabels } from '../auth-labels';
import { Caret } from './Caret';
import { codeAfterChange } from './code-text';
import { CODE_LENGTH } from './use-code-verification';

interface OTPProps {
  value: string;
  onChange: (code: string) => void;
  /** Called when the rider submits the code, which may lack digits. */
  onSubmit?: () => void;
  error?: boolean;
  isLocked?: boolean;
  cellStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  activeCellColor?: string;
  caretColor?: string;
}

const cells = Array.from({ length: CODE_LENGTH }, (_, index) => index);

/** Four boxes for a code, over one text field that the phone can fill by itself. */
export function OTPComponentNew({
  value,
  onChange,
  onSubmit,
  error,
  isLocked,
  cellStyle,
  textStyle,
  activeCellColor,
  caretColor,
}: OTPProps) {
  const t = useTranslate();
  const theme = useTheme();
  const input = useRef<TextInput>(null);
  const [isFocused, setIsFocused] = useState(false);

  // A refused code has to be typed anew, so the field gets the focus.
  useEffect(() => {
    if (error) input.current?.focus();
  }, [error]);

  const handleTextChange = (text: string) => {
    // A fifth digit typed after "1234" gives "1234" again, so nothing is announced or reported.
    const code = codeAfterChange(text, value);
    if (code === value) return;
    // Only the last digit is read out, also after deleting: going from "123" to "12" says "2". An
    // emptied field says nothing.
    if (code) screenReader.announce(code.slice(-1));
    onChange(code);
  };

  // The next empty box is active. With four digits entered the length is 4, which is held at index
  // 3, so the last box stays highlighted. A locked or unfocused field has no active box.
  const activeCell = isFocused && !isLocked ? Math.min(value.length, CODE_LENGTH - 1) : undefined;
  const borderOf = (index: number) => {
    // An error colours all boxes and outranks the highlight of the active one.
    if (error) return theme.danger;
    return index === activeCell ? (activeCellColor ?? theme.primary) : theme.line;
  };

  // Screen readers skip the boxes and meet only the labelled field. That field hides its own
  // caret, as the boxes draw one.
  return (
    <RNPressable accessible={false} onPress={() => input.current?.focus()}>
      <View
        style={[theme.style('flex-row gap-3 self-start max-w-full'), leftToRight]}
        importantForAccessibility="no-hide-descendants"
        aria-hidden
      >
        {cells.map(index => (
          <View
            key={index}
            style={[
              theme.style('w-16 h-16 shrink rounded-2xl items-center justify-center bg-surface border-2'),
              { borderColor: borderOf(index) },
              cellStyle,
            ]}
          >
            <Text textWithoutTranslation={value[index]} type="title-2" style={textStyle} />
            {index === activeCell && !value[index] && <Caret color={caretColor ?? theme.primary} />}
          </View>
        ))}
      </View>
      <TextInput
        ref={input}
        testID="otp-input"
        accessibilityLabel={t(authLabels.Code)}
        value={value}
        onChangeText={handleTextChange}
        onSubmitEditing={onSubmit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        autoFocus
        caretHidden
        editable={!isLocked}
        style={[theme.style('absolute inset-0'), { opacity: 0.01, outlineWidth: 0 }]}
      />
    </RNPressable>
  );
}
