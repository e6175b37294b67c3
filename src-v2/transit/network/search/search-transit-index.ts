/*
 * Ranks the documents of an index against a typed text. The text is folded once, then sources of
 * candidates are tried from cheap to costly, and each match is scored and offered to a short
 * sorted list. That list also steers the search, because its weakest score tells whether a further
 * tier is worth trying. A document is scored at most once, so the order of the searches matters.
 */
import type { LatLong } from '@/app/session/places';
import {
  collectInfixCandidates,
  readQuery,
  retrieveNearTitles,
  retrieveTypoCandidates,
  typoBudget,
  wordStartCandidates,
} from './candidates';
import {
  coverageOf,
  type MatchTier,
  numericBoundaryOf,
  priorOf,
  scoreOf,
  TIER_SCORES,
  tierOf,
} from './ranking';
import type { IndexEntry, TransitSearchDoc, TransitSearchIndex } from './search-index';
import type { DocList } from './trie';

export interface TransitSearchHit {
  doc: TransitSearchDoc;
  score: number;
  tier: MatchTier;
}

interface SearchOptions {
  limit?: number;
  /** Where the rider is: nearer stops rank higher. */
  origin?: LatLong;
  /** Keys made by `facetOf`. */
  facets?: ReadonlySet<string>;
}

/**
 * Equal scores are ordered by title; with equal titles too, the hit offered first stays ahead.
 */
const goesBefore = (doc: TransitSearchDoc, score: number, other: TransitSearchHit) =>
  score === other.score ? doc.title.localeCompare(other.doc.title) < 0 : score > other.score;

/** The best hits so far, in order. A single letter matches thousands, which are never all sorted. */
function bestHits(limit: number) {
  const hits: TransitSearchHit[] = [];
  return {
    hits,
    offer(doc: TransitSearchDoc, tier: MatchTier, score: number) {
      let at = hits.length;
      while (at > 0 && goesBefore(doc, score, hits[at - 1] as TransitSearchHit)) at--;
      // A full list whose last hit is better leaves the newcomer at `limit`, so it is dropped
      // without touching the array.
      if (at >= limit) return;
      hits.splice(at, 0, { doc, score, tier });
      if (hits.length > limit) hits.pop();
    },
    // Until the list is full the score to beat counts as 0. A tie with the tier's upper end still
    // passes, since the title may then decide.
    hasRoomFor: (tier: MatchTier) => (hits[limit - 1]?.score ?? 0) <= TIER_SCORES[tier].to,
  };
}

/**
 * The documents that match the text, best first. The costlier tiers are only
 * searched while they can still get in.
 */
export function searchTransitIndex(
  index: TransitSearchIndex,
  text: string,
  { limit = index.docs.length, origin, facets }: SearchOptions = {},
): TransitSearchHit[] {
  const query = readQuery(text);
  const { folded } = query;
  // Text such as " -. " folds to nothing and matches nothing.
  if (!folded) return [];
  const best = bestHits(limit);
  // One flag for each document number, shared by the searches below, so that a document found by
  // several lists is listed once.
  const isScored = new Uint8Array(index.docs.length);

  function unscored(doc: number): IndexEntry | undefined {
    const entry = index.docs[doc];
    return entry && !isScored[doc] && (!facets || facets.has(entry.facet)) ? entry : undefined;
  }

  function scoreMatches(lists: DocList[]) {
    for (const docs of lists) {
      for (const doc of docs) {
        const entry = unscored(doc);
        const tier = entry && tierOf(entry, query);
        // A candidate is merely a suspect until it gets a tier. One without a tier isn't marked,
        // so a later search may still score it as a typo.
        if (!entry || !tier) continue;
        isScored[doc] = 1;
        const title = entry.foldedTitle;
        const prior = priorOf(entry, origin);
        best.offer(
          entry.doc,
          tier,
          scoreOf(tier, prior, coverageOf(folded, title), numericBoundaryOf(folded, title)),
        );
      }
    }
  }

  function scoreTypos(distances: Map<number, number>, budget: number, isWholeTitle: boolean) {
    distances.forEach((distance, doc) => {
      const entry = unscored(doc);
      if (!entry) return;
      isScored[doc] = 1;
      // Trust falls with each edit but stays above 0 within the budget: with a budget of 2, one
      // edit leaves 2/3 and two edits leave 1/3.
      const trust = 1 - distance / (budget + 1);
      const coverage = isWholeTitle ? coverageOf(folded, entry.foldedTitle) * trust : 0;
      best.offer(entry.doc, 'typo', scoreOf('typo', priorOf(entry, origin) * trust, coverage, 1));
    });
  }

  scoreMatches(wordStartCandidates(index, query));
  if (best.hasRoomFor('infix')) scoreMatches(collectInfixCandidates(index, query));
  // Comparing with whole titles is kept for texts that have found nothing so far. What it finds is
  // marked and isn't scored again by words below.
  if (best.hits.length === 0) scoreTypos(retrieveNearTitles(index, query), typoBudget(folded), true);
  if (best.hasRoomFor('typo')) {
    const budget = query.tokens.reduce((sum, token) => sum + typoBudget(token), 0);
    scoreTypos(retrieveTypoCandidates(index, query), budget, false);
  }
  return best.hits;
}
