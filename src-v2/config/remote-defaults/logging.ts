/*
 * Supplies a switch and the logger's settings by city, each as one shared value with no city
 * exceptions.
 */
import { everyCity } from './cities';

export const defaultClarityConfig = everyCity(true);

export const defaultSystemConfigs = everyCity({
  loggerConfig: {
    chunkSize: 1_000_000,
    timeGranularityInMilliSec: 10_000,
    chunksLimit: 50,
    flushToDiskAfter: 10,
    prodLogSeverityLevel: 'debug',
    logFilePrefix: 'logs-chunkog',
    loggerStateKey: 'logger-state-key',
  },
});
