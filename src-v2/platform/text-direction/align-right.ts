import type { TextStyle } from 'react-native';

/** Puts a left-to-right text at the right edge of a right-to-left screen. Android does that by itself. */
export const alignRight: TextStyle = {};
