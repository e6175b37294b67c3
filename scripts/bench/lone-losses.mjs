import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { root, runBeside } from '../install.mjs';

/** How many calls home makes in ten minutes while the worst of them always gets lost. It prints which. */
export async function callsBesideLostOne() {
  const file = join(root, 'dist', 'bench', 'lone-losses.json');
  rmSync(file, { force: true });
  mkdirSync(dirname(file), { recursive: true });
  const options = ['--maxWorkers=1', '--silent', '--testMatch', '**/lone-losses.bench.ts'];
  await runBeside('jest', options, { BENCH_FIGURES: file }, () => {});
  const [worst] = Object.entries(JSON.parse(readFileSync(file, 'utf8'))).sort(([, a], [, b]) => b - a);
  console.log(`${worst[0]} gets lost`);
  return worst[1];
}
