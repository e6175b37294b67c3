import { getPersonId, readForPerson } from './person';
import { getHost } from './service';

type Lists = Record<string, unknown[]>;

/** A list from the service, or the one it gave last when it can't be reached. */
export async function readOrRecall(key: 'glimra_posts' | 'glimra_banners', path: string): Promise<unknown[]> {
  const { storage } = getHost();
  try {
    const list: unknown = JSON.parse(await readForPerson(path));
    if (!Array.isArray(list)) throw new Error(`Glimra gave no list for ${path}`);
    storage.set(key, { ...storage.get<Lists>(key, {}), [path]: list });
    return list;
  } catch (error) {
    const recalled = storage.get<Lists>(key, {})[path];
    if (getPersonId() && Array.isArray(recalled)) return recalled;
    throw error;
  }
}
