import { outsideServices } from '@/platform/outside-services/outside-services';
import { appMonitor, type MonitorEntry } from '../../log/app-monitor';
import { maskPersonalData } from '../telemetry/mask-personal-data';

const LONGEST_LINE = 300;

/** A line as it may leave the phone: without the records, queries and places that it quotes, and masked. */
function lineOf({ label, category, text, payload }: MonitorEntry): string {
  const details = Array.isArray(payload.details)
    ? payload.details.filter(each => typeof each === 'string')
    : [];
  const line = [`${label} ${category}:`, text, ...details]
    .join(' ')
    .replace(/\{[\s\S]*/, '{…}')
    .replace(/\?\S+/g, '?…')
    .replace(/-?\d+\.\d{3,}/g, '***');
  return String(maskPersonalData(line)).slice(0, LONGEST_LINE);
}

/** Gives crash reports the app monitor's lines from the start on, and reports each error of the log once in a run. */
export function sendLogToCrashReports() {
  const reported = new Set<string>();
  function send(entry: MonitorEntry) {
    if (entry.label === 'debug') return;
    const line = lineOf(entry);
    outsideServices.crashReports?.log(line);
    if (entry.label !== 'error' || reported.has(line)) return;
    reported.add(line);
    outsideServices.crashReports?.recordError(new Error(line), entry.category);
  }
  appMonitor.subscribe(send);
  for (const entry of [...appMonitor.history()]) send(entry);
}
