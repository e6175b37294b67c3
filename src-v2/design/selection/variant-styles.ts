/*
 * Builds style sheets from a theme and picks, for each named style, the variants that fit the
 * current selection. Variants are found by name alone: conditions are turned into a suffix, and
 * the sheet is looked up with it. A misspelt key in a sheet therefore raises no error and simply
 * never applies.
 */
import { cloneElement, createContext, type ReactElement, use } from 'react';
import { type StyleProp, StyleSheet } from 'react-native';

const theme = {
  colors: { primary: '#007bff', text: '#000000' },
  spacing: { medium: 16 },
  fontSizes: { medium: 14 },
};
type Theme = typeof theme;
type Sheet = StyleSheet.NamedStyles<unknown>;

export const ThemeContext = createContext<Theme>(theme);

export const createStyleSheet =
  <Styles extends StyleSheet.NamedStyles<Styles>>(factory: (theme: Theme) => Styles) =>
  (given: Theme) =>
    StyleSheet.create(factory(given));

export function useStyles<Styles>(make: (theme: Theme) => Styles) {
  const given = use(ThemeContext);
  // The sheet is made anew on each render, from the nearest provider's theme or else the default
  // above.
  return { styles: make(given), theme: given };
}

type Dimensions = Readonly<Record<string, readonly string[]>>;
type Flags = Readonly<Record<string, boolean>>;
type Condition = readonly [dimension: string, value: string];

const capitalized = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);
const suffixOf = (conditions: readonly Condition[]) =>
  conditions.map(([dimension, value]) => `${capitalized(dimension)}${value}`).join('');

/** The variants that a style may have: by a dimension with one value alone, or by two dimensions together. */
function variantsOf(dimensions: Dimensions): Condition[][] {
  const names = Object.keys(dimensions);
  return names
    .toSorted((a, b) => a.localeCompare(b))
    .flatMap((name): Condition[][] => {
      const values = dimensions[name] ?? [];
      const [only] = values;
      if (values.length === 1 && only) return [[[name, only]]];
      // Two dimensions with several values each are paired in both orders, so a sheet may write
      // StateActiveStyleBoxed or StyleBoxedStateActive. A dimension with several values and no
      // partner yields no variant.
      const others = names.filter(other => other !== name);
      return values.flatMap(value =>
        others.flatMap(other =>
          (dimensions[other] ?? []).map((otherValue): Condition[] => [
            [name, value],
            [other, otherValue],
          ]),
        ),
      );
    });
}

/**
 * The styles of a sheet by name, each with the variants that fit: `rootStateActiveStyleBoxed` joins `root` while the
 * state is Active and the style Boxed. Flags such as `active` stand in for the state of that name.
 */
export function useVariants<Styles extends Sheet>(
  dimensions: Dimensions,
  selected: Readonly<Record<string, string>>,
  sheet: Styles,
) {
  const styles: Readonly<Record<string, unknown>> = sheet;
  const variants = variantsOf(dimensions);
  const styleOf = (name: string) => (flags: Flags) => {
    // A flag adds to the selection and doesn't replace it: with state "Disabled" selected and
    // active true, the variants of both states fit.
    const holds = ([dimension, value]: Condition) =>
      selected[dimension] === value ||
      (dimension.toLowerCase() === 'state' && flags[value.toLowerCase()] === true);
    const fitting = variants.filter(conditions => conditions.every(holds));
    // The base style comes first, so that variants override it; names missing from the sheet drop
    // out.
    return [styles[name], ...fitting.map(conditions => styles[name + suffixOf(conditions)])].filter(
      style => style !== undefined,
    ) as StyleProp<object>[];
  };
  const vstyles = Object.fromEntries(Object.keys(sheet).map(name => [name, styleOf(name)]));
  return { vstyles: vstyles as Record<keyof Styles, ReturnType<typeof styleOf>> };
}

/**
 * The given style replaces the element's own, flattened into one object; without an element the
 * result is undefined.
 */
export const createIcon = (
  element: ReactElement<{ style?: unknown }> | undefined,
  style: StyleProp<object>,
) => element && cloneElement(element, { style: StyleSheet.flatten(style) });
