import { createContext, use } from 'react';
import { defaultThemeColors, type ThemeColors } from '@/config/ui-config/theme-colors';
import { type Tailwind, tailwindWith } from '../styling/utility-classes';
import { type Roles, rolesOf } from './roles';

/** The roles as values, `theme.danger`, and as classes, `theme.style('bg-surface border border-line')`. */
export type Theme = Roles & Tailwind;

const known = new Map<string, Theme>();

/**
 * The same colours give the same theme, so a change of city or settings that keeps them renders no text anew.
 */
export function themeOf(themeColors: ThemeColors): Theme {
  const roles = rolesOf(themeColors);
  const key = Object.values(roles).join();
  const theme = known.get(key) ?? { ...roles, ...tailwindWith(roles) };
  known.set(key, theme);
  return theme;
}

export const ThemeContext = createContext(themeOf(defaultThemeColors.light));

/** The running edition's colours by role. */
export const useTheme = () => use(ThemeContext);
