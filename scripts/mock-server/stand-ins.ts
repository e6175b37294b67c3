// The key-value store, files and ids of the mock backend under Node. All is kept in memory.
import { randomUUID } from 'node:crypto';

const values = new Map<string, unknown>();
const valueAt = (key: string) => values.get(key);

export const keyValueStore = {
  getString: valueAt,
  getNumber: valueAt,
  getBoolean: valueAt,
  set: (key: string, value: unknown) => values.set(key, value),
  remove: (key: string) => values.delete(key),
  contains: (key: string) => values.has(key),
  getAllKeys: () => [...values.keys()],
  whenFull() {},
};

const files = new Map<string, unknown>();

export const fileStore = {
  read: async (path: string) => files.get(path),
  write: async (path: string, content: unknown) => files.set(path, content),
  remove: async (path: string) => files.delete(path),
  list: async () => [],
};

export const newId = () => randomUUID();
