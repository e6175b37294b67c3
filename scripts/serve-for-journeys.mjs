// Playwright's set-up: serves the web export on a free port. APP_ADDRESS names an app that runs already.
import { join } from 'node:path';
import { root } from './install.mjs';
import { addressOf, serve } from './serve.mjs';

/** Departures, fares and suggestions depend on the hour, so every run begins at half past ten in India. */
const shiftToMorning = () => new Date().setUTCHours(5, 0, 0, 0) - Date.now();

export default async function serveForJourneys() {
  if (process.env.APP_ADDRESS) return undefined;
  const server = await serve(join(root, 'dist', 'web'), 0, { clockShiftMs: shiftToMorning() });
  // The workers start later, and find it when they read the configuration.
  process.env.APP_ADDRESS = addressOf(server);
  return () => void server.close();
}
