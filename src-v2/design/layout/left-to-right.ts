import type { ViewStyle } from 'react-native';

/**
 * For codes, number plates and sliders, which run from the left in every language. Not made with
 * `StyleSheet.create`, which drops `direction` in browsers while developing.
 */
export const leftToRight: ViewStyle = { direction: 'ltr' };
