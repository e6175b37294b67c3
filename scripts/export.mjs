// Exports the app for one host into dist/<host>: node scripts/export.mjs android
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { root, runQuietly } from './install.mjs';
import { listRelease } from './list-release.mjs';
import { splitSharedChunk } from './split-shared-chunk.mjs';
import { writePolicy } from './write-policy.mjs';

const fingerprintFile = join(root, 'dist', 'web', '.fingerprint');

/** Changes with every file and setting that goes into the app. */
function fingerprint() {
  const inFolder = folder =>
    existsSync(join(root, folder))
      ? readdirSync(join(root, folder), { recursive: true }).map(file => join(folder, file))
      : [];
  const files = [
    ...readdirSync(root),
    ...['src-v2', 'packages', 'public', 'scripts', 'assets'].flatMap(inFolder),
  ];
  const hash = createHash('sha1');
  for (const file of files.filter(name => !/\.(test\.tsx?|md|log)$/.test(name)).sort()) {
    const stats = statSync(join(root, file));
    if (stats.isFile()) hash.update(`${file} ${stats.size} ${stats.mtimeMs}\n`);
  }
  const settings = JSON.parse(readFileSync(join(root, 'src-v2/platform/settings/settings.json'), 'utf8'));
  for (const name of ['MOCK_API', ...Object.keys(settings)]) hash.update(`${name}=${process.env[name]}\n`);
  return hash.digest('hex');
}

/**
 * Exports with the settings of this process and no .env, so that checks always get the demo.
 * All checkouts share Metro's cache in the system's temporary folder, so only changed files are compiled.
 */
export function exportFor(platform, options = [], folder = join('dist', platform)) {
  const sources = fingerprint();
  rmSync(join(root, folder), { recursive: true, force: true });
  const isDone = runQuietly('expo', ['export', '--platform', platform, '--output-dir', folder, ...options], {
    CI: '1',
    ENV_FILE: '',
  });
  if (isDone && platform === 'web') {
    splitSharedChunk(join(root, folder, 'index.html'));
    writePolicy(join(root, folder, 'index.html'));
    listRelease(join(root, folder));
    if (folder === join('dist', 'web')) writeFileSync(fingerprintFile, sources);
  }
  return isDone;
}

/** Exports for the web with two workers, unless nothing has changed since the last export. */
export function refreshWebExport() {
  const isCurrent = existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint();
  return isCurrent || exportFor('web', ['--max-workers', '2']);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href)
  process.exit(exportFor(process.argv[2] ?? 'web') ? 0 : 1);
