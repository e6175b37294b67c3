/*
 * Joins the code's boxes, a line of advice or verdict, the keypad and the button into one entry.
 * The code and its verdict belong to the parent: keypad, text field and a connected keyboard all
 * report a changed code through onChange, and it returns as a prop. The button and the Enter key
 * pass a whole code to onActivate. Children, if given, take the place of keypad and button, while
 * the boxes and the message stay.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { onTypedKey } from '@/platform/keyboard-focus/typed-keys';
import { type CodePurpose, codePurposes } from '../code-purposes';
import { codeTexts as texts } from '../code-texts';
import type { Verdict } from '../code-verdict';
import { isWholeCode, toBusCode } from './bus-code';
import { OTPComponent, useIsShortScreen } from './OTPComponent';
import { OtpKeyboardComponent } from './OtpKeyboardComponent';

/**
 * Offsets in layout points, each reached in 60 ms, so a shake takes 300 ms. The last must be 0, or
 * the boxes would come to rest off centre.
 */
const SWAY = [-10, 10, -7, 7, 0];

/** Shakes what it is put on whenever a wrong code has been judged. */
function useWiggle(verdict: Verdict) {
  const x = useSharedValue(0);
  // Depends on the verdict object, not on its flag, so a second wrong code in a row shakes again
  // if it brings a new object.
  useEffect(() => {
    if (!verdict.isWrongOtp) return;
    const [first = 0, ...rest] = SWAY.map(to => withTiming(to, { duration: 60 }));
    x.set(withSequence(first, ...rest));
  }, [verdict, x]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }] }));
}

interface OtpEntryProps {
  purpose: CodePurpose;
  code: string;
  letters: string;
  verdict: Verdict;
  isLoading: boolean;
  /** Off while something lies over the screen, so that a keyboard doesn't type behind it. */
  isListening: boolean;
  /**
   * Hides just the keypad; the button stays.
   */
  hasKeypad: boolean;
  isCramped: boolean;
  onChange(code: string): void;
  onActivate(code: string): void;
  /** In place of keypad and button. */
  children?: ReactNode;
}

/** The bus's code, its keypad and the button that makes use of it. */
export function OtpEntry({
  purpose,
  code,
  letters,
  verdict,
  isLoading,
  isListening,
  hasKeypad,
  isCramped,
  onChange,
  onActivate,
  children,
}: OtpEntryProps) {
  const theme = useTheme();
  const isShort = useIsShortScreen();
  const wiggle = useWiggle(verdict);
  const isOtpComplete = isWholeCode(code, letters);

  function add(character: string) {
    // After a whole code, a letter begins the next one.
    const isNext = isOtpComplete && letters.includes(character);
    onChange(toBusCode(isNext ? character : code + character, letters));
  }
  // An effect event sees the current code and isLoading, so the listener needn't be replaced after
  // each key. Names such as "Shift" are longer than one character and fall through.
  const hear = useEffectEvent((key: string) => {
    if (key === 'Backspace') onChange(code.slice(0, -1));
    else if (key.length === 1) add(key.toUpperCase());
    else if (key === 'Enter' && isOtpComplete && !isLoading) onActivate(code);
  });
  // What onTypedKey returns is React's clean-up, run when listening is switched off or the entry
  // unmounts.
  useEffect(() => (isListening ? onTypedKey(hear) : undefined), [isListening]);

  return (
    <View style={theme.style('shrink', isShort ? 'gap-1.5' : 'gap-3')}>
      <Animated.View style={wiggle}>
        <OTPComponent
          value={code}
          letters={letters}
          onChange={onChange}
          error={verdict.isWrongOtp}
          isSuccess={verdict.isRight}
        />
      </Animated.View>
      <View aria-live="polite" style={theme.style('justify-center', !isShort && 'min-h-9')}>
        <Text
          testID={verdict.messageKey ? 'bus-code-message' : 'bus-code-advice'}
          textKey={verdict.messageKey ?? texts.BusCodeAdvice}
          type="body-4"
          tone={verdict.isWrongOtp ? 'danger' : verdict.messageKey ? 'text' : 'muted'}
          style={theme.style('text-center')}
        />
      </View>
      {children || (
        <>
          {hasKeypad && (
            <OtpKeyboardComponent
              otpChars={letters}
              otp={code}
              keyHeight={isCramped ? 40 : isShort ? 46 : 50}
              onNumberPress={add}
              onBackspacePress={() => onChange(code.slice(0, -1))}
              onClearPress={() => onChange('')}
            />
          )}
          <Button
            textKey={codePurposes[purpose].actionKey}
            suffix={<LineIcon name="arrow-right" size={18} color={theme.onPrimary} />}
            testID="activate-ticket-button"
            disabled={!isOtpComplete}
            isLoading={isLoading}
            onPress={() => onActivate(code)}
          />
        </>
      )}
    </View>
  );
}
