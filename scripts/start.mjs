// Serves the app in the browser, against the mock backend unless BASE_URL says otherwise.
import { install, run, say } from './install.mjs';

install();
const port = process.env.PORT ?? '8081';
say(`Open http://localhost:${port} (the first load takes a while, the code is being bundled)`);
process.exit(run('expo', ['start', '--web', '--port', port], { BROWSER: 'none' }) ? 0 : 1);
