// Serves the mock backend over HTTP, for a real build to talk to: node scripts/mock-server.mjs [port]
// It prints its address, and then each call.
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { root } from './install.mjs';
import { bundleMockBackend } from './mock-server/bundle.mjs';

const { mockExchange } = createRequire(import.meta.url)(await bundleMockBackend());

/** No more than the documentation asks of a backend, so that a header which it forgets fails here. */
const documented = readFileSync(join(root, 'docs', 'deploying.md'), 'utf8');
const cors = Object.fromEntries(
  [...documented.matchAll(/^ +(Access-Control-[\w-]+): (.+)$/gm)].map(([, name, value]) => [name, value]),
);

const server = createServer(async (request, response) => {
  const { method, url, headers } = request;
  const allowed = { ...cors, 'Access-Control-Allow-Origin': headers.origin ?? '*' };
  if (method === 'OPTIONS') return response.writeHead(204, allowed).end();
  try {
    const body = method === 'GET' || method === 'HEAD' ? undefined : await buffer(request);
    const answer = await mockExchange(new Request(`http://${headers.host}${url}`, { method, headers, body }));
    console.log(`${method} ${url.split('?')[0]} ${answer.status}`);
    response.writeHead(answer.status, { ...Object.fromEntries(answer.headers), ...allowed });
    response.end(Buffer.from(await answer.arrayBuffer()));
  } catch (error) {
    console.error(error);
    response.writeHead(500, allowed).end();
  }
});
server.listen(Number(process.argv[2] ?? 0), '127.0.0.1', () =>
  console.log(`http://localhost:${server.address().port}`),
);
