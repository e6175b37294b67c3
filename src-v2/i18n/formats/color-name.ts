import { defineTexts } from '../define-texts';
import type { TranslationArg } from '../translation-args';

const colors = defineTexts({
  Beige: 'Beige',
  Black: 'Black',
  Blue: 'Blue',
  Brown: 'Brown',
  Cyan: 'Cyan',
  Green: 'Green',
  Grey: 'Grey',
  Magenta: 'Magenta',
  Orange: 'Orange',
  Pink: 'Pink',
  Purple: 'Purple',
  Red: 'Red',
  Silver: 'Silver',
  White: 'White',
  Yellow: 'Yellow',
});

/** A colour's name as the argument of a text: translated for the usual colours, else as it came. */
export function colorName(name: string): TranslationArg {
  const key = Object.values(colors).find(known => known.toLowerCase() === name.trim().toLowerCase());
  return key ? { type: 'TRANSLATION', key } : name;
}
