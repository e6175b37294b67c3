/*
 * Draws the on-screen keypad for a bus code and reports each press to its parent, keeping no state
 * of its own. The code typed so far comes in as `otp`, and only whether it is empty decides if the
 * letters or the digits look active. Pale keys still call their handlers, so what happens to a
 * character that doesn't fit is up to `onNumberPress`. Clear and backspace stay active even when
 * there is nothing to remove.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { leftToRight } from '@/design/layout/left-to-right';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { codeTexts as texts } from '../code-texts';

interface KeyProps {
  id: string;
  /**
   * The spoken name. Character keys leave it out because their child is the character itself;
   * backspace needs it because its child is only a drawing.
   */
  label?: string;
  height: number;
  /** Whether the key can extend the present code. If not, the key is pale but can still be pressed. */
  isActive?: boolean;
  onPress(): void;
  children: ReactNode;
}

/**
 * `isActive` changes the opacity, the pressed fill and what assistive technology is told, but
 * `onPress` is passed on either way.
 */
function Key({ id, label, height, isActive = true, onPress, children }: KeyProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={`keyboard-${id}-disable-event`}
      eventName={`keyboard-${id}-disable-event`}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={!isActive}
      onPress={onPress}
      style={({ pressed }) => [
        theme.style('flex-1 items-center justify-center rounded-2xl', pressed && isActive && 'bg-fill'),
        { minHeight: height, opacity: isActive ? 1 : 0.4 },
      ]}
    >
      {children}
    </Pressable>
  );
}

const BackspaceGlyph = ({ color }: { color: string }) => (
  <Svg width={26} height={26} viewBox="0 0 24 24" fill="none" stroke={color} strokeWidth={1.8}>
    <Path d="M8.5 5H21v14H8.500L2.500 12z" strokeLinejoin="round" />
    <Path d="M12 9.500l5 5M17 9.500l-5 5" strokeLinecap="round" />
  </Svg>
);

interface KeyboardProps {
  otpChars: string;
  otp: string;
  keyHeight: number;
  onNumberPress(character: string): void;
  onBackspacePress(): void;
  onClearPress(): void;
}

/** The keypad of a code: its first letter, then its digits. What can't come next is pale. */
export function OtpKeyboardComponent({
  otpChars,
  otp,
  keyHeight,
  onNumberPress,
  onBackspacePress,
  onClearPress,
}: KeyboardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // With an empty code the letters are active and the digits pale; once `otp` is "L" it is the
  // other way round.
  const isAtLetter = otp.length === 0;

  // Makes one key per character, so '123' gives three keys and '0' just one. The character is also
  // the React key, so a set of letters must not repeat one.
  const row = (characters: string, isActive: boolean) =>
    [...characters].map(character => (
      <Key
        key={character}
        id={`number-${character}`}
        height={keyHeight}
        isActive={isActive}
        onPress={() => onNumberPress(character)}
      >
        <Text textWithoutTranslation={character} type="title-2" />
      </Key>
    ));
  const rows = 'flex-row gap-1.5';

  return (
    <View testID="bus-code-keypad" style={leftToRight}>
      <View style={theme.style(rows, 'rounded-2xl bg-page')}>{row(otpChars, isAtLetter)}</View>
      {['123', '456', '789'].map(digits => (
        <View key={digits} style={theme.style(rows)}>
          {row(digits, !isAtLetter)}
        </View>
      ))}
      <View style={theme.style(rows)}>
        <Key id="clear" height={keyHeight} label={t(texts.ClearBusCode)} onPress={onClearPress}>
          <Text textKey={texts.ClearCode} type="subhead-1" tone="muted" />
        </Key>
        {row('0', !isAtLetter)}
        <Key
          id="backspace"
          height={keyHeight}
          label={t(texts.DeleteLastCharacter)}
          onPress={onBackspacePress}
        >
          <BackspaceGlyph color={theme.text} />
        </Key>
      </View>
    </View>
  );
}
