// Serves an exported web app: node scripts/serve.mjs [folder] [port]

import { readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import { extname, join, normalize, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';

const types = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.ttf': 'font/ttf',
  '.wav': 'audio/wav',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.ico': 'image/x-icon',
};

const isPackable = type => /^text|json|svg|ttf|wasm/.test(type);

/** Files whose names change with their content, so the browser may keep them for good. */
const isImmutable = path => path.startsWith('/_expo/static/');

/** The path that an address names; nothing for one that can't be read. */
function pathOf(address) {
  try {
    const path = decodeURIComponent(address.split('?')[0]);
    return path.includes('\0') ? undefined : normalize(`/${path}`);
  } catch {
    return undefined;
  }
}

/**
 * Sets a page's or a worker's clock ahead or back. It runs on at its usual pace, and timers stay as they are.
 */
const clockShift = ms => `
  Date = new Proxy(Date, {
    construct: (Real, values, Kind) => Reflect.construct(Real, values.length > 0 ? values : [Real.now() + ${ms}], Kind),
    get: (Real, name) => (name === 'now' ? () => Real.now() + ${ms} : Real[name]),
  });
`;

/** The page and its service worker compare times, so both get the same clock. */
const clockShifts = {
  'index.html': (html, ms) => html.replace('</title>', `</title><script>${clockShift(ms)}</script>`),
  'service-worker.js': (code, ms) => clockShift(ms) + code,
};

/**
 * An address without a file ending gets the app. Only this machine can reach it; without a port it takes a
 * free one. With `clockShiftMs`, the server, the page and its worker live at another time.
 */
export function serve(folder, port = 0, { clockShiftMs = 0 } = {}) {
  const top = resolve(folder);
  /** Each file is packed once, not for every journey anew. */
  const packed = new Map();

  function pack(file, changedAt, read) {
    if (packed.get(file)?.changedAt !== changedAt)
      packed.set(file, { changedAt, bytes: gzipSync(read(), { level: 1 }) });
    return packed.get(file).bytes;
  }

  const server = createServer((request, response) => {
    const path = pathOf(request.url ?? '/');
    if (!path) return response.writeHead(400).end();
    const file = join(top, extname(path) ? path : 'index.html');
    const stats = statSync(file, { throwIfNoEntry: false });
    if (!stats?.isFile()) return response.writeHead(404).end();
    const type = types[extname(file)] ?? 'application/octet-stream';
    const isPacked = isPackable(type) && /gzip/.test(request.headers['accept-encoding'] ?? '');
    const shift = clockShiftMs ? clockShifts[relative(top, file)] : undefined;
    const read = () => (shift ? shift(readFileSync(file, 'utf8'), clockShiftMs) : readFileSync(file));
    response.writeHead(200, {
      'Content-Type': type,
      ...(isPacked && { 'Content-Encoding': 'gzip' }),
      ...(isImmutable(path) && { 'Cache-Control': 'max-age=31536000, immutable' }),
      Date: new Date(Date.now() + clockShiftMs).toUTCString(),
    });
    response.end(isPacked ? pack(file, stats.mtimeMs, read) : read());
  });
  return new Promise(ready => server.listen(port, '127.0.0.1', () => ready(server)));
}

export const addressOf = server => `http://localhost:${server.address().port}`;

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [folder = 'dist/web', port = '0'] = process.argv.slice(2);
  console.log(addressOf(await serve(folder, Number(port))));
}
