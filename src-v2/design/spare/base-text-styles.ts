/*
 * Builds a shared sheet of text styles from two small factories, one for the interface font and
 * one for headings, and adds entries that hold a colour alone. A text usually needs one of each,
 * combined in a style array where the later entry wins.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { fontFallback } from '../styling/font-fallback';
import { fontFamilies, uiFonts } from '../styling/font-families';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';

const { recovered, primitive } = velkaRombuColors;

/**
 * `includeFontPadding` matters on Android, where fonts otherwise get extra room above and below
 * that shifts the text within its line height.
 */
const base: TextStyle = { textAlign: 'left', backgroundColor: 'transparent', includeFontPadding: false };
/**
 * Without a colour the `color` member is left out altogether, so the style doesn't override a
 * colour set earlier in a style array.
 */
const semibold = (fontSize: number, lineHeight: number, color?: string): TextStyle => ({
  ...base,
  fontFamily: uiFonts.semibold + fontFallback,
  fontSize,
  lineHeight,
  ...(color && { color }),
});
/**
 * The second `fontFamily` must come after the spread, or the interface font would stay.
 */
const heading = (fontSize: number, lineHeight: number): TextStyle => ({
  ...semibold(fontSize, lineHeight),
  fontFamily: fontFamilies['timelessSans-GroteskSemibold'] + fontFallback,
});

export const baseTextStyles = StyleSheet.create({
  buttonText: semibold(16, 20),
  sHead700: heading(16, 22),
  sBody700: heading(12, 16),
  bodyText: semibold(14, 18),
  bodyText3: semibold(14, 16, recovered.neutralUltraHigh),
  heading1: heading(22, 28),
  subHeading1: semibold(16, 20, recovered.neutralUltraHigh),
  subHeading2: semibold(16, 24, recovered.neutralUltraHigh),

  buttonPrimaryColor: { color: recovered.orangeMid },
  buttonDisabledColor: { color: recovered.orangeLow },
  errorColor: { color: recovered.pinkRed },
  lightBgColor: { color: recovered.orangelUltraLow },
  defaultBgColor: { color: recovered.neutralMin },
  headerBgColor: { color: recovered.neutralMax },
  headerTextColor: { color: primitive.black[2] },
  black800: { color: recovered.neutralUltraHigh },
  white: { color: recovered.neutralMin },
  appBackground: { color: recovered.neutralMin },
  borderNeutralLow: { color: '#f1f2f7' },
  borderNeutralMid: { color: '#e0e3e8' },
  fillNeutralLow: { color: '#f8f9fb' },

  container: { flex: 1 },
});
