type Value = string | number | boolean;

/**
 * A synchronous store that outlives restarts: what is written is there for the
 * next read, also during start-up.
 */
export interface KeyValueStore {
  getString(key: string): string | undefined;
  getNumber(key: string): number | undefined;
  getBoolean(key: string): boolean | undefined;
  set(key: string, value: Value): void;
  remove(key: string): boolean;
  contains(key: string): boolean;
  getAllKeys(): string[];
}

interface WhenFull {
  /** Whether a value can be fetched again, and so gives way to those that can't. */
  isCache(key: string): boolean;
  /** Called once for each key whose value didn't reach the device. */
  onUnsaved(key: string, error: unknown): void;
}

/**
 * Wraps the device's store so that a write never throws. A value that finds no room pushes caches
 * out, the largest first. What still can't be saved is kept in memory, from where the app goes on,
 * until a later write finds room again.
 */
export function forgivingStore(device: KeyValueStore) {
  const unsaved = new Map<string, Value>();
  let rules: WhenFull = { isCache: () => false, onUnsaved: () => undefined };

  const cachesBySize = () =>
    device
      .getAllKeys()
      .filter(rules.isCache)
      .map(key => ({ key, text: device.getString(key) ?? '' }))
      .sort((a, b) => b.text.length - a.text.length);

  /** The failure, when there is one. */
  function write(key: string, value: Value): { error: unknown } | undefined {
    try {
      device.set(key, value);
      unsaved.delete(key);
      return undefined;
    } catch (error) {
      return { error };
    }
  }

  function saveLeftOver() {
    for (const [key, value] of [...unsaved]) if (!rules.isCache(key)) write(key, value);
  }

  function set(key: string, value: Value) {
    let failure = write(key, value);
    for (const cache of failure && !rules.isCache(key) ? cachesBySize() : []) {
      if (!unsaved.has(cache.key)) unsaved.set(cache.key, cache.text);
      device.remove(cache.key);
      failure = write(key, value);
      if (!failure) break;
    }
    if (!failure) return saveLeftOver();
    const isNews = !unsaved.has(key);
    unsaved.set(key, value);
    if (isNews) rules.onUnsaved(key, failure.error);
  }

  const store: KeyValueStore = {
    getString: key => (unsaved.has(key) ? String(unsaved.get(key)) : device.getString(key)),
    getNumber: key => (unsaved.has(key) ? Number(unsaved.get(key)) : device.getNumber(key)),
    getBoolean: key => (unsaved.has(key) ? unsaved.get(key) === true : device.getBoolean(key)),
    set,
    remove(key) {
      const wasUnsaved = unsaved.delete(key);
      return device.remove(key) || wasUnsaved;
    },
    contains: key => unsaved.has(key) || device.contains(key),
    getAllKeys: () => [...new Set([...device.getAllKeys(), ...unsaved.keys()])],
  };

  return {
    ...store,
    whenFull(given: WhenFull) {
      rules = given;
    },
  };
}
