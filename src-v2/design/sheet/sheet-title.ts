import { createContext, type RefObject } from 'react';
import type { Text } from 'react-native';

/** Where a sheet's title makes itself known, so that the screen reader can begin there. */
export const SheetTitleContext = createContext<RefObject<Text | null> | null>(null);
