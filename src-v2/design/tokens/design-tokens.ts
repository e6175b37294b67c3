import { colors } from './colors';

/** The measures and colours from which buttons, tags and inputs are made. Each build flavour has its own set. */
export interface DesignTokens {
  default: {
    primary: { default: string; pressed: string; content: string };
    secondary: { default: string; pressed: string; outline: { default: string }; content: string };
    others: { accent: { primary: string } };
  };
  corner: { md: number; lg: number };
  spacing: Record<3 | 6 | 8 | 10 | 12 | 16, number>;
  gap: { spacing: Record<6 | 10 | 12, number> };
  height: { xxs: number; sm: number; md: number };
  icon: { sizer: { 20: number } };
  text: Record<'text-base' | 'text-bold' | 'text-weak' | 'text-highContrast' | 'text-lowContrast', string>;
}

const measures = {
  corner: { md: 16, lg: 20 },
  spacing: { 3: 3, 6: 6, 8: 8, 10: 10, 12: 12, 16: 16 },
  gap: { spacing: { 6: 6, 10: 10, 12: 12 } },
  height: { xxs: 28, sm: 40, md: 56 },
  icon: { sizer: { 20: 20 } },
};

const texts = {
  'text-base': colors.neutral800,
  'text-bold': colors.neutral900,
  'text-weak': colors.neutral600,
  'text-highContrast': colors.black,
  'text-lowContrast': colors.neutral500,
};

const secondary = {
  default: colors.white,
  pressed: colors.neutral200,
  outline: { default: colors.neutral400 },
  content: colors.neutral900,
};

export const velkaRombuTokensAndroid: DesignTokens = {
  default: {
    primary: { default: colors.neutral900, pressed: colors.blue1000, content: colors.white },
    secondary,
    others: { accent: { primary: colors.yellow550 } },
  },
  text: texts,
  ...measures,
};

export const corvaneTokens: DesignTokens = {
  default: {
    primary: { default: colors.purple800_ferrox, pressed: colors.purple750, content: colors.white },
    secondary,
    others: { accent: { primary: colors.purple600 } },
  },
  text: texts,
  ...measures,
};

/** This build's set. */
export const designTokens: DesignTokens = velkaRombuTokensAndroid;
