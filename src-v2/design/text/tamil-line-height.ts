import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

/** Tamil letters reach further up and down than Latin ones, so their lines need more room. */
const TAMIL = /[\u0B80-\u0BFF]/;
const ROOM = 1.2;

/** What a text in Tamil adds to its styles; nothing for other texts. */
export function tamilLineHeightFix(styles: StyleProp<TextStyle>, text: string): TextStyle | undefined {
  if (!TAMIL.test(text)) return undefined;
  const { lineHeight } = StyleSheet.flatten(styles);
  return typeof lineHeight === 'number' ? { lineHeight: Math.round(lineHeight * ROOM) } : undefined;
}
