import { keyValueStore } from '../storage/key-value-store';
import { fetchTexts } from './fetch-texts';

/** Values that operators change without a new build: one text for each key, mostly JSON. */
export interface RemoteConfig {
  /** The texts that count until others have been fetched. */
  setDefaults(defaults: Record<string, string>): Promise<void>;
  /** What has been fetched once also counts at the next starts, until a fetch brings something else. */
  fetchAndActivate(): Promise<void>;
  /** The text in force; empty when there is none. */
  getText(key: string): string;
  /** Sets a text on this device. It outlives a restart; the empty text takes it back. */
  setText(key: string, text: string): void;
}

const FETCHED_KEY = 'remote_config_fetched';
const storedName = (key: string) => `remote_config.${key}`;

const texts = new Map<string, string>();
let defaultTexts: Record<string, string> = {};

function textOnDevice(key: string): string {
  const known = texts.get(key);
  if (known !== undefined) return known;
  const stored = keyValueStore.getString(storedName(key)) ?? '';
  texts.set(key, stored);
  return stored;
}

function storedFetch(): Record<string, unknown> {
  try {
    return JSON.parse(keyValueStore.getString(FETCHED_KEY) ?? '{}') ?? {};
  } catch {
    return {};
  }
}
let fetchedTexts = storedFetch();

function fetchedText(key: string): string {
  const text = fetchedTexts[key];
  return typeof text === 'string' ? text : '';
}

export const remoteConfig: RemoteConfig = {
  async setDefaults(defaults) {
    defaultTexts = defaults;
  },
  async fetchAndActivate() {
    const fetched = await fetchTexts();
    if (!fetched) return;
    fetchedTexts = fetched;
    keyValueStore.set(FETCHED_KEY, JSON.stringify(fetched));
  },

  getText: key => textOnDevice(key) || fetchedText(key) || (defaultTexts[key] ?? ''),
  setText(key, text) {
    if (text) keyValueStore.set(storedName(key), text);
    else keyValueStore.remove(storedName(key));
    texts.set(key, text);
  },
};
