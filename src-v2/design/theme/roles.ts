import type { ThemeColors } from '@/config/ui-config/theme-colors';
import { readableOn } from '../tokens/readable-on';

/** What each colour is for. Screens name a role, and the edition's theme gives it a value. */
export const rolesOf = (theme: ThemeColors) => ({
  /** Screens, sheets and cards. */
  surface: theme.Fill_neutralMin,
  /** Behind cards, and quiet panels on a surface. */
  page: theme.Fill_neutralUltraLow,
  /** Chips, round buttons, the disc behind an icon. */
  fill: theme.Fill_neutralLow,
  /** Borders and dividers. */
  line: theme.Border_neutralMidLow,

  text: theme.Text_neutralMax,
  /** Second lines, captions and placeholders. */
  muted: theme.Text_neutralMidHigh,
  /** Chevrons, dots and what is switched off. Too pale for text. */
  faint: theme.Icon_neutralMidHigh,

  /** Dark pills and notices, the same in every edition. */
  inverse: theme.Fill_neutralMax,
  onInverse: theme.Icon_neutralMin,

  /** The thing to press, and what is chosen. */
  primary: theme.Button_primary_default_fill_base,
  onPrimary: theme.Button_Primary_Default_Text_Base,

  /** The brand's highlight: a fill, never a text. */
  accent: theme.Fill_accent,
  onAccent: readableOn(theme.Fill_accent),
  accentText: theme.HomeScreen_accent_dark,
  accentSoft: theme.HomeScreen_accent_surface,

  // Each signal is a text or icon colour, also on its soft ground, and a fill under `onInverse`.
  info: theme.Text_info,
  infoSoft: theme.Fill_infoLow,
  success: theme.Text_positive,
  successSoft: theme.Fill_positiveLow,
  warning: theme.Text_warning,
  warningSoft: theme.Fill_warningLow,
  danger: theme.Text_negativeHigh,
  dangerSoft: theme.Fill_negativeLow,
});

export type Roles = ReturnType<typeof rolesOf>;
export type Role = keyof Roles;

const plain = ['surface', 'page', 'fill'] as const;
const tinted = ['accentSoft', 'infoSoft', 'successSoft', 'warningSoft', 'dangerSoft'] as const;

/** The roles that a text may take, and the grounds on which each has a contrast of at least 4.5 to 1. */
export const groundsOfTone = {
  text: [...plain, ...tinted],
  muted: [...plain, ...tinted],
  primary: [...plain, 'accentSoft'],
  accentText: [...plain, 'accentSoft'],
  info: [...plain, 'infoSoft'],
  success: [...plain, 'successSoft'],
  warning: [...plain, 'warningSoft'],
  danger: [...plain, 'dangerSoft'],
  onPrimary: ['primary'],
  onAccent: ['accent'],
  onInverse: ['inverse', 'info', 'success', 'warning', 'danger'],
} as const satisfies Partial<Record<Role, readonly Role[]>>;

export type Tone = keyof typeof groundsOfTone;
