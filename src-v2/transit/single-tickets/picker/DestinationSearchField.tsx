/*
 * A search box whose text belongs to the parent; only the focus is kept here. Focus hides the icon
 * and the placeholder, and goes with the text and the result count to the hook that speaks the
 * results. While a screen reader is on, it is sent to the field after a short wait, both at first
 * and whenever the trigger changes.
 */
import { useEffect, useRef, useState } from 'react';
import type { TextInput, TextInputProps, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { spokenTyping, useSpokenResultCount } from '../../search/source-picker/use-spoken-search';
import { stopPickerTexts as texts } from './picker-texts';

const FOCUS_AFTER_MS = 300;

interface DestinationSearchFieldProps {
  /** For screen readers. */
  labelKey: DefinedTextKey;
  value: string;
  onChangeText(value: string): void;
  resultsCount: number;
  /** A change moves the screen reader to the field. */
  focusTrigger?: unknown;
  /**
   * Spread over the field's own settings, so it can replace them. The handlers for focus and blur
   * are called after the field's own, while typing goes only to the `onChangeText` above.
   */
  textInputProps?: TextInputProps;
}

/** Finds a stop in the list below it. */
export function DestinationSearchField({
  labelKey,
  value,
  onChangeText,
  resultsCount,
  focusTrigger,
  textInputProps,
}: DestinationSearchFieldProps) {
  const theme = useTheme();
  const t = useTranslate();
  const field = useRef<TextInput>(null);
  const [isFocused, setIsFocused] = useState(false);
  useSpokenResultCount(resultsCount, value, isFocused);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is a reason to go to the field
  useEffect(() => {
    // Shared by the watcher and the cleanup, so that at most one move of the focus is waiting.
    let timer: ReturnType<typeof setTimeout> | undefined;
    // Only with a screen reader. For other riders, focus would open the keyboard over the list.
    const stop = screenReader.watch(isOn => {
      if (!isOn) return;
      clearTimeout(timer);
      timer = setTimeout(
        () => field.current && screenReader.moveFocusTo(field.current as unknown as View),
        FOCUS_AFTER_MS,
      );
    });
    // The watcher goes first, so it can't start another timer after the last one is cleared.
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [focusTrigger]);
  return (
    <InputField
      ref={field}
      type="secondary"
      testID="destination-search"
      role="searchbox"
      prefix={!isFocused && <LineIcon name="search" size={20} color={theme.muted} />}
      accessibleLabel={t(labelKey)}
      selectTextOnFocus
      autoCorrect={false}
      returnKeyType="search"
      placeholder={isFocused ? '' : t(texts.Enterdestinationstop)}
      value={value}
      {...textInputProps}
      onFocus={event => {
        setIsFocused(true);
        textInputProps?.onFocus?.(event);
      }}
      onBlur={event => {
        setIsFocused(false);
        textInputProps?.onBlur?.(event);
      }}
      onChangeText={typed => {
        // `value` still holds the text from before this change, which lets the two be compared to
        // find the words to speak.
        for (const words of spokenTyping(value, typed)) screenReader.announce(words);
        onChangeText(typed);
      }}
    />
  );
}
