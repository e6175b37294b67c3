import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import { create, plugin, type TwConfig } from 'twrnc';
import { colors } from '../tokens/colors';
import { designTokens } from '../tokens/design-tokens';
import { componentClasses } from './component-classes';
import { featureFontFamilies, fontFamilies } from './font-families';
import { typography } from './typography';

export type AnyStyle = ViewStyle & TextStyle & ImageStyle;
type Classes = string | false | null | undefined;

const familiesOf = (families: Record<string, string>) =>
  Object.fromEntries(Object.entries(families).map(([suffix, face]) => [suffix, [face]]));

const configure = (families: Record<string, string>, classes: Record<string, object>): TwConfig => ({
  theme: { extend: { fontFamily: familiesOf(families), colors } },
  plugins: [plugin(({ addUtilities }) => addUtilities(classes as Parameters<typeof addUtilities>[0]))],
});

const withoutUnsetStyleValues = (style: object): AnyStyle =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined && value !== null));

/** Each class string is worked out once; after that it gives the same style object, so nothing re-renders for it. */
function instance(config: TwConfig) {
  const engine = create(config);
  const known = new Map<string, AnyStyle>();
  return {
    style(...classes: Classes[]): AnyStyle {
      const key = classes.filter(Boolean).join(' ');
      let style = known.get(key);
      if (!style) {
        style = withoutUnsetStyleValues(engine.style(key));
        known.set(key, style);
      }
      return style;
    },
  };
}

const twConfig = configure(fontFamilies, { ...componentClasses(designTokens), ...typography });

/** Styles from utility classes: `tailwind.style('flex-row items-center px-4')`. */
export const tailwind = instance(twConfig);

/** For feature screens with a face of their own; it knows no component classes. */
export const featureTailwind = instance(configure({ ...fontFamilies, ...featureFontFamilies }, {}));
