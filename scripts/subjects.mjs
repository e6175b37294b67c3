// Finds the tests and journeys of a subject, or those that belong to what has changed.
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { root } from './install.mjs';

const filesIn = folder =>
  existsSync(join(root, folder))
    ? readdirSync(join(root, folder), { recursive: true }).map(file => join(folder, file))
    : [];

const allTests = () =>
  ['src-v2', 'packages', 'scripts'].flatMap(filesIn).filter(file => /\.test\.tsx?$/.test(file));
const allJourneys = () => filesIn('e2e').filter(file => file.endsWith('.spec.ts'));

/** Jest and Playwright match whole paths, so in a checkout named "safety" they would run everything. */
const about = (subjects, files) =>
  files.filter(file => subjects.some(subject => file.toLowerCase().includes(subject.toLowerCase())));

export const testsOf = subjects => about(subjects, allTests());
export const journeysOf = subjects => about(subjects, allJourneys());

const git = (...args) =>
  spawnSync('git', args, { cwd: root, encoding: 'utf8' }).stdout.split('\0').filter(Boolean);

/** What isn't committed yet, or else the last commit's files. */
export function changedFiles() {
  const files = [
    ...git('diff', '--name-only', '-z', 'HEAD'),
    ...git('ls-files', '--others', '--exclude-standard', '-z'),
  ];
  return files.length > 0 ? files : git('diff', '--name-only', '-z', 'HEAD~1');
}

const textOf = file => (existsSync(join(root, file)) ? readFileSync(join(root, file), 'utf8') : '');

/** The test ids of what the files show, as tests and journeys write them. */
const testIdsIn = files =>
  files
    .filter(file => !/\.(test|spec)\.tsx?$/.test(file))
    .flatMap(file => [...textOf(file).matchAll(/testID(?:=|: |=\{)['"]([^'"]+)['"]/g)])
    .map(([, id]) => `${id}'`);

const mentions = (file, words) => {
  const text = words.length > 0 ? textOf(file) : '';
  return words.some(word => text.includes(word));
};

const withoutEnding = file => file.replace(/(\.(web|android))?\.tsx?$/, '');

/** What a test imports of the app, without endings. */
const importsOf = test =>
  [...textOf(test).matchAll(/'(@|\.\.?)\/([^'\n]+)'/g)].map(([, start, path]) =>
    start === '@' ? join('src-v2', path) : join(dirname(test), start, path),
  );

/** Tests that import one of the files. */
function testsWith(files, tests) {
  const changed = files.map(withoutEnding);
  return changed.length > 0 ? tests.filter(test => importsOf(test).some(path => changed.includes(path))) : [];
}

/**
 * Tests beside a file or below; where there are none, those of the next folder up, as far as its room. Below
 * a room's own folder are all of its tests, so of these only the ones beside the file count.
 */
function testsNear(file, tests) {
  const room = file.split('/').slice(0, 2).join('/');
  if (dirname(file) === room) return tests.filter(test => dirname(test) === room);
  for (let folder = dirname(file); folder.includes('/'); folder = dirname(folder)) {
    const near = tests.filter(test => test.startsWith(`${folder}/`));
    if (near.length > 0) return near;
  }
  return [];
}

const isAbout = (journey, folder) => `-${basename(journey, '.spec.ts')}-`.includes(`-${folder}-`);

/**
 * Journeys about a file's folder, or else about the next one up: those of `safety/sos/` have the word "sos"
 * in their names. The one that is named like the room goes with them.
 */
function journeysNear(file, journeys) {
  const [room, ...folders] = dirname(file).split('/').slice(1);
  const folder = [...folders.reverse(), room].find(each => journeys.some(journey => isAbout(journey, each)));
  return journeys.filter(journey => isAbout(journey, folder) || basename(journey) === `${room}.spec.ts`);
}

/**
 * What a change anywhere in the app can break: the order of the rooms, screens that wait for an
 * answer, and the translations, which have to be whole.
 */
const testsOfAllCode = [
  'scripts/rooms.test.ts',
  'scripts/late-screens.test.ts',
  'src-v2/devtools/translations/translations.test.ts',
];

/**
 * Tests that have changed, import a changed file, stand near it, press what it shows,
 * or read all of the app's code.
 */
export function testsOfChanges(files, tests = allTests()) {
  const unchanged = tests.filter(test => !files.includes(test));
  const changedCode = files.filter(file => !tests.includes(file));
  const near = [
    ...testsWith(changedCode, unchanged),
    ...changedCode.flatMap(file => testsNear(file, unchanged)),
  ];
  if (changedCode.some(file => file.startsWith('src-v2/'))) near.push(...testsOfAllCode);
  const ids = testIdsIn(files);
  return tests.filter(test => files.includes(test) || near.includes(test) || mentions(test, ids));
}

/**
 * Journeys that have changed, use steps that have, are about a changed file's folder,
 * or press what such a file shows.
 */
export function journeysOfChanges(files, journeys = allJourneys()) {
  const sources = files.filter(file => file.startsWith('src-v2/'));
  const steps = files.filter(file => /^e2e\/.*(?<!\.spec)\.ts$/.test(file));
  const words = [...testIdsIn(sources), ...steps.map(file => `/${basename(file, '.ts')}'`)];
  const near = sources.flatMap(file => journeysNear(file, journeys));
  return journeys.filter(
    journey => files.includes(journey) || near.includes(journey) || mentions(journey, words),
  );
}
