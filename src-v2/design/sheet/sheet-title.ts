import { createContext, type RefObject } from 'react';
import type { Text } from 'react-native';

/** The reference that a sheet's title fills, so that the screen reader can begin there. */
export const SheetTitleContext = createContext<RefObject<Text | null> | null>(null);
