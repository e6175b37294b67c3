import { appMonitor, type Payload } from './app-monitor';

const addLog = appMonitor.addLog;

/** The one way to write a diagnostic line. The category names the area that writes it ("BookingFlow"). */
export const logger = {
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
