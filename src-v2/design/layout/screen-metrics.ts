import { Dimensions } from 'react-native';

/**
 * Taken once, when the app starts. Use `useWindowDimensions` for what must follow the window.
 * @public Nothing takes its width from the screen today.
 */
export const { width: SCREEN_WIDTH, height: SCREEN_HEIGHT } = Dimensions.get('screen');
export const WINDOW_HEIGHT = Dimensions.get('window').height;
/** A lower window is that of a small phone, or of one on its side. */
export const SMALL_PHONE_HEIGHT = 640;
