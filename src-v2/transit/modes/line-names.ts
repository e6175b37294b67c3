import { colorName } from '@/i18n/formats/color-name';

/** A metro line's name as the argument of a text. */
export const getMetroLineTranslationArg = (lineColor = '') => colorName(lineColor.replace(/\s+line$/i, ''));
