import type { PropsWithChildren } from 'react';
import { useThemeColors } from '../tokens/use-theme-colors';
import { ThemeContext, themeOf } from './theme';

/** Keeps `useTheme` in step with the edition's colours. */
export function ThemeProvider({ children }: PropsWithChildren) {
  return <ThemeContext value={themeOf(useThemeColors())}>{children}</ThemeContext>;
}
