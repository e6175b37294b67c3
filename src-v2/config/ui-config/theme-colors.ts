/** Each colour in the light theme and in the dark one, which no screen lets riders choose yet. */
type Pairs<Name extends string> = Record<Name, readonly [light: string, dark: string]>;

/**
 * The first colour is for light, the second for dark, and many pairs nearly swap:
 * `Fill_neutralMin` goes from white to '#14171F', `Fill_neutralMax` from '#14171F' to '#F8F9FB'.
 * Screens read colours by these names, so their spelling has to stay as it is. `satisfies` checks
 * the pairs and still keeps each name in the type.
 */
const neutrals = {
  Border_neutralMidLow: ['#E0E3EB', '#454C55'],
  Border_primraryHigh: ['#14171F', '#F8F9FB'],
  CaretDown_fill: ['#5B6777', '#B2B9C7'],
  CrossButton_bg: ['#F1F2F7', '#313131'],
  Fill_neutralMin: ['#FFFFFF', '#14171F'],
  Fill_neutralUltraLow: ['#F8F9FB', '#212121'],
  Fill_neutralLow: ['#F1F2F7', '#313131'],
  Fill_neutralMidLow: ['#E0E3EB', '#454C55'],
  Fill_neutralMid: ['#B2B9C7', '#5B6777'],
  Fill_neutralUltraHigh: ['#313131', '#E0E3EB'],
  Fill_neutralMax: ['#14171F', '#F8F9FB'],
  Icon_base: ['#14171F', '#F8F9FB'],
  Icon_neutralMin: ['#FFFFFF', '#14171F'],
  Icon_neutralMidHigh: ['#7B8997', '#B2B9C7'],
  Icon_neutralHigh: ['#5B6777', '#E0E3EB'],
  Icon_neutralUltraHigh: ['#313131', '#F1F2F7'],
  Icon_neutralMax: ['#14171F', '#FFFFFF'],
  Text_neutralMid: ['#7B8997', '#B2B9C7'],
  Text_neutralMidHigh: ['#5B6777', '#E0E3EB'],
  Text_neutralHigh: ['#454C55', '#F1F2F7'],
  Text_neutralUltraHigh: ['#313131', '#F8F9FB'],
  Text_neutralMax: ['#14171F', '#FFFFFF'],
  Modal_title_text_color: ['#14171F', '#FFFFFF'],
  neutralMidLow: ['#E0E3EB', '#454C55'],
  vehicle_number_primary_color: ['#14171F', '#FFFFFF'],
  white100: ['#F8F8F8', '#212121'],
} satisfies Pairs<string>;

/**
 * These keep their hue in both themes and mostly change in brightness. No brand sets them, so
 * corvane and ferrox show the same ones.
 */
const signals = {
  Fill_infoLow: ['#E8F1FF', '#1C2B44'],
  Fill_negativeHigh: ['#EA4848', '#FF5F5F'],
  Fill_negativeLow: ['#FFEDED', '#3F1E22'],
  Fill_orange: ['#F78118', '#FF9F5F'],
  Fill_positiveLow: ['#EAF6EE', '#163524'],
  Fill_positiveWarm: ['#E3FFE5', '#1C4B34'],
  Fill_redHigh: ['#E1405D', '#FF5F5F'],
  Fill_sunYellow: ['#FFD506', '#FFD506'],
  Fill_warningHigh: ['#FBA704', '#FDCB6B'],
  Fill_warningLow: ['#FFF5E3', '#3A3018'],
  Fill_yellowMid: ['#FDCB6B', '#FDCB6B'],
  Icon_positive: ['#14A255', '#34C759'],
  Text_LinkBlue: ['#016ACD', '#6FB1FF'],
  Text_info: ['#016ACD', '#6FB1FF'],
  Text_negativeHigh: ['#C9252B', '#FF8080'],
  Text_positive: ['#0C772B', '#5BD985'],
  Text_warning: ['#8A5A00', '#FDCB6B'],
} satisfies Pairs<string>;

/** A rating's background, from the worst mood to the best. */
const feedbackGradients = {
  FeedbackGradient1: ['#FFEDED', '#3F1E22'],
  FeedbackGradient2: ['#FEF2E7', '#3B2A1C'],
  FeedbackGradient3: ['#FFF5E3', '#3A3018'],
  FeedbackGradient4: ['#FFFAF1', '#33301F'],
  FeedbackGradient5: ['#EAF6EE', '#163524'],
  FeedbackGradient6: ['#DBFCEA', '#173D2A'],
  FeedbackGradient7: ['#E8F1FF', '#1C2B44'],
} satisfies Pairs<string>;

/** The colours of a brand: what is pressed, what is written on it, and what draws the eye. */
interface Brand {
  /**
   * Fills buttons and other things to press. It may change its hue between themes: rombu's is
   * '#14171F' in light and '#FFD506' in dark.
   */
  primary: readonly [light: string, dark: string];
  /**
   * Has to be readable on `primary` in the same theme, so the two are changed together.
   */
  onPrimary: readonly [light: string, dark: string];
  /**
   * Becomes `APP_THEME_COLOR`, among others.
   */
  accent: readonly [light: string, dark: string];
  /**
   * Used for the text of the floating waiting timer alone.
   */
  onAccent: readonly [light: string, dark: string];
  /**
   * A stronger accent that stands out from the background. In the dark theme that means lighter,
   * not darker: violet has '#5B21C9' and then '#C9B3FF'.
   */
  accentDark: readonly [light: string, dark: string];
  /**
   * A quiet background in the accent's hue, pale in light and deep in dark.
   */
  accentSurface: readonly [light: string, dark: string];
  /** Lies under dark letters in both themes. */
  accentFill: string;
}

