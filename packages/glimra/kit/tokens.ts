/*
 * Holds the colours and text styles that the components look up by name, and makes a colour dark
 * enough for text. An unknown typography gives undefined, while an unknown tag gets the near-black
 * of `ALL`.
 */
import type { TextStyle } from 'react-native';

export const colors = {
  neutral100: '#FFFFFF',
  neutral200: '#F5F8FB',
  neutral300: '#EBF0F5',
  neutral400: '#DEE9F4',
  neutral500: '#C8D5E4',
  neutral600: '#ADC3D8',
  neutral700: '#95A9BE',
  neutral750: '#7A8DA1',
  neutral800: '#5C6A77',
  neutral900: '#262B30',
  neutral1000: '#1C1D1F',
  red500: '#FFF2F2',
  red600: '#FFE5E5',
  red700: '#F06767',
  red800: '#E04444',
  green500: '#EAFBEE',
  green600: '#D3F9DC',
  green700: '#4FC86B',
  green800: '#2BAD49',
  blue150: '#2994FF',
  blue200: '#E3F2FD',
  blue250: '#DCF0FF',
  blue700: '#3B81EA',
  transparent: 'transparent',
};

/** The lightest grey that can be read on a card. */
export const secondaryText = colors.neutral800;

const typography = new Map<string, TextStyle & { fontWeight: number }>([
  ['subHead900', { fontSize: 16, fontWeight: 900 }],
  ['subHead800', { fontSize: 16, fontWeight: 800 }],
  ['body800', { fontSize: 14, fontWeight: 800 }],
  ['caption900', { fontSize: 12, fontWeight: 900 }],
  ['caption800', { fontSize: 12, fontWeight: 800 }],
  ['tag', { fontSize: 16, fontWeight: 600, textTransform: 'uppercase' }],
]);

export const getTypography = (token: string | undefined) => typography.get(token ?? '');

const tagColors = new Map([
  ['ALL', '#262B30'],
  ['HELP', '#E04444'],
  ['COMMUNITY', '#06661C'],
  ['PRIZES', '#FFB649'],
  ['BENEFITS', '#29BCBE'],
]);

export const getTagColor = (tag: string) => tagColors.get(tag) ?? '#262B30';

/** Text no lighter than this has a contrast of 4.5 to 1 on every card. */
const LIGHTEST_TEXT = 0.15;

/**
 * The weights add up to 1, so white gives 1 and black 0.
 */
const luminanceOf = ([red = 0, green = 0, blue = 0]: number[]) =>
  0.2126 * (red / 255) ** 2.2 + 0.7152 * (green / 255) ** 2.2 + 0.0722 * (blue / 255) ** 2.2;

/** The colour's own hue, darkened as far as a text on a card needs it. */
export function readable(color: string) {
  // Needs the form `#RRGGBB`; a short form or a colour name would give NaN.
  const channels = [1, 3, 5].map(start => Number.parseInt(color.slice(start, start + 2), 16));
  // Luminance grows with the power 2.2 of the channels, hence the root. The limit of 1 leaves dark
  // colours as they are, black included, where the division gives Infinity.
  const factor = Math.min(1, (LIGHTEST_TEXT / luminanceOf(channels)) ** (1 / 2.2));
  // `#FFB649` has a luminance of about 0.56 and so a factor of about 0.55, which gives `rgb(140,
  // 100, 40)`.
  return `rgb(${channels.map(channel => Math.floor(channel * factor)).join(', ')})`;
}
