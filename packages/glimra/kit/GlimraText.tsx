/*
 * Draws a text with its placeholders filled from `args`, in a named typography and the host's font
 * for its weight.
 */
import { Text, type TextProps } from 'react-native';
import { getHost } from '../module/service';
import { fillPlaceholders } from '../module/typed-args';
import { colors, getTypography } from './tokens';

interface GlimraTextProps extends TextProps {
  text?: string;
  args?: readonly unknown[];
  typography?: string;
}

export function GlimraText({ text = '', args = [], typography, style, children, ...rest }: GlimraTextProps) {
  const token = getTypography(typography);
  const font = token && getHost().fontFor?.(token.fontWeight);
  // Later styles win: the caller's `style` overrides colour, token and font, but not `minWidth`.
  return (
    <Text {...rest} style={[{ color: colors.neutral900 }, token, font, style, { minWidth: 0 }]}>
      {fillPlaceholders(text, args)}
      {children}
    </Text>
  );
}
