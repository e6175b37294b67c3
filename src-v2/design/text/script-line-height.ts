import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

const OTHER_SCRIPTS = /[\u0600-\u06FF\u0900-\u0DFF]/;
/** Odia, Telugu and Kannada write letters below letters. */
const DEEP_SCRIPTS = /[\u0B00-\u0B7F\u0C00-\u0CFF]/;

/** The least height of a line, in font sizes, at which letters of one line don't touch those of the next. */
const APART = 1.45;
/**
 * The same for a text that is cut to its lines, which needs more: whatever reaches out of a line is cut off.
 */
const WHOLE = 1.6;
const WHOLE_DEEP = 1.75;

const known = new Map<number, TextStyle>();

function withLineHeight(lineHeight: number): TextStyle {
  const style = known.get(lineHeight) ?? { lineHeight };
  known.set(lineHeight, style);
  return style;
}

/**
 * What a text in Tamil, or another script that reaches further up and down than Latin, adds to its styles.
 */
export function tamilLineHeightFix(
  styles: StyleProp<TextStyle>,
  text: string,
  isCutToLines = false,
): TextStyle | undefined {
  if (!OTHER_SCRIPTS.test(text)) return undefined;
  const { fontSize, lineHeight } = StyleSheet.flatten(styles);
  if (fontSize === undefined || lineHeight === undefined) return undefined;
  const room = DEEP_SCRIPTS.test(text) ? WHOLE_DEEP : WHOLE;
  const needed = Math.ceil(fontSize * (isCutToLines ? room : APART));
  return needed > lineHeight ? withLineHeight(needed) : undefined;
}
