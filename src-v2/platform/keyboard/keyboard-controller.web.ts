// A browser makes room for its keyboard by itself, so to the app the keyboard is always closed. The package
// says the same there, but would add 100 KB to the first load.
import type { PropsWithChildren } from 'react';

export { View as KeyboardAvoidingView } from 'react-native';

const closed = { height: 0, isVisible: false };
const controller = { setEnabled() {} };

export const KeyboardProvider = ({ children }: PropsWithChildren) => children;
export const KeyboardController = { isVisible: () => false, state: () => closed };
export const useKeyboardController = () => controller;
export const useKeyboardHandler = () => {};
export const useKeyboardState = <T>(select: (keyboard: typeof closed) => T) => select(closed);
