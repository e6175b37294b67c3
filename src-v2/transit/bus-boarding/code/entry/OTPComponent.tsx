/*
 * Draws a bus's code as a row of boxes and takes it in through an invisible text field laid over
 * them. The parent owns the value: typed or pasted text is cleaned by toBusCode and handed up, and
 * the boxes show what comes back. The field opens no on-screen keyboard of its own and carries the
 * label for screen readers, from which the boxes are hidden. The height of the window decides how
 * large the boxes are.
 */
import { useEffect } from 'react';
import { TextInput, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { leftToRight } from '@/design/layout/left-to-right';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { MONO } from '../../../tickets/paper';
import { codeTexts as texts } from '../code-texts';
import { CODE_LENGTH, toBusCode } from './bus-code';

const PLACES = Array.from({ length: CODE_LENGTH }, (_, place) => place);
/**
 * Compared with the height of the window, in layout points. OtpEntry uses the same hook, so boxes,
 * gaps and keys shrink together.
 */
const SHORT_SCREEN = 620;

/** On a short screen, code, keypad and button fit only if each is drawn a little smaller. */
export const useIsShortScreen = () => useWindowDimensions().height < SHORT_SCREEN;

interface BoxProps {
  /**
   * Empty while the code doesn't reach this place.
   */
  character: string;
  place: number;
  height: number;
  error: boolean;
  isSuccess: boolean;
}

/** A bar that grows to a box once it has its character. */
function Box({ character, place, height, error, isSuccess }: BoxProps) {
  const theme = useTheme();
  const isFilled = !!character;
  // A box that is mounted with its character starts at full size, so a code that is already there
  // doesn't spring in.
  const shown = useSharedValue(isFilled ? 1 : 0);
  useEffect(() => {
    // Only the arrival is animated. An emptied box drops to 0 at once, ready to spring in again.
    shown.set(isFilled ? withSpring(1, { damping: 15, stiffness: 500, mass: 0.3 }) : 0);
  }, [isFilled, shown]);
  // The character grows from half its size to full: 0 gives a scale of 0.5, and 1 gives 1.
  const appearing = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ scale: 0.5 + shown.get() / 2 }],
  }));
  const empty = isFilled ? 'bg-fill' : 'bg-faint';
  // An error wins over success, and both win over the colours for filled and empty.
  const ground = error ? 'bg-dangerSoft' : isSuccess ? 'bg-successSoft' : empty;
  return (
    <View testID={`otp-input-${place}`} style={[theme.style('flex-1 justify-end'), { height, maxWidth: 56 }]}>
      <View
        style={[
          theme.style('items-center justify-center', ground),
          isFilled ? { height, borderRadius: 12 } : { height: 4, borderRadius: 2 },
        ]}
      >
        {isFilled && (
          <Animated.View style={appearing}>
            <Text
              textWithoutTranslation={character}
              tone={error ? 'danger' : 'text'}
              style={[MONO, { fontSize: height * 0.6, lineHeight: height * 0.8 }]}
            />
          </Animated.View>
        )}
      </View>
    </View>
  );
}

interface OTPProps {
  value: string;
  letters: string;
  onChange(code: string): void;
  error?: boolean;
  isSuccess?: boolean;
}

/**
 * The code in its boxes. A press lets the rider paste it, or type it on a keyboard
 * that is connected to the phone.
 */
export function OTPComponent({ value, letters, onChange, error = false, isSuccess = false }: OTPProps) {
  const theme = useTheme();
  const t = useTranslate();
  const height = useIsShortScreen() ? 44 : 72;
  const names = [...letters];
  // For "ISJKL" this passes "I, S, J, K" and "L", so the translation can put its own "or" between
  // them.
  const spokenLetters = t(texts.LetterOrLetter, [names.slice(0, -1).join(', '), names.at(-1) ?? '']);

  function changeTo(typed: string) {
    const code = toBusCode(typed, letters);
    // Typing that toBusCode undoes isn't reported: with 1234 in the boxes, A1234 becomes 1234
    // again, and the parent hears nothing.
    if (code !== value) onChange(code);
  }

  return (
    <View>
      <View aria-hidden style={[theme.style('flex-row justify-center gap-2'), leftToRight]}>
        {PLACES.map(place => (
          <Box
            key={place}
            character={value.charAt(place)}
            place={place}
            height={height}
            error={error}
            isSuccess={isSuccess}
          />
        ))}
      </View>
      <TextInput
        testID="bus-code-field"
        value={value}
        onChangeText={changeTo}
        maxLength={CODE_LENGTH}
        inputMode="none"
        autoCapitalize="characters"
        autoCorrect={false}
        caretHidden
        submitBehavior="submit"
        accessibilityLabel={t(texts.EnterYourBusCode, [spokenLetters])}
        // Lies invisibly over the boxes, which show what the rider types.
        style={[theme.style('absolute inset-0'), { opacity: 0 }]}
      />
    </View>
  );
}
