/*
 * Turns stations and routes into the lookup tables that a transit search reads. Each document is
 * folded, split into words and given the next free number. That number is then filed under its
 * words, whole title, acronym, code and three-letter grams. The tables hold numbers alone, so a
 * hit is resolved through `docs`. Building at once and building in chunks share the same adding
 * step, which relies on documents being added one after another in ascending order.
 */
import { acronymOf, foldTransliteration, normalizeCode, tokenize } from './folding';
import { type DocList, emptyNode, insertToken, type TrieNode } from './trie';

export interface TransitSearchDoc {
  id: string;
  kind: 'station' | 'route';
  title: string;
  subtitle: string;
  vehicleType: string;
  popularity: number;
  lat?: number;
  lon?: number;
  /** A code by which riders know a station. */
  code?: string;
  /**
   * When false, the subtitle is indexed as empty text, so it yields no grams.
   */
  searchableSubtitle: boolean;
}

export interface IndexEntry {
  doc: TransitSearchDoc;
  foldedTitle: string;
  foldedSubtitle: string;
  tokens: string[];
  acronym: string;
  normalizedCode: string;
  facet: string;
  /** From 0 to 1. */
  popularityScore: number;
}

/** A document's number is its place in `docs`. */
export interface TransitSearchIndex {
  docs: IndexEntry[];
  trie: TrieNode;
  exactTokenIndex: Map<string, DocList>;
  exactTitleIndex: Map<string, DocList>;
  acronymIndex: Map<string, DocList>;
  codeIndex: Map<string, DocList>;
  trigramIndex: Map<number, DocList>;
}

export const facetOf = (kind: TransitSearchDoc['kind'], vehicleType: string) => `${kind}:${vehicleType}`;

export const GRAM_LENGTH = 3;
/**
 * Three letters of 10 bits fill 30 bits, the width of the outer mask in `nextGram`; 0x3ff is one
 * letter's width. Changing either constant means changing both masks.
 */
export const BITS_PER_LETTER = 10;

/**
 * Moves a window of three characters one character on. Grams are numbers, which spares a string for each; the rare
 * two grams that share a number only add a candidate that its test then drops.
 */
export const nextGram = (gram: number, text: string, at: number) =>
  ((gram << BITS_PER_LETTER) | (text.charCodeAt(at) & 0x3ff)) & 0x3fffffff;

/** Tells whether the key is new. */
function addTo<Key>(lists: Map<Key, DocList>, key: Key, doc: number) {
  // Looking at the last number is enough to avoid duplicates, because one document is finished
  // before the next begins. "aaaa" yields the gram "aaa" twice, but its document is listed once.
  const list = lists.get(key);
  if (!list) lists.set(key, [doc]);
  else if (list[list.length - 1] !== doc) list.push(doc);
  return !list;
}

function addTrigrams(grams: Map<number, DocList>, text: string, doc: number) {
  // The first two characters only fill the window: "abcd" adds "abc" and "bcd", and a text shorter
  // than three characters adds nothing.
  let gram = 0;
  for (let at = 0; at < text.length; at++) {
    gram = nextGram(gram, text, at);
    if (at >= GRAM_LENGTH - 1) addTo(grams, gram, doc);
  }
}

function startIndex(docs: readonly TransitSearchDoc[]) {
  const index: TransitSearchIndex = {
    docs: [],
    trie: emptyNode(),
    exactTokenIndex: new Map(),
    exactTitleIndex: new Map(),
    acronymIndex: new Map(),
    codeIndex: new Map(),
    trigramIndex: new Map(),
  };
  // Taken from the whole list before anything is added, so chunking doesn't alter the scores. With
  // a highest popularity of 99, a document with 9 scores ln 10 / ln 100 = 0.5. If none is above 0,
  // the divisor is 0 and so is each score, which avoids dividing by zero.
  const divisor = Math.log1p(docs.reduce((most, doc) => Math.max(most, doc.popularity), 0));

  function add(doc: TransitSearchDoc) {
    const number = index.docs.length;
    const foldedTitle = foldTransliteration(doc.title);
    const foldedSubtitle = doc.searchableSubtitle ? foldTransliteration(doc.subtitle) : '';
    const tokens = tokenize(foldedTitle);
    const acronym = acronymOf(tokens);
    const normalizedCode = doc.code ? normalizeCode(doc.code) : '';
    for (const token of tokens) {
      const isNew = addTo(index.exactTokenIndex, token, number);
      // Passes on the very array that the map holds. A copy would leave the trie with the word's
      // first document alone.
      if (isNew) insertToken(index.trie, token, index.exactTokenIndex.get(token) ?? []);
    }
    addTo(index.exactTitleIndex, foldedTitle, number);
    if (acronym) addTo(index.acronymIndex, acronym, number);
    if (normalizedCode) addTo(index.codeIndex, normalizedCode, number);
    addTrigrams(index.trigramIndex, foldedTitle, number);
    addTrigrams(index.trigramIndex, foldedSubtitle, number);
    index.docs.push({
      doc,
      foldedTitle,
      foldedSubtitle,
      tokens,
      acronym,
      normalizedCode,
      facet: facetOf(doc.kind, doc.vehicleType),
      popularityScore: divisor && Math.log1p(Math.max(0, doc.popularity)) / divisor,
    });
  }
  return { index, add };
}

export function buildTransitSearchIndex(docs: readonly TransitSearchDoc[]): TransitSearchIndex {
  const { index, add } = startIndex(docs);
  docs.forEach(add);
  return index;
}

interface Chunking {
  chunkSize: number;
  yieldControl: () => Promise<void>;
  shouldAbort: () => boolean;
}

/** The same index, with a pause after each chunk so that taps and frames go on. Nothing when it was aborted. */
export async function buildTransitSearchIndexChunked(
  docs: readonly TransitSearchDoc[],
  { chunkSize, yieldControl, shouldAbort }: Chunking,
): Promise<TransitSearchIndex | undefined> {
  const { index, add } = startIndex(docs);
  // `chunkSize` must be above 0 for the loop to advance. With 250 documents and chunks of 100, it
  // pauses twice, before 100 and before 200.
  for (let from = 0; from < docs.length; from += chunkSize) {
    if (from > 0) {
      await yieldControl();
      // Asked only after a pause, as other code can't run during a chunk. A list that fits in one
      // chunk is therefore built without asking.
      if (shouldAbort()) return undefined;
    }
    docs.slice(from, from + chunkSize).forEach(add);
  }
  return index;
}
