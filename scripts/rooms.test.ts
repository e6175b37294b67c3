import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';

/** From the ground up. A room imports only from lower floors; two rooms of one floor don't know each other. */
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
