// Prints our time over minisearch's, on the mock's large network: for "typing" or for "building".
import MiniSearch from 'minisearch';
import { snapshotOf } from '../../src-v2/devtools/mock-backend/transit/answers/snapshot';
import { unpackTransit } from '../../src-v2/devtools/mock-backend/transit/network/bangalore-network';
import packed from '../../src-v2/devtools/mock-backend/transit/network/bangalore-transit.json';
import { enlarged } from '../../src-v2/devtools/mock-backend/transit/network/large-network';
import { makeNetwork } from '../../src-v2/devtools/mock-backend/transit/network/network';
import { misspeller } from '../../src-v2/testing/misspelling';
import { foldedWords } from '../../src-v2/transit/network/search/folding';
import { searchDocumentsOf } from '../../src-v2/transit/network/search/search-documents';
import { buildTransitSearchIndex } from '../../src-v2/transit/network/search/search-index';
import { searchTransitIndex } from '../../src-v2/transit/network/search/search-transit-index';
import { fastest } from './fastest';

const RUNS = 30;

const { docs } = searchDocumentsOf(snapshotOf(makeNetwork(enlarged(unpackTransit(packed))), 'bench'), false);
if (docs.length < 11_990) throw new Error(`Only ${docs.length} stops and routes`);

const { misspell, sample } = misspeller(1);
/**
 * Every third name is misspelled, then each name becomes the texts a rider passes through while
 * typing it: "Hoodi" gives "H", "Ho", "Hoo", "Hood" and "Hoodi", so five searches.
 */
const keystrokes = sample(
  docs.map(({ title }) => title),
  30,
)
  .map((name, at) => (at % 3 === 0 ? misspell(name) : name))
  .flatMap(name => [...name].map((_, at) => name.slice(0, at + 1)));

function buildMiniSearch() {
  // Every word typed must match, as the start of a word or with edits up to a fifth of its length,
  // rounded: one for a word of six letters.
  const searchOptions = { prefix: true, fuzzy: 0.2, combineWith: 'AND' } as const;
  const mini = new MiniSearch({ fields: ['title', 'subtitle'], searchOptions });
  mini.addAll(docs);
  return mini;
}

function typingRatio() {
  // Both indexes are built before the clock starts, so only searching counts. One run searches for
  // all keystrokes in turn.
  const [index, mini] = [buildTransitSearchIndex(docs), buildMiniSearch()];
  const ours = fastest(
    () => keystrokes.map(text => searchTransitIndex(index, text, { limit: 20 }).length),
    RUNS,
  );
  return ours / fastest(() => keystrokes.map(text => mini.search(text).length), RUNS);
}

/** As at the app's start, when no word has been folded yet. */
function buildOurs() {
  // The folded words outlive a call, so without this each run after the first would find them
  // ready and look quicker than a cold start.
  foldedWords.clear();
  return buildTransitSearchIndex(docs);
}

const buildingRatio = () => fastest(buildOurs, RUNS) / fastest(buildMiniSearch, RUNS);

// Without an argument, or with any but "building", this measures typing. Below 1 means that ours
// is faster.
console.log(process.argv[2] === 'building' ? buildingRatio() : typingRatio());
