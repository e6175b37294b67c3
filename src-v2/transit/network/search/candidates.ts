import { boundedEditDistance } from './edit-distance';
import { codeQueryOf, tokenize } from './folding';
import { BITS_PER_LETTER, GRAM_LENGTH, nextGram, type TransitSearchIndex } from './search-index';
import { collectPrefixCandidates, collectWithinDistance, type DocList } from './trie';

export interface Query {
  folded: string;
  tokens: string[];
  code: string;
}

export function readQuery(text: string): Query {
  const tokens = tokenize(text);
  return { folded: tokens.join(' '), tokens, code: codeQueryOf(text.trim()) };
}

/** How many typing errors a word of this length may hold. */
export const typoBudget = ({ length }: string) => (length < 5 ? 0 : length < 9 ? 1 : 2);

const sizeOf = (lists: DocList[]) => lists.reduce((sum, list) => sum + list.length, 0);

function collectCodeCandidates({ codeIndex }: TransitSearchIndex, code: string): DocList[] {
  const lists: DocList[] = [];
  if (!code) return lists;
  codeIndex.forEach((docs, known) => {
    if (known.startsWith(code)) lists.push(docs);
  });
  return lists;
}

/** Documents that may match from the start of a word: those with the rarest word, since all must match. */
export function wordStartCandidates(index: TransitSearchIndex, { folded, tokens, code }: Query): DocList[] {
  const byRarestToken = tokens
    .map(token => collectPrefixCandidates(index.trie, token))
    .reduce((rarest, lists) => (sizeOf(lists) < sizeOf(rarest) ? lists : rarest));
  return [
    index.exactTitleIndex.get(folded) ?? [],
    index.acronymIndex.get(folded) ?? [],
    ...collectCodeCandidates(index, code),
    ...byRarestToken,
  ];
}

/** For each gram of the text, the documents that hold it. */
function gramLists({ trigramIndex }: TransitSearchIndex, text: string): DocList[] {
  const lists: DocList[] = [];
  for (let at = 0, gram = 0; at < text.length; at++) {
    gram = nextGram(gram, text, at);
    if (at >= GRAM_LENGTH - 1) lists.push(trigramIndex.get(gram) ?? []);
  }
  return lists;
}

function gramsContaining({ trigramIndex }: TransitSearchIndex, text: string): DocList[] {
  const wanted = text.split('').reduce((gram, _, at) => nextGram(gram, text, at), 0);
  const mask = (1 << (BITS_PER_LETTER * text.length)) - 1;
  const lists: DocList[] = [];
  trigramIndex.forEach((docs, gram) => {
    for (let shift = 0; shift <= GRAM_LENGTH - text.length; shift++) {
      if (((gram >> (shift * BITS_PER_LETTER)) & mask) === wanted) lists.push(docs);
    }
  });
  return lists;
}

/** Documents that may contain the query anywhere: those with its rarest gram, since all must match. */
export function collectInfixCandidates(index: TransitSearchIndex, { folded }: Query): DocList[] {
  if (folded.length < GRAM_LENGTH) return gramsContaining(index, folded);
  return [gramLists(index, folded).reduce((rarest, docs) => (docs.length < rarest.length ? docs : rarest))];
}

/**
 * Documents that have, for each word of the query, a word within its typo budget;
 * with the sum of the distances.
 */
export function retrieveTypoCandidates(index: TransitSearchIndex, { tokens }: Query): Map<number, number> {
  if (!tokens.some(token => typoBudget(token) > 0)) return new Map();
  const exactWords = tokens.filter(token => typoBudget(token) === 0);
  if (!exactWords.every(word => index.exactTokenIndex.has(word))) return new Map();

  let found: Map<number, number> | undefined;
  for (const token of tokens.filter(token => typoBudget(token) > 0)) {
    const near = collectWithinDistance(index.trie, token, typoBudget(token));
    const kept = new Map<number, number>();
    near.forEach((distance, doc) => {
      const isCandidate = found?.has(doc) ?? exactWords.every(word => index.docs[doc]?.tokens.includes(word));
      if (isCandidate) kept.set(doc, distance + (found?.get(doc) ?? 0));
    });
    found = kept;
    if (found.size === 0) break;
  }
  return found ?? new Map();
}

const numbersIn = (text: string) => text.match(/\d+/g) ?? [];

/** A wrong number is no slip: "17th Main Road" is another road than "27th Main Road". */
const hasNumbersOf = (title: string, query: string) =>
  numbersIn(query).every(wanted => numbersIn(title).some(known => known.startsWith(wanted)));

const SLIPS = { swaps: true, asPrefix: true };
/** How many grams one typing error can change at most: two swapped letters change four. */
const GRAMS_PER_SLIP = 4;

/**
 * Titles that begin like the query as a whole, but for a slip; with their distances. This finds
 * what matching word by word can't: an error in a short word or in a half-typed one, swapped
 * letters, a blank too many or too few.
 */
export function retrieveNearTitles(index: TransitSearchIndex, { folded }: Query): Map<number, number> {
  const budget = typoBudget(folded);
  const distances = new Map<number, number>();
  if (budget === 0) return distances;
  const lists = gramLists(index, folded);
  const needed = Math.max(1, lists.length - GRAMS_PER_SLIP - budget + 1);
  const sharedGrams = new Uint16Array(index.docs.length);
  for (const docs of lists) {
    for (const doc of docs) {
      if (++(sharedGrams[doc] as number) !== needed) continue;
      const title = index.docs[doc]?.foldedTitle ?? '';
      const distance = boundedEditDistance(folded, title, budget, SLIPS);
      if (distance <= budget && hasNumbersOf(title, folded)) distances.set(doc, distance);
    }
  }
  return distances;
}
