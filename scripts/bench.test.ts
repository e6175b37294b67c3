/*
 * Runs each listed measure once in a Node process of its own and expects a number above zero, so
 * one that no longer builds or prints text fails.
 */
import { execFileSync } from 'node:child_process';

const MEASURES = {
  'decode-bookings': [],
  'derive-tracking': [],
  'rank-suggestions': [],
  'transit-search': ['typing'],
};

/**
 * The array turns into text joined by commas: `'transit-search','typing'`.
 */
const run = (name: string, args: string[]) =>
  `import { measure } from './scripts/bench/measure.mjs'; console.log(await measure(${[name, ...args].map(word => `'${word}'`)}));`;

test.each(Object.entries(MEASURES))('%s still builds, runs and prints a figure', (name, args) => {
  const printed = execFileSync(process.execPath, ['--input-type=module', '-e', run(name, args)], {
    encoding: 'utf8',
    env: { ...process.env, BENCH_RUNS: '1' },
  });
  expect(Number(printed)).toBeGreaterThan(0);
});
