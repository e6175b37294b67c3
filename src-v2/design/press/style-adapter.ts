import { type StyleProp, StyleSheet } from 'react-native';

/** One style for a prop that may also be a function of the press state. */
export function styleAdapter<Style, State>(
  style: StyleProp<Style> | ((state: State) => StyleProp<Style>),
  state?: State,
): Style | undefined {
  if (typeof style !== 'function') return StyleSheet.flatten(style) as Style | undefined;
  if (state === undefined) return undefined;
  return StyleSheet.flatten((style as (state: State) => StyleProp<Style>)(state)) as Style | undefined;
}
