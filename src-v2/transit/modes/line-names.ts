import { defineTexts } from '@/i18n/define-texts';
import type { TranslationArg } from '@/i18n/translation-args';

const lineNames = defineTexts({ Blue: 'Blue', Green: 'Green', Purple: 'Purple' });

/** A metro line's name as the argument of a text: translated for the usual colours, else as it came. */
export function getMetroLineTranslationArg(lineColor = ''): TranslationArg {
  const name = lineColor.replace(/\s+line$/i, '');
  const key = Object.values(lineNames).find(known => known.toLowerCase() === name.toLowerCase());
  return key ? { type: 'TRANSLATION', key } : name;
}
