import { defineTexts } from '@/i18n/define-texts';
import { colorName } from '@/i18n/formats/color-name';
import { getTranslationString as t } from '@/i18n/translate';

const texts = defineTexts({ NamedLine: '{0} Line' });

/** A metro line's name as the argument of a text. */
export const getMetroLineTranslationArg = (lineColor = '') => colorName(lineColor.replace(/\s+line$/i, ''));

/** "Purple Line", in the rider's language. */
export const metroLineName = (lineColor: string) =>
  t(texts.NamedLine, [getMetroLineTranslationArg(lineColor)]);
