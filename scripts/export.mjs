// Exports the app for one host into dist/<host>.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { deferSharedChunk } from './defer-shared-chunk.mjs';
import { root, run } from './install.mjs';

export function exportFor(platform) {
  const folder = join('dist', platform);
  rmSync(join(root, folder), { recursive: true, force: true });
  const isDone = run('expo', ['export', '--platform', platform, '--output-dir', folder], { CI: '1' });
  if (isDone && platform === 'web') deferSharedChunk(join(root, folder, 'index.html'));
  return isDone;
}