/**
 * The same for both brands. `as const` keeps it a pair, since a plain `string[]` wouldn't fit
 * `Pairs`.
 */
const disabledFill = ['#E0E3EB', '#454C55'] as const;

/**
 * Spreads a brand's few colours over the names that screens read. Both brands go through it and so
 * have the same names, which lets one replace the other completely. A new name added here reaches
 * both. `Confirm_button_bg`, for example, takes `primary`: '#14171F' for rombu in light, '#823EFB'
 * for violet.
 */
const ofBrand = ({ primary, onPrimary, accent, onAccent, accentDark, accentSurface, accentFill }: Brand) => ({
  APP_THEME_COLOR: accent,
  APP_THEME_COLOR_SECONDARY: accentSurface,
  Button_Primary_Default_Text_Base: onPrimary,
  Button_Primary_Disabled_Fill_Base: disabledFill,
  Button_primary_default_fill_base: primary,
  Button_for_modes_bg: primary,
  Button_for_modes_text: onPrimary,
  Confirm_button_bg: primary,
  Confirm_button_text: onPrimary,
  Fill_accent: [accentFill, accentFill] as const,
  Fill_primaryMin: accentSurface,
  Estimate_border: primary,
  Floating_Waiting_Timer_Text_Color: onAccent,
  Gradiant_color: accent,
  HomeScreen_accent: accentDark,
  HomeScreen_accent_border: accent,
  HomeScreen_accent_dark: accentDark,
  HomeScreen_accent_surface: accentSurface,
  HomeScreen_dark_surface: primary,
  HomeScreen_fav_home_accent: accentDark,
  HomeScreen_fav_work_accent: accentDark,
  LiveTabEllipse_color: accent,
  Modal_primary_button_bg_color: primary,
  Modal_primary_button_text_color: onPrimary,
  NavBarItem_active_color: primary,
  PickupInstructions_pill_border_color: accent,
  SlideButton_Primary_Default_Fill_Base: primary,
  SlideButton_Primary_Disabled_Text_Base: onPrimary,
  TrackingModal_Button_Color: primary,
  Your_Referral_Code_Text_color: accentDark,
  choose_category_button_bg: primary,
  choose_category_button_text: onPrimary,
  favourites_confirm_button_bg: primary,
  favourites_confirm_button_text: onPrimary,
  marked_date_selected_bg: primary,
  share_card_bg_color: primary,
  slider_primary: primary,
  slider_secondary: accentSurface,
  view_ticket_bg: primary,
  view_ticket_text: onPrimary,
  where_you_going_bg: primary,
  where_you_going_text: onPrimary,
});

/**
 * Part of the default colours, so it shows in each edition without an override of its own.
 */
const rombuBrand = ofBrand({
  primary: ['#14171F', '#FFD506'],
  onPrimary: ['#FFFFFF', '#14171F'],
  accent: ['#FFD506', '#FFD506'],
  onAccent: ['#14171F', '#14171F'],
  accentDark: ['#8A5A00', '#FFD506'],
  accentSurface: ['#FFFAF1', '#33301F'],
  accentFill: '#FFD506',
});

/**
 * Reaches the editions corvane and ferrox through the overrides in raw-config.ts.
 */
const violetBrand = ofBrand({
  primary: ['#823EFB', '#AE89FF'],
  onPrimary: ['#FFFFFF', '#14171F'],
  accent: ['#823EFB', '#AE89FF'],
  onAccent: ['#FFFFFF', '#14171F'],
  accentDark: ['#5B21C9', '#C9B3FF'],
  accentSurface: ['#F3EDFF', '#2B2140'],
  accentFill: '#D5C2FF',
});

/** One of the two themes. */
const theme = <Name extends string>(pairs: Pairs<Name>, side: 0 | 1) =>
  Object.fromEntries(
    Object.entries<readonly string[]>(pairs).map(([name, pair]) => [name, pair[side]]),
  ) as Record<Name, string>;
/**
 * Splits pairs into one flat record for each theme: `Fill_infoLow` becomes '#E8F1FF' under `light`
 * and '#1C2B44' under `dark`.
 */
const bothThemes = <Name extends string>(pairs: Pairs<Name>) => ({
  light: theme(pairs, 0),
  dark: theme(pairs, 1),
});

/**
 * The full set of names, over which `resolveConfig` lays the overrides. The four groups share no
 * name. If one were repeated, the last group would win without an error.
 */
export const defaultThemeColors = bothThemes({
  ...neutrals,
  ...signals,
  ...feedbackGradients,
  ...rombuBrand,
});
/**
 * Holds the brand's names only. Neutrals, signals and gradients come from the default colours when
 * the two are merged.
 */
export const violetThemeColors = bothThemes(violetBrand);

/**
 * 'light' or 'dark', the key by which `resolveConfig` picks a side.
 */
export type ThemeName = keyof typeof defaultThemeColors;
/**
 * Both themes have the same names, so this is one record of strings whichever is picked.
 */
export type ThemeColors = (typeof defaultThemeColors)[ThemeName];
