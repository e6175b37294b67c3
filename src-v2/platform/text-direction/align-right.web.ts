/*
 * Sets the right alignment outright, where the browser draws the text.
 */
import type { TextStyle } from 'react-native';

export const alignRight: TextStyle = { textAlign: 'right' };
