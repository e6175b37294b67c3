import { digitsOf } from '@/i18n/formats/digits';
import { CODE_LENGTH } from './use-code-verification';

/**
 * The code after the field's text has changed. A longer text was pasted or filled in by the phone: its last
 * digits count, unless it begins with the code that is there already.
 */
export function codeAfterChange(text: string, code: string): string {
  const digits = digitsOf(text);
  if (text.length <= CODE_LENGTH) return digits;
  return digits.slice(0, CODE_LENGTH) === code ? code : digits.slice(-CODE_LENGTH);
}
