import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';

/**
 * From the ground up. A room imports only from lower floors; two rooms of one floor don't know each other.
 */
const floors = [
  ['platform', 'api'],
  ['app'],
  ['config'],
  ['i18n'],
  ['design'],
  ['maps', 'links'],
  ['places'],
  ['payments'],
  ['auth'],
  ['notifications'],
  ['booking'],
  ['support'],
  ['chat'],
  ['safety'],
  ['offers'],
  ['ride'],
  ['transit'],
  ['events'],
  ['profile'],
  ['home'],
  ['history'],
  ['devtools'],
  ['shell'],
  ['testing'],
];

/**
 * The floors of the two largest rooms: facts below, what follows from them in the middle, screens above.
 * Their own `*-screens.ts` are the roof: they lead to all, and nobody in the room imports them.
 */
const floorsWithin: Record<string, string[][]> = {
  ride: [
    ['shared'],
    ['preferences', 'pickup-note'],
    ['search'],
    ['fares'],
    ['driver'],
    ['lifecycle'],
    ['tracking', 'booking'],
    ['stage'],
    ['banners', 'floating'],
    ['safety'],
    ['after'],
    ['trip'],
    ['later'],
    ['choose-ride'],
    ['pickup-gates'],
  ],
  transit: [
    ['modes'],
    ['endpoints'],
    ['legs'],
    ['network'],
    ['buses'],
    ['timetable'],
    ['search', 'preferences'],
    ['journey'],
    ['tickets', 'passes', 'feedback'],
    ['live'],
    ['booking'],
    ['bus-boarding'],
    ['ticket-screens'],
    ['bus-tracking', 'pass-screens'],
    ['single-tickets'],
    ['planning'],
    ['shuttle'],
    ['live-screens'],
    ['completion'],
  ],
};

const sources = resolve(__dirname, '..', 'src-v2');

const roomOf = (path = '') => path.split('/')[0] ?? '';
const floorOf = (room: string) => floors.findIndex(rooms => rooms.includes(room));

/** Every import of the app's own code, however it is written, as a path within `src-v2/`. */
const importsOf = (file: string) =>
  [
    ...readFileSync(join(sources, file), 'utf8').matchAll(
      /\b(?:from|import|require)\s*\(?\s*'(@|\.\.?)\/([^']+)'/g,
    ),
  ].map(([, start = '', path = '']) =>
    start === '@' ? path : relative(sources, resolve(sources, dirname(file), start, path)),
  );

const files = (readdirSync(sources, { recursive: true }) as string[]).filter(
  file => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file),
);

test('each room imports only from lower floors', () => {
  const strangers = files.filter(file => file.includes('/') && floorOf(roomOf(file)) < 0);
  const trespasses = files.flatMap(file =>
    importsOf(file)
      .filter(target => roomOf(target) !== roomOf(file) && floorOf(roomOf(target)) >= floorOf(roomOf(file)))
      .map(target => `${file} → ${target}`),
  );
  expect({ strangers, trespasses }).toEqual({ strangers: [], trespasses: [] });
});

/**
 * A room's own files are its ground, but for its `*-screens.ts`. Those and `spare/`, which
 * nothing reads, may import all.
 */
function floorWithin(path: string) {
  const [room = '', folder = '', ...rest] = path.split('/');
  if (folder === 'spare') return Number.POSITIVE_INFINITY;
  if (rest.length === 0) return /-screens(\.ts)?$/.test(folder) ? Number.POSITIVE_INFINITY : 0;
  return 1 + (floorsWithin[room] ?? []).findIndex(folders => folders.includes(folder)) || Number.NaN;
}

const folderOf = (path: string) => path.split('/').slice(0, 2).join('/');
const isGround = (path: string) => floorWithin(path) === 0;

test.each(Object.keys(floorsWithin))('inside `%s/`, each folder imports only from lower floors', room => {
  const inside = files.filter(file => roomOf(file) === room);
  const strangers = inside.filter(file => Number.isNaN(floorWithin(file)));
  const trespasses = inside.flatMap(file =>
    importsOf(file)
      .filter(target => roomOf(target) === room && folderOf(target) !== folderOf(file))
      .filter(target => !(isGround(file) && isGround(target)))
      .filter(target => floorWithin(target) >= floorWithin(file))
      .map(target => `${file} → ${target}`),
  );
  expect({ strangers, trespasses }).toEqual({ strangers: [], trespasses: [] });
});

test('the home sheet is moved by `gotoStage`, which keeps it at a running search', () => {
  const movers = files.filter(
    file =>
      !file.startsWith('app/') && /\bsetBottomSheetStage\(/.test(readFileSync(join(sources, file), 'utf8')),
  );
  expect(movers).toEqual([]);
});

test('whether a ride is being booked is asked with `selectIsBeingBooked` or `searchPhase`', () => {
  const readers = files.filter(
    file =>
      !file.startsWith('ride/search/record/') &&
      /\bestimatesStarted\b/.test(readFileSync(join(sources, file), 'utf8')),
  );
  expect(readers).toEqual([]);
});

test('which journey is followed is decided in `followed-journey.ts`, which is told what has happened', () => {
  const deciders = files.filter(
    file =>
      file !== 'transit/live/followed-journey.ts' &&
      /\b(setLiveJourneyId|liveJourneyActions\.setStage)\(/.test(readFileSync(join(sources, file), 'utf8')),
  );
  expect(deciders).toEqual([]);
});
