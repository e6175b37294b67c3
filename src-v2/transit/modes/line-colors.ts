import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { toHexColor } from '@/design/tokens/color-functions';

export const DEFAULT_LINE_HEX = '#016ACD';
export const METRO_SWITCH_FALLBACK_HEX = '#7E3878';

type Color = string | null | undefined;

const hexByName = new Map([
  ['green', '#258834'],
  ['blue', '#016ACD'],
  ['red', '#D32F2F'],
  ['purple', '#8C2877'],
  ['yellow', '#f0ca00'],
  ['magenta', '#FF00FF'],
]);
const namedHex = (color: Color) => hexByName.get(color?.trim().toLowerCase() ?? '');

/** The backend sends a line's colour as a hex text or as a name, in one of two fields. */
export const getLineColorHex = (first: Color, second?: Color, fallback = DEFAULT_LINE_HEX) =>
  toHexColor(first) ?? toHexColor(second) ?? namedHex(first) ?? namedHex(second) ?? fallback;

/** Each name with the hue, in degrees, at which it ends. */
const HUES = [
  [15, 'Red'],
  [45, 'Orange'],
  [70, 'Yellow'],
  [165, 'Green'],
  [195, 'Cyan'],
  [255, 'Blue'],
  [290, 'Purple'],
  [345, 'Pink'],
] as const;

function nameByHue(digits: string): string {
  const channel = (at: number) => Number.parseInt(digits.slice(at, at + 2), 16) / 255;
  const [red, green, blue] = [channel(0), channel(2), channel(4)];
  const [max, min] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const delta = max - min;
  if (max < 0.12) return 'Black';
  if (delta < 0.08) return min > 0.85 ? 'White' : 'Grey';

  let sixths = (red - green) / delta + 4;
  if (max === red) sixths = (green - blue) / delta;
  else if (max === green) sixths = (blue - red) / delta + 2;
  const hue = (60 * sixths + 360) % 360;
  const name = HUES.find(([end]) => hue < end)?.[1] ?? 'Red';
  return name === 'Orange' && max < 0.65 ? 'Brown' : name;
}

const digitsOf = (hex: string) => hex.trim().replace(/^#/, '').toUpperCase();

/** What riders call a line of this colour: the city's own name for it, else the name of its hue. */
export function getMetroLineColorName(color: Color): string | undefined {
  if (!color) return undefined;
  if (!toHexColor(color)) return color.trim();
  const given = digitsOf(color);
  const digits = (given.length < 6 ? given.replace(/./g, '$&$&') : given).slice(0, 6);
  const { metroLineColorNames } = selectAppConfig(store.getState()).constants;
  const named = Object.entries(metroLineColorNames).find(([hex]) => digitsOf(hex) === digits);
  return named?.[1] ?? nameByHue(digits);
}
