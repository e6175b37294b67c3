// Tells the service worker of a web export which files make up the release.
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join, sep } from 'node:path';

const NOT_THE_APP = /^\/(\.|metadata\.json$|service-worker\.js$|worker\/|index\.html$)|\.map$/;

export function listRelease(folder) {
  const others = readdirSync(folder, { recursive: true })
    .filter(file => statSync(join(folder, file)).isFile())
    .map(file => `/${file.replaceAll(sep, '/')}`)
    .filter(path => !NOT_THE_APP.test(path));
  // Scripts come before fonts and pictures, and the page last: it marks a complete copy.
  const files = [...others.sort(), '/index.html'];
  const hash = createHash('sha1');
  for (const path of files) hash.update(path).update(readFileSync(join(folder, path)));
  const release = JSON.stringify({ version: hash.digest('hex').slice(0, 12), files });

  const worker = join(folder, 'service-worker.js');
  const script = readFileSync(worker, 'utf8');
  writeFileSync(
    worker,
    script.replace(/^self\.release = .*$/m, () => `self.release = ${release};`),
  );
}
