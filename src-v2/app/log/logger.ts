import { appMonitor, type Payload } from './app-monitor';

const addLog = appMonitor.addLog;

/** A line for the console and the monitor. A leading "[Tag]" is its category. */
const consoleLine =
  (level: 'info' | 'warn' | 'error') =>
  (text: string, ...details: unknown[]) => {
    console[level === 'info' ? 'log' : level](text, ...details);
    const category = /^\[(.+?)\]/.exec(text)?.[1] ?? 'App';
    const readable = details.map(detail => (detail instanceof Error ? String(detail) : detail));
    addLog(level, text, category, readable.length > 0 ? { details: readable } : {});
  };

/**
 * The one way to write a diagnostic line. `info`, `warn` and `error` also write to the console. The
 * `log…` lines go to the monitor only, since they may quote a booking or a payment; their category
 * names the area ("BookingFlow").
 */
export const logger = {
  info: consoleLine('info'),
  warn: consoleLine('warn'),
  error: consoleLine('error'),

  logDebug: (message: string, category: string) => addLog('debug', message, category),
  logDebugWithPayload: (message: string, category: string, payload: Payload) =>
    addLog('debug', message, category, payload),
  logInfo: (message: string, category: string) => addLog('info', message, category),
  logInfoWithPayload: (message: string, category: string, payload: Payload) =>
    addLog('info', message, category, payload),
  logWarn: (message: string, category: string) => addLog('warn', message, category),
  logWarnWithPayload: (message: string, category: string, payload: Payload) =>
    addLog('warn', message, category, payload),
  logError: (message: string, category: string) => addLog('error', message, category),
  logErrorWithPayload: (message: string, category: string, payload: Payload) =>
    addLog('error', message, category, payload),
  logApiRequest: (message: string) => addLog('info', message, 'api_request'),
  logApiResponse: (message: string) => addLog('info', message, 'api_response'),
  logApiError: (message: string, payload: Payload) => addLog('error', message, 'api_error', payload),
};
