/*
 * Answers typed text with result items, using an index kept in this module for one snapshot at a
 * time. The index is either prepared in the background after launch or built on the spot by the
 * first search that needs it. Both ways store it under a key made from the snapshot, and a search
 * reuses it while the key stays the same. Hits are then turned back into their stations and
 * routes.
 */
import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { wait } from '@/app/async/wait';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { routeResult, type SearchResultItem, stationResult } from './result-items';
import { searchDocumentsOf } from './search-documents';
import { type SearchFilters, stationFilterOf } from './search-filters';
import {
  buildTransitSearchIndex,
  buildTransitSearchIndexChunked,
  type TransitSearchIndex,
} from './search-index';
import { searchTransitIndex } from './search-transit-index';

const RESULT_LIMIT = 20;
const CHUNK_SIZE = 400;
const LONGEST_WAIT_FOR_IDLE_MS = 1000;

type Subjects = ReturnType<typeof searchDocumentsOf>['subjectOf'];

/**
 * Documents with the same facet share kind and vehicle type, hence also the filter, so one entry
 * for each facet is enough.
 */
function withFacets(key: string, index: TransitSearchIndex, subjectOf: Subjects) {
  const filterByFacet = new Map(
    index.docs.map(({ facet, doc }) => [
      facet,
      doc.kind === 'route' ? ('Bus No.' as const) : stationFilterOf(doc.vehicleType),
    ]),
  );
  return { key, index, subjectOf, filterByFacet };
}

/** The index of the latest snapshot. Only one is kept. */
let built: ReturnType<typeof withFacets> | undefined;
/**
 * The key of the latest background build. Overwriting it is what tells an older build to stop.
 */
let prewarmingKey: string | undefined;

/**
 * Contents aren't compared: snapshots with the same version, counts and dedupe setting are taken
 * to be the same.
 */
const keyOf = (
  { publicTransportConfigVersion: version, routes, stations }: PublicTransportData,
  dedupe: boolean,
) => `${version}|${routes.length}|${stations.length}|dedupe:${dedupe}`;

async function whenAtRest() {
  await new Promise<void>(resolve => whenLaunchSettled(resolve));
  // Safari has no idle callbacks.
  if (typeof requestIdleCallback !== 'function') return;
  // The timeout keeps a busy app from putting the build off for longer than a second.
  await new Promise(resolve => requestIdleCallback(resolve, { timeout: LONGEST_WAIT_FOR_IDLE_MS }));
}

/** Builds the index in the background, so that the first letter typed doesn't have to wait for it. */
export async function prewarmTransitSearchIndex(data: PublicTransportData, dedupeStations = true) {
  const key = keyOf(data, dedupeStations);
  if (built?.key === key || prewarmingKey === key) return;
  prewarmingKey = key;
  // A build is pointless once a newer snapshot was asked for, or once a search has built this same
  // index in the meantime.
  const shouldAbort = () => prewarmingKey !== key || built?.key === key;
  try {
    await whenAtRest();
    if (shouldAbort()) return;
    const { docs, subjectOf } = searchDocumentsOf(data, dedupeStations);
    const index = await buildTransitSearchIndexChunked(docs, {
      chunkSize: CHUNK_SIZE,
      yieldControl: () => wait(0),
      shouldAbort,
    });
    // Asked again here because a build that fits into one chunk never asks by itself.
    if (index && !shouldAbort()) built = withFacets(key, index, subjectOf);
  } catch (error) {
    logger.error('[TransitSearch] Prewarm failed, falling back to on-demand build:', error);
  } finally {
    // An older build that ends late must leave the key of a newer one alone, or that one would
    // take itself for aborted.
    if (prewarmingKey === key) prewarmingKey = undefined;
  }
}

function indexOf(data: PublicTransportData, dedupeStations: boolean) {
  const key = keyOf(data, dedupeStations);
  if (built?.key === key) return built;
  const { docs, subjectOf } = searchDocumentsOf(data, dedupeStations);
  // This runs without pauses, so the search that needs a new index waits for the whole build.
  built = withFacets(key, buildTransitSearchIndex(docs), subjectOf);
  return built;
}

interface TransitSearch {
  data: PublicTransportData;
  searchText: string;
  filters: SearchFilters;
  /** The routes that still run today. */
  activeRouteIds?: ReadonlySet<string>;
  origin?: LatLong;
  dedupeStations?: boolean;
}

/** The stations and bus routes that match a typed text, best first. */
export function searchTransitWithTrieIndex(search: TransitSearch): SearchResultItem[] {
  const { data, searchText, filters, activeRouteIds, origin, dedupeStations = true } = search;
  if (!searchText.trim()) return [];
  const { index, subjectOf, filterByFacet } = indexOf(data, dedupeStations);
  // Facets without a known filter are let through whichever filters are chosen.
  const allowed = [...filterByFacet].filter(([, filter]) => !filter || filters.has(filter));
  // Undefined means no restriction, while an empty set lets nothing through. With "Destination"
  // alone, facets that have a filter of their own are left out.
  const facets = filters.size > 0 ? new Set(allowed.map(([facet]) => facet)) : undefined;

  return searchTransitIndex(index, searchText, { limit: RESULT_LIMIT, origin, facets }).flatMap(
    ({ doc, score }) => {
      const subject = subjectOf.get(doc);
      if (!subject) return [];
      // Routes have a `shortName` field and stations don't, which tells the two apart.
      return 'shortName' in subject
        ? routeResult(subject, score, activeRouteIds)
        : stationResult(subject, score);
    },
  );
}
