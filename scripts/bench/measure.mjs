// Runs a measure of plain code, `scripts/bench/<name>.ts`, in a process of its own.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { build } from 'esbuild';
import { root } from '../install.mjs';

/** Replaces the phone's packages, which the app's code calls while it loads and no measure needs. */
const withoutPhone = {
  name: 'without-phone',
  setup({ onResolve }) {
    const path = join(root, 'scripts', 'bench', 'no-phone.cjs');
    onResolve({ filter: /^(@?react-native|expo)\b/ }, () => ({ path }));
  },
};

/** The number that the measure prints. */
export async function measure(name, ...args) {
  const outfile = join(root, 'dist', 'bench', `${name}.cjs`);
  await build({
    entryPoints: [join(root, 'scripts', 'bench', `${name}.ts`)],
    bundle: true,
    platform: 'node',
    plugins: [withoutPhone],
    logLevel: 'error',
    outfile,
  });
  return Number(execFileSync(process.execPath, [outfile, ...args], { encoding: 'utf8' }));
}
