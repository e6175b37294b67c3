import { defineTexts } from '@/i18n/define-texts';
import { colorName } from '@/i18n/formats/color-name';
import { getTranslationString as t } from '@/i18n/translate';
import { getMetroLineColorName } from './line-colors';

const texts = defineTexts({ NamedLine: '{0} Line' });

/** A metro line's name as the argument of a text, from its colour's name or hex text. */
export const getMetroLineTranslationArg = (lineColor = '') =>
  colorName(getMetroLineColorName(lineColor)?.replace(/\s+line$/i, '') ?? '');

/** "Purple Line", in the rider's language. */
export const metroLineName = (lineColor: string) =>
  t(texts.NamedLine, [getMetroLineTranslationArg(lineColor)]);
