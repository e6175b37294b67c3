import { colors } from './colors';

const channel = (value: number) => (value <= 0.03928 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);

/** How bright a "#RRGGBB" colour looks, from 0 to 1. */
function luminance(color: string) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(at =>
    channel(Number.parseInt(color.slice(at, at + 2), 16) / 255),
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** The contrast of two "#RRGGBB" colours as WCAG measures it, from 1 to 21. Text needs 4.5. */
export function contrast(one: string, other: string) {
  const ratio = (luminance(one) + 0.05) / (luminance(other) + 0.05);
  return Math.max(ratio, 1 / ratio);
}

/** The text colour that reads better on a background; white where the background isn't given as "#RRGGBB". */
export const readableOn = (background: string): string =>
  contrast(colors.neutral900, background) > contrast(colors.white, background)
    ? colors.neutral900
    : colors.white;
