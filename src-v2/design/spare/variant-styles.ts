import { cloneElement, createContext, type ReactElement, use } from 'react';
import { type StyleProp, StyleSheet } from 'react-native';
import { capitalized } from '@/i18n/formats/capitalized';

const theme = {
  colors: { primary: '#007bff', text: '#000000' },
  spacing: { medium: 16 },
  fontSizes: { medium: 14 },
};
type Theme = typeof theme;
type Sheet = StyleSheet.NamedStyles<unknown>;

const ThemeContext = createContext<Theme>(theme);

export const createStyleSheet =
  <Styles extends StyleSheet.NamedStyles<Styles>>(factory: (theme: Theme) => Styles) =>
  (given: Theme) =>
    StyleSheet.create(factory(given));

export function useStyles<Styles>(make: (theme: Theme) => Styles) {
  const given = use(ThemeContext);
  return { styles: make(given), theme: given };
}

type Dimensions = Readonly<Record<string, readonly string[]>>;
type Flags = Readonly<Record<string, boolean>>;

/**
 * The styles of a sheet by name, each with the variants that fit: `rootStateActiveStyleBoxed` joins `root`
 * while the state is Active and the style Boxed. Flags such as `active` stand in for the state of that name.
 * A variant is named by two dimensions, or by one that has a single value.
 */
export function useVariants<Styles extends Sheet>(
  dimensions: Dimensions,
  selected: Readonly<Record<string, string>>,
  sheet: Styles,
) {
  const styles: Readonly<Record<string, unknown>> = sheet;
  const names = Object.keys(dimensions);

  const styleOf = (name: string) => (flags: Flags) => {
    const fitting = (dimension: string) =>
      (dimensions[dimension] ?? [])
        .filter(
          value =>
            selected[dimension] === value ||
            (dimension.toLowerCase() === 'state' && flags[value.toLowerCase()]),
        )
        .map(value => capitalized(dimension) + value);
    const variants = [...names]
      .sort((a, b) => a.localeCompare(b))
      .flatMap(dimension => {
        if (dimensions[dimension]?.length === 1) return fitting(dimension);
        const others = names.filter(other => other !== dimension);
        return fitting(dimension).flatMap(own => others.flatMap(fitting).map(its => own + its));
      });
    return ['', ...variants].flatMap(variant => styles[name + variant] ?? []) as StyleProp<object>[];
  };
  const vstyles = Object.fromEntries(Object.keys(sheet).map(name => [name, styleOf(name)]));
  return { vstyles: vstyles as Record<keyof Styles, ReturnType<typeof styleOf>> };
}

export const createIcon = (
  element: ReactElement<{ style?: unknown }> | undefined,
  style: StyleProp<object>,
) => element && cloneElement(element, { style: StyleSheet.flatten(style) });
