// Playwright's set-up: serves the web export on a free port. APP_ADDRESS names an app that runs already.
import { join } from 'node:path';
import { root } from './install.mjs';
import { addressOf, serve } from './serve.mjs';

export default async function serveForJourneys() {
  if (process.env.APP_ADDRESS) return undefined;
  const server = await serve(join(root, 'dist', 'web'));
  // The workers start later, and find it when they read the configuration.
  process.env.APP_ADDRESS = addressOf(server);
  return () => void server.close();
}
