/** Spellings of one name differ in many ways (Thippasandra, Tipasandra). Folding writes them all alike. */

type Rules = readonly (readonly [pattern: RegExp, replacement: string])[];

const ABBREVIATIONS = new Map([
  ['rd', 'road'],
  ['stn', 'station'],
  ['jn', 'junction'],
  ['jct', 'junction'],
  ['ngr', 'nagar'],
]);
const CONSONANTS: Rules = [
  [/([bcdgjkpstz])h+/g, '$1'],
  [/ck|q/g, 'k'],
  [/w/g, 'v'],
  [/x/g, 'ks'],
];
const VOWELS: Rules = [
  [/ee|\By/g, 'i'],
  [/oo/g, 'u'],
];
const RULES = [...CONSONANTS, ...VOWELS];
const DOUBLED = /([a-z])\1+/g;

const REMEMBERED_WORDS = 20_000;
export const foldedWords = new Map<string, string>();

function foldWord(word: string): string {
  let folded = foldedWords.get(word);
  if (folded !== undefined) return folded;
  folded = RULES.reduce(
    (text, [pattern, by]) => text.replace(pattern, by),
    ABBREVIATIONS.get(word) ?? word,
  ).replace(DOUBLED, '$1');
  if (foldedWords.size < REMEMBERED_WORDS) foldedWords.set(word, folded);
  return folded;
}

/**
 * Runs of Latin letters, of digits, or of the letters of another script. "500-D"
 * and "500d" give the same words.
 */
const WORDS = /[a-z]+|\d+|[\u00c0-\u1fff\u3040-\ud7ff]+/g;
const NEEDS_CLEANING = /[.'\u00c0-\uffff]/;
const ACCENTS_AND_APOSTROPHES = /[\u0300-\u036f]|['\u2019]/g;
/** The dot within initials: "M.G. Road" is "MG Road". */
const INITIAL_DOT = /\b([a-z])\.(?=[a-z]\b)/g;

const isNumber = (word: string | undefined) => word !== undefined && word < ':';

/** The folded words of a text. */
export function tokenize(text: string): string[] {
  let plain = text.toLowerCase();
  if (NEEDS_CLEANING.test(plain)) {
    plain = plain.normalize('NFD').replace(ACCENTS_AND_APOSTROPHES, '').replace(INITIAL_DOT, '$1');
  }
  const words: string[] = plain.match(WORDS) ?? [];
  // The letters after a bus number stay as they are: 500CH is another route than 500C.
  return words.map((word, at) => (word.length <= 2 && isNumber(words[at - 1]) ? word : foldWord(word)));
}

export const foldTransliteration = (text: string) => tokenize(text).join(' ');

/** "kbs" for Kempegowda Bus Station. Names of one word and names with numbers have none. */
export const acronymOf = (tokens: readonly string[]) =>
  tokens.length < 2 || tokens.some(isNumber)
    ? ''
    : tokens.reduce((initials, token) => initials + token[0], '');

export const normalizeCode = (code: string) => code.toLowerCase().replace(/[^a-z\d]/g, '');

/** A single letter or several words aren't meant as a station code. */
export const codeQueryOf = (query: string) => (/^[\w-]{2,}$/.test(query) ? normalizeCode(query) : '');
