// Goes evenings whose books have to balance, in several processes, and prints the steps of each fault:
//   node scripts/evenings.mjs 200                     so many, in all editions
//   node scripts/evenings.mjs 200 1000 ulvo corvane   from seed 1000 on, in these editions
//   node scripts/evenings.mjs 1 1042 ulvo --shorten   finds the shortest way to a fault
//   node scripts/evenings.mjs 300 1000 --friend       goes days of a friend who may need help, from seed 1000 on
// WORKERS=2 says how many processes go at once.
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { workersFor } from './free-cores.mjs';
import { runBeside } from './install.mjs';

/** A process needs as long to start as for two evenings. If it should die, no more than these are lost. */
const MOST_OF_ONE_PROCESS = 40;
const LONGEST_S = 3600;

const given = process.argv.slice(2);
const [count = 100, firstSeed = 1] = given.filter(word => /^\d+$/.test(word)).map(Number);
const editions = given.filter(word => /^[a-zA-Z]+$/.test(word));
const tests = given.includes('--friend') ? 'friends-days' : 'evenings';
const workers = Number(process.env.WORKERS ?? (await workersFor(1)));

const ofOneProcess = Math.min(MOST_OF_ONE_PROCESS, Math.ceil(count / workers));
const chunks = Array.from({ length: Math.ceil(count / ofOneProcess) }, (_, i) => i * ofOneProcess);
let clean = 0;
const startedAt = Date.now();
const notes = mkdtempSync(join(tmpdir(), 'evenings-'));
const tallies = join(notes, 'tallies');

/** How often each way was begun in these evenings, and gone to its end. */
function tellWays() {
  const ways = {};
  for (const line of existsSync(tallies) ? readFileSync(tallies, 'utf8').trim().split('\n') : [])
    for (const [name, { begun, ended }] of Object.entries(JSON.parse(line))) {
      ways[name] ??= { begun: 0, ended: 0 };
      ways[name].begun += begun;
      ways[name].ended += ended;
    }
  console.log('Gone to the end, of so many begun:');
  for (const [name, { begun, ended }] of Object.entries(ways).sort(([, a], [, b]) => b.ended - a.ended))
    console.log(`${String(ended).padStart(6)} of ${begun}  ${name}`);
}

async function goOn() {
  for (let start = chunks.shift(); start !== undefined; start = chunks.shift()) {
    const length = Math.min(ofOneProcess, count - start);
    const output = [];
    const env = {
      EVENINGS: length,
      EVENING_SEED: firstSeed + start,
      ...(editions.length > 0 && { EVENING_EDITIONS: editions.join(' ') }),
      EVENING_TALLIES: tallies,
      EVENING_SHORTENED: given.includes('--shorten'),
      // Each restart leaves much that is soon forgotten. With more room for what is
      // new, clearing up takes less time.
      NODE_OPTIONS: '--max-semi-space-size=64',
    };
    const test = [
      '--silent',
      '--verbose',
      '--forceExit',
      '--runTestsByPath',
      `src-v2/testing/evenings/${tests}.test.ts`,
    ];
    const isClean = await runBeside(
      'timeout',
      [LONGEST_S, 'jest', '--maxWorkers=1', ...test].map(String),
      env,
      piece => void output.push(piece),
    );
    if (!isClean) console.log(output.join(''));
    else clean += length;
    console.log(
      `Evenings ${firstSeed + start} to ${firstSeed + start + length - 1}: ${isClean ? 'clean' : 'FAULTS'}`,
    );
    if (!isClean) process.exitCode = 1;
  }
}

await Promise.all(Array.from({ length: workers }, goOn));
console.log(`${clean} of ${count} evenings lie in processes without a fault.`);
const seconds = (Date.now() - startedAt) / 1000;
console.log(`Each took ${Math.round((seconds * workers) / count)} s of one process.`);
if (tests === 'evenings') tellWays();
rmSync(notes, { recursive: true });
