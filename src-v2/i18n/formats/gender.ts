import type { TextKey } from '../english';
import { getTranslationString } from '../translate';

const words: Partial<Record<string, TextKey>> = {
  MALE: 'Male',
  FEMALE: 'Female',
  OTHER: 'Other',
  NON_BINARY: 'NonBinary',
  UNKNOWN: 'Prefernottosay',
  PREFER_NOT_TO_SAY: 'Prefernottosay',
};

const capitalized = (word: string) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();

/** A gender as the backend names it, in the rider's words. */
export function translateGender(gender?: string | null): string {
  if (!gender) return '';
  const word = words[gender];
  return word ? getTranslationString(word) : gender.split('_').map(capitalized).join(' ');
}
