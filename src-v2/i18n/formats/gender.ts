/*
 * Turns a gender value into display text: a listed value goes through the translations, while an
 * unlisted one is split at its underscores and passed to `capitalized` word by word.
 */
import type { TextKey } from '../english';
import { getTranslationString } from '../translate';
import { capitalized } from './capitalized';

const words: Partial<Record<string, TextKey>> = {
  MALE: 'Male',
  FEMALE: 'Female',
  OTHER: 'Other',
  NON_BINARY: 'NonBinary',
  UNKNOWN: 'Prefernottosay',
  PREFER_NOT_TO_SAY: 'Prefernottosay',
};

/** A gender as the backend names it, in the rider's words. */
export function translateGender(gender?: string | null): string {
  if (!gender) return '';
  const word = words[gender];
  return word ? getTranslationString(word) : gender.toLowerCase().split('_').map(capitalized).join(' ');
}
