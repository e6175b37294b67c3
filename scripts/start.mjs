// Serves the app in the browser, against the mock backend unless BASE_URL says otherwise.
import { connect, createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { install, runBeside, say } from './install.mjs';

/** The usual port, or any free one while another checkout holds it. */
const freePort = wanted =>
  new Promise(resolve => {
    const probe = createServer();
    probe.once('error', () => resolve(freePort(0)));
    probe.listen(wanted, () => {
      const { port } = probe.address();
      probe.close(() => resolve(String(port)));
    });
  });

const answers = port =>
  new Promise(resolve => {
    const probe = connect(port, 'localhost', () => resolve(probe.destroy().destroyed));
    probe.once('error', () => resolve(false));
  });

async function tellAddress(port) {
  while (!(await answers(port))) await wait(200);
  say(`Open http://localhost:${port} (the first load takes a while, the code is being bundled)`);
}

install();
const port = process.env.PORT ?? (await freePort(8081));
const server = runBeside('expo', ['start', '--web', '--port', port], { BROWSER: 'none' });
void tellAddress(port);
process.exit((await server) ? 0 : 1);
