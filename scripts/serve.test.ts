/*
 * Starts the server as a process and sends it awkward paths one after another, so a crash at one
 * would fail the next.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { get } from 'node:http';

const statusOf = (port: string, path: string) =>
  new Promise((resolve, reject) => {
    // The path goes out as written; `fetch` would resolve the `..` first.
    get({ host: '127.0.0.1', port, path, agent: false }, answer => resolve(answer.resume().statusCode)).on(
      'error',
      reject,
    );
  });

test('the server outlives bad addresses, and a missing script is not answered with the page', async () => {
  const server = spawn(process.execPath, ['scripts/serve.mjs', 'public']);
  try {
    const { port } = new URL(String(await once(server.stdout, 'data')).trim());
    // `%E0%A4%A` breaks off within a character and can't be decoded. `/../package.json` becomes
    // `/package.json`, which is sought in `public`.
    const expected = {
      '/%E0%A4%A': 400,
      '/%00': 400,
      '//': 200,
      '/../package.json': 404,
      '/..%2fpackage.json': 404,
      '/_expo/static/js/web/gone.js': 404,
      '/refer?code=1': 200,
    };
    for (const [path, status] of Object.entries(expected))
      expect([path, await statusOf(port, path)]).toEqual([path, status]);
  } finally {
    server.kill();
  }
});
