import { fieldsOf } from '@/api/codec/decoder';
import { outsideServices } from '@/platform/outside-services/outside-services';
import { appMonitor, type MonitorEntry } from '../../log/app-monitor';
import { safeJsonParse } from '../../log/safe-json-parse';
import { maskPersonalData } from '../telemetry/mask-personal-data';

const LONGEST_LINE = 300;

/** A failed call leaves three lines. The one of this category is reported, without what differs each time. */
const FAILED_CALL = 'api_failure';
const otherLinesOfFailedCalls = ['api_error', 'QueryClient'];

function reasonOfFailure(record: string) {
  const { endpoint, error_status, error_message } = fieldsOf(safeJsonParse<unknown>(record, undefined));
  return [endpoint, error_status, error_message].filter(Boolean).join(' ');
}

/** A line as it may leave the phone: without the records, queries and places that it quotes, and masked. */
function lineOf({ label, category, text, payload }: MonitorEntry): string {
  const details = Array.isArray(payload.details)
    ? payload.details.filter(each => typeof each === 'string')
    : [];
  const said = category === FAILED_CALL ? reasonOfFailure(text) : text;
  const line = [`${label} ${category}:`, said, ...details]
    .join(' ')
    .replace(/\{[\s\S]*/, '{…}')
    .replace(/\?\S+/g, '?…')
    .replace(/-?\d+\.\d{3,}/g, '***');
  return String(maskPersonalData(line)).slice(0, LONGEST_LINE);
}

/**
 * Gives crash reports the app monitor's lines from the start on, and reports each
 * error of the log once in a run.
 */
export function sendLogToCrashReports() {
  const reported = new Set<string>();
  function send(entry: MonitorEntry) {
    if (entry.label === 'debug') return;
    const line = lineOf(entry);
    outsideServices.crashReports?.log(line);
    if (entry.label !== 'error' || otherLinesOfFailedCalls.includes(entry.category)) return;
    if (reported.has(line)) return;
    reported.add(line);
    outsideServices.crashReports?.recordError(new Error(line), entry.category);
  }
  appMonitor.subscribe(send);
  for (const entry of [...appMonitor.history()]) send(entry);
}
