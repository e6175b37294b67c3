// Runs the browser journeys on the web export and reads their report.
import { join } from 'node:path';
import { workersFor } from './free-cores.mjs';
import { root, runBeside } from './install.mjs';

/** Some journeys walk through a release that talks to a server. */
export const releaseForJourneys = [
  'node',
  ['scripts/build.mjs', 'real-server'],
  { ENV_FILE: 'e2e/real-server.env' },
];

/** Starting the app keeps more than one core busy, looking at it less than one. */
const CORES_OF_A_JOURNEY = 1.15;

export const workersForJourneys = () => workersFor(CORES_OF_A_JOURNEY);

/** Runs the given journeys, or all. A few files get two workers, which leaves room for other checkouts. */
export async function runJourneys(chromium, files = [], options = [], workersForAll = undefined) {
  const workers = files.length > 0 ? 2 : (workersForAll ?? (await workersForJourneys()));
  const args = ['test', `--workers=${workers}`, ...files.map(file => join(root, file)), ...options];
  return runBeside('playwright', args, { CHROMIUM_PATH: chromium });
}

export const needRelease = files => files.some(file => /real-server|editions/.test(file));

/** The journeys of a report that failed at first and passed at their second try. */
export const flakyJourneys = ({ specs = [], suites = [] }) => [
  ...specs
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(({ file, title }) => `${file}: ${title}`),
  ...suites.flatMap(flakyJourneys),
];
