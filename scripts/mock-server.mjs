// Serves the mock backend over HTTP, for a real build to talk to: node scripts/mock-server.mjs [port]
// [edition] It prints its address, and then each call. `POST /edition/<name>` starts it afresh for another
// edition. Its payment pages pay, decline, or leave an order pending.
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { root } from './install.mjs';
import { loadAppCode } from './mock-server/bundle.mjs';

const mock = await loadAppCode('scripts/mock-server/entry.ts');
mock.serveEdition(process.argv[3]);

/** Sends just the CORS headers that the documentation lists, so that journeys fail when it lacks one. */
const documented = readFileSync(join(root, 'docs', 'deploying.md'), 'utf8');
const cors = Object.fromEntries(
  [...documented.matchAll(/^ +(Access-Control-[\w-]+): (.+)$/gm)].map(([, name, value]) => [name, value]),
);

const server = createServer(async (request, response) => {
  const { method, url, headers } = request;
  const allowed = { ...cors, 'Access-Control-Allow-Origin': headers.origin ?? '*' };
  if (method === 'OPTIONS') return response.writeHead(204, allowed).end();
  const edition = method === 'POST' && url.match(/^\/edition\/(\w+)$/)?.[1];
  if (edition) return response.end(JSON.stringify(mock.serveEdition(edition)));
  try {
    const body = method === 'GET' || method === 'HEAD' ? undefined : await buffer(request);
    const answer =
      mock.paymentPage(request) ??
      (await mock.mockExchange(new Request(`http://${headers.host}${url}`, { method, headers, body })));
    console.log(`${method} ${url.split('?')[0]} ${answer.status}`);
    response.writeHead(answer.status, { ...Object.fromEntries(answer.headers), ...allowed });
    response.end(Buffer.from(await answer.arrayBuffer()));
  } catch (error) {
    console.error(error);
    response.writeHead(500, allowed).end();
  }
});
server.listen(Number(process.argv[2] ?? 0), '127.0.0.1', () => {
  const address = `http://localhost:${server.address().port}`;
  mock.openPaymentPages(address);
  console.log(address);
});
