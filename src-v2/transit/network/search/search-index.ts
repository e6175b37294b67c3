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

const facetOf = (kind: TransitSearchDoc['kind'], vehicleType: string) => `${kind}:${vehicleType}`;

export const GRAM_LENGTH = 3;
export const BITS_PER_LETTER = 10;

/**
 * Moves a window of three characters (a gram) one character on. A gram is a number, which costs less than a
 * text. Different grams seldom share a number, and a wrong candidate found that way is dropped later.
 */
export const nextGram = (gram: number, text: string, at: number) =>
  ((gram << BITS_PER_LETTER) | (text.charCodeAt(at) & 0x3ff)) & 0x3fffffff;

function listOf<Key>(lists: Map<Key, DocList>, key: Key, onNew?: (key: Key, list: DocList) => void) {
  let list = lists.get(key);
  if (!list) {
    list = [];
    lists.set(key, list);
    onNew?.(key, list);
  }
  return list;
}

function addTo(list: DocList, doc: number) {
  if (list.length === 0 || list[list.length - 1] !== doc) list.push(doc);
}

function addTrigrams({ trigramIndex }: TransitSearchIndex, text: string, doc: number) {
  for (let at = 0, gram = 0; at < text.length; at++) {
    gram = nextGram(gram, text, at);
    if (at >= GRAM_LENGTH - 1) addTo(listOf(trigramIndex, gram), doc);
  }
}

function foldTitle(title: string) {
  const tokens = tokenize(title);
  return { foldedTitle: tokens.join(' '), tokens, acronym: acronymOf(tokens) };
}

/** Names and addresses repeat: both sides of a road, all stops of a quarter. Each text is folded once. */
function onceForEach<Folded>(fold: (text: string) => Folded) {
  const known = new Map<string, Folded>();
  return (text: string) => {
    if (!known.has(text)) known.set(text, fold(text));
    return known.get(text) as Folded;
  };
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
  const divisor = Math.log1p(docs.reduce((most, doc) => Math.max(most, doc.popularity), 0));
  const titleOf = onceForEach(foldTitle);
  const subtitleOf = onceForEach(foldTransliteration);
  const addToTrie = (token: string, list: DocList) => insertToken(index.trie, token, list);

  function add(doc: TransitSearchDoc) {
    const number = index.docs.length;
    const { foldedTitle, tokens, acronym } = titleOf(doc.title);
    const foldedSubtitle = doc.searchableSubtitle ? subtitleOf(doc.subtitle) : '';
    const normalizedCode = doc.code ? normalizeCode(doc.code) : '';
    for (const token of tokens) addTo(listOf(index.exactTokenIndex, token, addToTrie), number);
    addTo(listOf(index.exactTitleIndex, foldedTitle), number);
    if (acronym) addTo(listOf(index.acronymIndex, acronym), number);
    if (normalizedCode) addTo(listOf(index.codeIndex, normalizedCode), number);
    addTrigrams(index, foldedTitle, number);
    addTrigrams(index, foldedSubtitle, number);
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

/**
 * The same index, with a pause after each chunk so that taps and frames go on. Nothing when it was aborted.
 */
export async function buildTransitSearchIndexChunked(
  docs: readonly TransitSearchDoc[],
  { chunkSize, yieldControl, shouldAbort }: Chunking,
): Promise<TransitSearchIndex | undefined> {
  const { index, add } = startIndex(docs);
  for (let from = 0; from < docs.length; from += chunkSize) {
    if (from > 0) {
      await yieldControl();
      if (shouldAbort()) return undefined;
    }
    docs.slice(from, from + chunkSize).forEach(add);
  }
  return index;
}
