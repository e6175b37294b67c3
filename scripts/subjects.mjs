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

/** Tests beside a file or below; where there are none, those of the next folder up, as far as its room. */
function testsNear(file, tests) {
  if (tests.includes(file)) return [file];
  for (let folder = dirname(file); folder.includes('/'); folder = dirname(folder)) {
    const near = tests.filter(test => test.startsWith(`${folder}/`));
    if (near.length > 0) return near;
  }
  return [];
}

const testIdsIn = file =>
  existsSync(join(root, file))
    ? [...readFileSync(join(root, file), 'utf8').matchAll(/testID(?:=|: |=\{)['"]([^'"]+)['"]/g)].map(
        ([, id]) => id,
      )
    : [];

/** Journeys about a file's folder, or else about the next one up: those of `safety/sos/` have "sos" in their names. */
function journeysNear(file, journeys) {
  for (const folder of dirname(file).split('/').slice(1).reverse()) {
    const near = about([folder], journeys);
    if (near.length > 0) return near;
  }
  return [];
}

export function testsOfChanges(files) {
  const tests = allTests();
  return [...new Set(files.flatMap(file => testsNear(file, tests)))];
}

/** Journeys that have changed, use steps that have, are about a changed file's folder, or press what such a file shows. */
export function journeysOfChanges(files) {
  const sources = files.filter(file => file.startsWith('src-v2/'));
  const steps = files.filter(file => /^e2e\/.*(?<!\.spec)\.ts$/.test(file));
  const words = [...sources.flatMap(testIdsIn), ...steps.map(file => `/${basename(file, '.ts')}`)];
  const journeys = allJourneys();
  const near = sources.flatMap(file => journeysNear(file, journeys));
  return journeys.filter(journey => {
    const text = readFileSync(join(root, journey), 'utf8');
    return files.includes(journey) || near.includes(journey) || words.some(word => text.includes(`${word}'`));
  });
}
