import { safeJsonParse } from '@/app/log/safe-json-parse';
import { readPackagedText } from '@/platform/files/packaged-text';

export type Manifest = ReadonlyMap<string, string>;

/** Reads which pictures or animations came with the app, once. Without a readable list there are none. */
export function packagedManifest(fileName: string, context: string) {
  let loaded: Manifest | undefined;
  let pending: Promise<Manifest> | undefined;

  async function read(): Promise<Manifest> {
    try {
      const entries = Object.entries(
        safeJsonParse<Record<string, unknown>>(await readPackagedText(fileName), {}, context),
      );
      loaded = new Map(entries.filter((entry): entry is [string, string] => typeof entry[1] === 'string'));
    } catch {
      loaded = new Map();
    }
    return loaded;
  }

  return {
    load(): Promise<Manifest> {
      pending ??= read();
      return pending;
    },
    /** Nothing while the list has not been read. */
    get: () => loaded,
  };
}
