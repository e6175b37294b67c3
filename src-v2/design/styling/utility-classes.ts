import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import { create, plugin, type TailwindFn, type TwConfig } from 'twrnc';
import { colors } from '../tokens/colors';
import { designTokens } from '../tokens/design-tokens';
import { componentClasses } from './component-classes';
import { featureFontFamilies, fontFamilies } from './font-families';
import { typography } from './typography';

type AnyStyle = ViewStyle & TextStyle & ImageStyle;
type Classes = string | false | null | undefined;

const familiesOf = (families: Record<string, string>) =>
  Object.fromEntries(Object.entries(families).map(([suffix, face]) => [suffix, [face]]));

const configure = (
  families: Record<string, string>,
  classes: Record<string, object>,
  moreColors: Record<string, string> = {},
): TwConfig => ({
  theme: { extend: { fontFamily: familiesOf(families), colors: { ...colors, ...moreColors } } },
  plugins: [plugin(({ addUtilities }) => addUtilities(classes as Parameters<typeof addUtilities>[0]))],
});

const withoutUnsetStyleValues = (style: object): AnyStyle =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined && value !== null));

const LOGICAL_SPACING = /(?:^| )(-?)(ps|pe|ms|me|start|end)-([\d.]+)(?= |$)/g;
const SPACING_UNIT = 4;
const logicalProperties: Record<string, string> = {
  ps: 'paddingStart',
  pe: 'paddingEnd',
  ms: 'marginStart',
  me: 'marginEnd',
  start: 'start',
  end: 'end',
};

/** `ps-2`, `-me-1`, `end-4` and their kin, which follow the writing direction. twrnc doesn't know them. */
const logicalSpacingOf = (classes: string): AnyStyle =>
  Object.fromEntries(
    [...classes.matchAll(LOGICAL_SPACING)].map(([, sign, name = '', steps]) => [
      logicalProperties[name],
      Number(`${sign}${steps}`) * SPACING_UNIT,
    ]),
  );

const SIDES = [
  ['paddingLeft', 'paddingRight', 'paddingStart', 'paddingEnd'],
  ['marginLeft', 'marginRight', 'marginStart', 'marginEnd'],
  ['left', 'right', 'start', 'end'],
] as const;

/**
 * `pl-2`, `left-4` and their kin change sides in a language that is written from the right. Android does that
 * by itself, browsers only for styles that name the start and the end.
 */
function withLogicalSides(style: AnyStyle): AnyStyle {
  const logical = { ...style };
  for (const [left, right, start, end] of SIDES) {
    if (style[left] === style[right]) continue;
    for (const [side, name] of [
      [left, start],
      [right, end],
    ] as const) {
      if (style[side] === undefined) continue;
      logical[name] = style[side];
      delete logical[side];
    }
  }
  return logical;
}

export interface Tailwind {
  style(...classes: Classes[]): AnyStyle;
}

/**
 * Each class string is worked out once; after that it gives the same style
 * object, so nothing re-renders for it.
 */
function instance(config: TwConfig): Tailwind {
  let engine: TailwindFn | undefined;
  const known = new Map<string, AnyStyle>();
  return {
    style(...classes) {
      const key = classes.filter(Boolean).join(' ');
      let style = known.get(key);
      if (!style) {
        engine ??= create(config);
        style = {
          ...withLogicalSides(withoutUnsetStyleValues(engine.style(key.replace(LOGICAL_SPACING, '')))),
          ...logicalSpacingOf(key),
        };
        known.set(key, style);
      }
      return style;
    },
  };
}

const appClasses = { ...componentClasses(designTokens), ...typography };

/** The app's classes, and those of some more colours by name. */
export const tailwindWith = (moreColors: Record<string, string>) =>
  instance(configure(fontFamilies, appClasses, moreColors));

/**
 * Layout from utility classes: `tailwind.style('flex-row items-center px-4')`. Colours come from `useTheme`.
 */
export const tailwind = tailwindWith({});

/** For feature screens with a face of their own; it knows no component classes. */
export const featureTailwind = instance(configure({ ...fontFamilies, ...featureFontFamilies }, {}));
