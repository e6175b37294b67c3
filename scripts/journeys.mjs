// Runs the browser journeys on the web export and reads their report.
import { join } from 'node:path';
import { root, run } from './install.mjs';

/** Runs the given journeys, or all. A few files get two workers, which leaves room for other checkouts. */
export function runJourneys(chromium, files = [], options = []) {
  const needsRelease = files.length === 0 || files.some(file => file.includes('real-server'));
  if (needsRelease && !run('node', ['scripts/build.mjs', 'real-server'], { ENV_FILE: 'e2e/real-server.env' }))
    return false;
  const few = files.length > 0 ? ['--workers=2', ...files.map(file => join(root, file))] : [];
  return run('playwright', ['test', ...few, ...options], { CHROMIUM_PATH: chromium });
}

/** The journeys of a report that failed at first and passed at their second try. */
export const flakyJourneys = ({ specs = [], suites = [] }) => [
  ...specs
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(({ file, title }) => `${file}: ${title}`),
  ...suites.flatMap(flakyJourneys),
];
