import { appMonitor } from '../log/app-monitor';

/** Takes the record of a failed call to the backend, as JSON text. */
export const logApiError = (record: string) => appMonitor.addLog('error', record, 'api_failure');
