import { AppState } from 'react-native';
import { buildSetting } from '@/platform/settings/build-settings';
import { exchange } from '../../http/exchange';
import { appMonitor, type MonitorEntry } from '../../log/app-monitor';
import { getEnvironmentName } from '../../log/environment-name';
import { maskPersonalData } from '../telemetry/mask-personal-data';

const EVERY_MS = 60_000;

/** Precise enough to be a place. */
const COORDINATE = /-?\d+\.\d{4,}/g;

const forOperator = ({ text, payload, ...entry }: MonitorEntry) => ({
  ...entry,
  text: String(maskPersonalData(text)).replace(COORDINATE, '***'),
  payload: maskPersonalData(payload),
});

let lastSent = 0;
let isSending = false;

/**
 * Sends what is new in the app monitor. What doesn't arrive goes along the next time,
 * while the monitor still has it.
 */
async function deliver() {
  const entries = appMonitor.history().filter(({ id, label }) => id > lastSent && label !== 'debug');
  const last = entries.at(-1);
  if (!last || isSending) return;
  isSending = true;
  try {
    const { ok } = await exchange(buildSetting('APP_MONITOR_URL'), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ installation: getEnvironmentName(), entries: entries.map(forOperator) }),
    });
    if (ok) lastSent = last.id;
  } catch {
    // A line about it would only be one more to deliver.
  } finally {
    isSending = false;
  }
}

/** Gives the operator the app's lines and events: once a minute, and when the rider leaves the app. */
export function startDelivery() {
  setInterval(deliver, EVERY_MS);
  // After the other listeners, which have something to say about the leaving. A timer
  // would rest until the rider is back.
  AppState.addEventListener(
    'change',
    state => void (state === 'background' && Promise.resolve().then(deliver)),
  );
  void deliver();
}
