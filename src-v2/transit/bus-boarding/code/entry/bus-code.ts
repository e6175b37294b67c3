import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { asUrl, urlParser } from '@/links/parse-link';

const USUAL_LETTERS = 'ISJKL';
export const CODE_LENGTH = 5;

/** The letters with which the codes of this operator's buses begin. */
export function useCodeLetters() {
  const { otpKeypadCharactersV2, otpKeypadCharacters } = useAppSelector(selectAppConfig).uiConfig;
  return otpKeypadCharactersV2 || otpKeypadCharacters || USUAL_LETTERS;
}

/** What of a typed or pasted text can stand in a code: a letter of the set, then digits. */
export const toBusCode = (typed: string, letters: string) =>
  [...typed.toUpperCase().slice(0, CODE_LENGTH)]
    .filter((character, place) => (place === 0 ? letters.includes(character) : /\d/.test(character)))
    .join('');

export const isWholeCode = (code: string, letters: string) =>
  code.length === CODE_LENGTH && toBusCode(code, letters) === code && letters.includes(code.charAt(0));

/** The bus's code in the address that its QR code holds. */
export function extractFValue(scanned: string): string | undefined {
  const url = asUrl(scanned);
  const value = url && urlParser(url).queryParams.f;
  return typeof value === 'string' ? value : undefined;
}
