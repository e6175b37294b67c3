import { GestureDetector } from 'react-native-gesture-handler';

/** Makes a list's scrolling a gesture, so that others can go on beside it. */
export const ScrollingPart = GestureDetector;
