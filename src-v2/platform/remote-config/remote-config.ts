import { keyValueStore } from '../storage/key-value-store';

/** Values that operators change without a new build: one text for each key, mostly JSON. */
export interface RemoteConfig {
  /** The texts that count until others have been fetched. */
  setDefaults(defaults: Record<string, string>): Promise<void>;
  fetchAndActivate(): Promise<void>;
  /** The text in force; empty when there is none. */
  getText(key: string): string;
  /** Sets a text on this device. It outlives a restart; the empty text takes it back. */
  setText(key: string, text: string): void;
}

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

/** Works without an outside service: the device's own texts are all there is, and they are always active. */
export const remoteConfig: RemoteConfig = {
  async setDefaults(defaults) {
    defaultTexts = defaults;
  },
  async fetchAndActivate() {},

  getText: key => textOnDevice(key) || (defaultTexts[key] ?? ''),
  setText(key, text) {
    if (text) keyValueStore.set(storedName(key), text);
    else keyValueStore.remove(storedName(key));
    texts.set(key, text);
  },
};
