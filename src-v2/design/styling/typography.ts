/*
 * Names the app's text styles by size, line height and weight, then derives a second table in
 * which each has a colour. The first table also goes into the utility classes, where a text style
 * mostly leaves the colour to other classes. Components that take a text type read the second.
 */
import type { TextStyle } from 'react-native';
import { colors } from '../tokens/colors';
import { fontFallback } from './font-fallback';
import { uiFonts } from './font-families';

/**
 * Taken from the font table, so a weight without a face doesn't compile.
 */
type Weight = keyof typeof uiFonts;

/**
 * The colour key is left out when none is given, not set to undefined: the table below spreads a
 * style over its default colour, and an undefined key would wipe that out. On the web, "bold"
 * gives the family list "PlusJakartaSans-Bold, system-ui, sans-serif".
 */
const style = (fontSize: number, lineHeight: number, weight: Weight, color?: string) => ({
  fontFamily: uiFonts[weight] + fontFallback,
  fontSize,
  lineHeight,
  ...(color && { color }),
});

/** The text styles of the app, from its largest title to its smallest label. */
export const typography = {
  'title-800': style(30, 38, 'extrabold'),
  'title-800-rupee': style(30, 38, 'extrabold'),
  title: style(26, 34, 'bold'),
  'title-2': style(22, 30, 'bold'),
  'title-3': style(20, 28, 'bold'),

  subhead: style(18, 26, 'semibold'),
  'subhead-600': style(18, 26, 'semibold'),
  'subhead-700': style(18, 26, 'bold'),
  'subhead-800': style(18, 26, 'extrabold'),
  'subhead-900': style(18, 26, 'extrabold'),
  'subhead-1': style(16, 24, 'semibold'),
  'subhead-1-rupee': style(16, 24, 'semibold'),
  'subhead-2': style(16, 24, 'medium'),
  'subhead-3': style(15, 22, 'semibold'),
  'subhead-4': style(15, 22, 'medium'),

  callout: style(16, 24, 'bold'),
  'callout-1': style(15, 22, 'bold'),
  'callout-2': style(14, 20, 'bold'),

  body: style(14, 20, 'medium'),
  'body-1': style(14, 20, 'semibold'),
  'body-2': style(15, 22, 'medium'),
  'body-3': style(14, 20, 'regular'),
  'body-4': style(13, 18, 'medium'),
  'body-5': style(13, 18, 'semibold'),
  'body-6': style(12, 16, 'medium'),
  'body-7': style(12, 16, 'semibold'),
  'body-8': style(12, 16, 'regular'),
  'body-11': style(11, 16, 'medium'),
  'body-700': style(14, 20, 'bold'),
  'body-800': style(14, 20, 'extrabold'),
  'body-subtext': style(13, 20, 'medium', colors.neutral700),
  'sub-body-500': style(12, 16, 'medium'),
  'sub-body-600': style(12, 16, 'semibold'),
  'sub-body-700': style(12, 16, 'bold'),
  'sub-body-800': style(12, 16, 'extrabold'),

  micro: style(10, 14, 'semibold'),
} as const;

/**
 * The keys themselves are the type, so a style added to the table can be used at once, and
 * renaming one shows up as a type error wherever it is named.
 */
export type TextType = keyof typeof typography;

/** Each text style as texts on screen take it: dark where it names no colour of its own. */
export const textStyles = Object.fromEntries(
  Object.entries(typography).map(([type, style]) => [type, { color: colors.neutral900, ...style }]),
) as Record<TextType, TextStyle>;
