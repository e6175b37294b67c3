/*
 * Picks one set of design tokens for the whole build, once, when the module loads. Both flavours
 * spread `shared` and add their own `default` colours, so lengths and text colours are changed in
 * one place for both. Lengths are texts with their unit, ready for class names.
 */
import { builtEdition } from '@/app/session/app-names';
import { colors } from './colors';

/** The build flavours that have a look of their own. */
const VELKA_ROMBU_APP = 'velkaRombu';
const CORVANE_APP = 'corvane';

/**
 * The colours and lengths from which buttons, tags and inputs are made, ready for classes such as `h-[…]`.
 */
export interface DesignTokens {
  default: {
    primary: { default: string };
    secondary: { default: string; outline: { default: string } };
    others: { accent: { primary: string } };
  };
  corner: Record<'md' | 'lg', string>;
  spacing: Record<3 | 6 | 8 | 10 | 12 | 16, string>;
  gap: { spacing: Record<6 | 10 | 12, string> };
  height: Record<'xxs' | 'sm' | 'md', string>;
  /**
   * A plain number, unlike the other sizes, for props that take no unit.
   */
  icon: { sizer: { 20: number } };
  text: Record<'text-base' | 'text-bold' | 'text-weak' | 'text-highContrast' | 'text-lowContrast', string>;
}

const shared = {
  corner: { md: '16px', lg: '20px' },
  spacing: { 3: '3px', 6: '6px', 8: '8px', 10: '10px', 12: '12px', 16: '16px' },
  gap: { spacing: { 6: '6px', 10: '10px', 12: '12px' } },
  height: { xxs: '28px', sm: '40px', md: '56px' },
  icon: { sizer: { 20: 20 } },
  text: {
    'text-base': colors.neutral800,
    'text-bold': colors.neutral900,
    'text-weak': colors.neutral600,
    'text-highContrast': colors.black,
    'text-lowContrast': colors.neutral500,
  },
};
/**
 * One object in both sets, so a change here reaches both flavours.
 */
const secondary = { default: colors.white, outline: { default: colors.neutral400 } };

const velkaRombuTokensAndroid: DesignTokens = {
  ...shared,
  default: {
    primary: { default: colors.neutral900 },
    secondary,
    others: { accent: { primary: colors.yellow550 } },
  },
};

const corvaneTokens: DesignTokens = {
  ...shared,
  default: {
    primary: { default: colors.purple800_ferrox },
    secondary,
    others: { accent: { primary: colors.purple600 } },
  },
};

/**
 * Keyed by edition name. An edition other than `corvane` gets the `velkaRombu` set, so the lookup
 * below can't come out undefined.
 */
const tokensByFlavour = { [VELKA_ROMBU_APP]: velkaRombuTokensAndroid, [CORVANE_APP]: corvaneTokens };

/** The set of this build's flavour. */
export const designTokens = tokensByFlavour[builtEdition === CORVANE_APP ? CORVANE_APP : VELKA_ROMBU_APP];
