// Goes evenings whose books have to balance, in several processes, and prints the steps of each fault:
//   node scripts/evenings.mjs 200                     so many, in all editions
//   node scripts/evenings.mjs 200 1000 ulvo corvane   from seed 1000 on, in these editions
//   node scripts/evenings.mjs 1 1042 ulvo --shorten   finds the shortest way to a fault
// WORKERS=2 says how many processes go at once.
import { workersFor } from './free-cores.mjs';
import { runBeside } from './install.mjs';

/** A process needs as long to start as for two evenings. If it should die, no more than these are lost. */
const MOST_OF_ONE_PROCESS = 40;
const LONGEST_S = 1800;

const given = process.argv.slice(2);
const [count = 100, firstSeed = 1] = given.filter(word => /^\d+$/.test(word)).map(Number);
const editions = given.filter(word => /^[a-zA-Z]+$/.test(word));
const workers = Number(process.env.WORKERS ?? (await workersFor(1)));

const ofOneProcess = Math.min(MOST_OF_ONE_PROCESS, Math.ceil(count / workers));
const chunks = Array.from({ length: Math.ceil(count / ofOneProcess) }, (_, i) => i * ofOneProcess);
let clean = 0;

async function goOn() {
  for (let start = chunks.shift(); start !== undefined; start = chunks.shift()) {
    const length = Math.min(ofOneProcess, count - start);
    const output = [];
    const env = {
      EVENINGS: length,
      EVENING_SEED: firstSeed + start,
      ...(editions.length > 0 && { EVENING_EDITIONS: editions.join(' ') }),
      EVENING_SHORTENED: given.includes('--shorten'),
      // Each restart leaves much that is soon forgotten. With more room for what is new, clearing up takes less time.
      NODE_OPTIONS: '--max-semi-space-size=64',
    };
    const test = [
      '--silent',
      '--verbose',
      '--forceExit',
      '--runTestsByPath',
      'src-v2/testing/evenings/evenings.test.ts',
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
