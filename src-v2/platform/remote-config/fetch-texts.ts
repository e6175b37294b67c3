/*
 * Asks Firebase Remote Config over HTTP for the texts of this installation. fetchTexts checks the
 * settings, starts a time limit and passes its signal to ask, which sends the request with an id
 * kept in the store. A refused request, a failed network or a passed limit rejects.
 */
import { deviceInfo } from '../device/device-info';
import { newId } from '../ids/new-id';
import { buildSetting } from '../settings/build-settings';
import { keyValueStore } from '../storage/key-value-store';

const INSTANCE_KEY = 'remote_config_instance';
const TIME_LIMIT_MS = 10_000;

/** Tells installations apart, for values that only some of them get. */
function instanceId(): string {
  const id = keyValueStore.getString(INSTANCE_KEY) ?? newId();
  // Written back at each call, so an id made just now is found again at the next start.
  keyValueStore.set(INSTANCE_KEY, id);
  return id;
}

async function ask(project: string, appId: string, signal: AbortSignal) {
  const { appVersion } = deviceInfo;
  const languageCode = Intl.DateTimeFormat().resolvedOptions().locale;
  const names = `projects/${encodeURIComponent(project)}/namespaces/firebase`;
  const key = encodeURIComponent(buildSetting('FIRESTORE_API_KEY'));
  const response = await fetch(`https://firebaseremoteconfig.googleapis.com/v1/${names}:fetch?key=${key}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ appId, appInstanceId: instanceId(), appVersion, languageCode }),
    signal,
  });
  if (!response.ok) throw new Error(`The remote configuration answered ${response.status}`);
  return response.json();
}

/**
 * Brings the texts that Firebase Remote Config has for this installation. A build without the
 * project's settings asks nobody.
 */
export async function fetchTexts(): Promise<Record<string, string> | undefined> {
  const [project, appId] = [buildSetting('FIRESTORE_PROJECT_ID'), buildSetting('FIREBASE_APP_ID')];
  if (!project || !appId) return undefined;
  const limit = new AbortController();
  // The limit covers reading the body too, as the timer is cleared only once ask has settled.
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT_MS);
  try {
    const { entries } = await ask(project, appId, limit.signal);
    // An empty object makes fetchAndActivate replace the earlier texts; undefined would leave them
    // in force.
    return entries ?? {};
  } finally {
    clearTimeout(timer);
  }
}
