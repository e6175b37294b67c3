import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { Query } from './candidates';
import type { IndexEntry } from './search-index';

/**
 * The scores of each tier. They don't overlap, so popularity never lifts a worse match over a better one.
 * They are on the scale of `scoreTextMatch`, since the results are merged with places that have such scores.
 */
export const TIER_SCORES = {
  exact: { from: 0.97, to: 1 },
  codeExact: { from: 0.955, to: 0.965 },
  acronym: { from: 0.94, to: 0.95 },
  prefix: { from: 0.885, to: 0.935 },
  codePrefix: { from: 0.87, to: 0.88 },
  tokenPrefix: { from: 0.835, to: 0.865 },
  allTokens: { from: 0.805, to: 0.83 },
  infix: { from: 0.76, to: 0.8 },
  subtitle: { from: 0.735, to: 0.755 },
  typo: { from: 0.68, to: 0.73 },
};
export type MatchTier = keyof typeof TIER_SCORES;

const startsSomeToken = (tokens: readonly string[], text: string) =>
  tokens.some(token => token.startsWith(text));

/** The best way in which a document matches without a typing error. */
export function tierOf(entry: IndexEntry, { folded, tokens, code }: Query): MatchTier | undefined {
  if (entry.foldedTitle === folded) return 'exact';
  if (code && entry.normalizedCode === code) return 'codeExact';
  if (entry.acronym === folded) return 'acronym';
  if (entry.foldedTitle.startsWith(folded)) return 'prefix';
  if (code && entry.normalizedCode.startsWith(code)) return 'codePrefix';
  if (tokens.every(token => startsSomeToken(entry.tokens, token))) {
    return tokens.length === 1 ? 'tokenPrefix' : 'allTokens';
  }
  if (entry.foldedTitle.includes(folded)) return 'infix';
  return entry.foldedSubtitle.includes(folded) ? 'subtitle' : undefined;
}

const POPULARITY_WEIGHT = 0.6;
const CLOSENESS_WEIGHT = 0.4;
/** At this distance a stop counts as half as close as one next door. */
const CLOSENESS_SCALE_METRES = 3000;

/** How likely a document is meant before anything is typed, from 0 to 1. */
export function priorOf({ doc: { lat, lon }, popularityScore }: IndexEntry, origin: LatLong | undefined) {
  const closeness =
    origin && lat !== undefined && lon !== undefined
      ? CLOSENESS_SCALE_METRES / (CLOSENESS_SCALE_METRES + distanceMetres(origin, { lat, lon }))
      : 0;
  return popularityScore * POPULARITY_WEIGHT + closeness * CLOSENESS_WEIGHT;
}

/** How much of a title the query spells out. */
export const coverageOf = (query: string, title: string) =>
  Math.min(query.length, title.length) / Math.max(query.length, title.length);

const isDigit = (character: string | undefined) =>
  character !== undefined && character >= '0' && character <= '9';

/** 0 when the query ends in the middle of a number: "21" means 21G sooner than 210. */
export const numericBoundaryOf = (query: string, title: string) =>
  isDigit(query[query.length - 1]) && title.startsWith(query) && isDigit(title[query.length]) ? 0 : 1;

export function scoreOf(tier: MatchTier, prior: number, coverage: number, numericBoundary: number) {
  const { from, to } = TIER_SCORES[tier];
  return from + (to - from) * (0.4 * numericBoundary + 0.35 * coverage + 0.25 * prior);
}
