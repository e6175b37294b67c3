// Serves an exported web app: node scripts/serve.mjs [folder] [port]
import { createReadStream, existsSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import { extname, join, normalize, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { createGzip } from 'node:zlib';

const types = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.ttf': 'font/ttf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
};

/** Every address without a file of its own gets the app. Without a port it takes a free one. */
export function serve(folder, port = 0) {
  const top = resolve(folder);
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const wanted = join(top, normalize(decodeURIComponent(pathname)));
    const isFile = wanted.startsWith(top) && existsSync(wanted) && statSync(wanted).isFile();
    const file = isFile ? wanted : join(top, 'index.html');
    response.writeHead(200, {
      'Content-Type': types[extname(file)] ?? 'application/octet-stream',
      'Content-Encoding': 'gzip',
    });
    createReadStream(file)
      .pipe(createGzip({ level: 1 }))
      .pipe(response);
  });
  return new Promise(ready => server.listen(port, () => ready(server)));
}

export const addressOf = server => `http://localhost:${server.address().port}`;

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [folder = 'dist/web', port = '0'] = process.argv.slice(2);
  console.log(addressOf(await serve(folder, Number(port))));
}
