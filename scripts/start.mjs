// Serves the app in the browser, against the mock backend unless BASE_URL says otherwise.
import { createServer } from 'node:net';
import { install, run, say } from './install.mjs';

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

install();
const port = process.env.PORT ?? (await freePort(8081));
say(`Open http://localhost:${port} (the first load takes a while, the code is being bundled)`);
process.exit(run('expo', ['start', '--web', '--port', port], { BROWSER: 'none' }) ? 0 : 1);
