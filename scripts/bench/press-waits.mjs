import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { root, runBeside } from '../install.mjs';

/** On how many ways a press waits for more calls in a row than it may. Prints the calls of each. */
export async function waysThatWait() {
  const file = join(root, 'dist', 'bench', 'press-waits.json');
  rmSync(file, { force: true });
  mkdirSync(dirname(file), { recursive: true });
  const options = ['--maxWorkers=1', '--silent', '--json', `--outputFile=${file}`];
  await runBeside('jest', [...options, '--testMatch', '**/press-waits.bench.ts'], {}, () => {});
  const ways = JSON.parse(readFileSync(file, 'utf8')).testResults[0].assertionResults;
  if (ways.length === 0) throw new Error('No way was walked');
  const failed = ways.filter(({ status }) => status !== 'passed');
  for (const { title, failureMessages } of failed)
    console.log(`${title}: ${failureMessages.join('\n').split('\n    at ')[0]}`);
  return failed.length;
}
