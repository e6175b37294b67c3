/** The face of the transit home's texts. */
export const HOME_FONT_FAMILY = 'PaceSans-Semibold';
