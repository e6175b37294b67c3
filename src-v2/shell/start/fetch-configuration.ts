import { quietly } from '@/app/async/quietly';
import { lineBackOrMs } from '@/app/http/connection/line';
import { configManager } from '@/config/remote/config-manager';
import { loadMonitorConfig } from './monitor-config';

const FIRST_PAUSE_MS = 15_000;
const LONGEST_PAUSE_MS = 60 * 60_000;

async function fetchValues() {
  await configManager.provider.fetchConfigs();
  loadMonitorConfig();
  return true;
}

/**
 * Fetches the remote values, however often it takes. Until they have come, those of the last start count, or
 * else the built-in ones, which know neither the safety team's number nor the rider's cards. Each pause is
 * twice as long as the one before, up to an hour.
 */
export async function fetchConfiguration() {
  await quietly('The remote configuration has no defaults:', () => configManager.provider.initialize());
  loadMonitorConfig();
  for (let pauseMs = FIRST_PAUSE_MS; ; pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS)) {
    if (await quietly('The remote configuration was not fetched:', fetchValues)) return;
    await lineBackOrMs(pauseMs);
  }
}
