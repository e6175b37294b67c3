import { keyValueStore } from '../storage/key-value-store';

const KEY = 'LINK_BEFORE_RESTART';

/**
 * Set when the app has just started its scripts anew: the link that had opened it before, or an empty text.
 * Android goes on telling what opened the app, though the scripts before these have followed it.
 */
export const linkBeforeRestart = keyValueStore.getString(KEY);
keyValueStore.remove(KEY);

/** Runs a restart of the scripts, which ends them if it works. */
export async function restartAfter(link: string | null, restart: () => Promise<void>) {
  keyValueStore.set(KEY, link ?? '');
  try {
    await restart();
  } catch (error) {
    keyValueStore.remove(KEY);
    throw error;
  }
}
