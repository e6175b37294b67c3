import type { TextStyle } from 'react-native';

/** Tamil letters reach further up and down than Latin ones, so their lines need more room. */
const TAMIL = /[\u0B80-\u0BFF]/;
const ROOM = 1.2;

export function tamilLineHeightFix(lineHeight: number | undefined, text: string): TextStyle | undefined {
  return lineHeight && TAMIL.test(text) ? { lineHeight: Math.round(lineHeight * ROOM) } : undefined;
}
