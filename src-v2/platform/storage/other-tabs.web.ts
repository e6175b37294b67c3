export function onChangeInOtherTab(key: string, listener: () => void) {
  window.addEventListener('storage', event => {
    // The store puts its own name before each key. An event without a key means that everything was cleared.
    if (event.key === null || event.key.endsWith(`\\${key}`)) listener();
  });
  // A page that the browser has put aside hears nothing until the rider goes back to it.
  window.addEventListener('pageshow', ({ persisted }) => persisted && listener());
}

/** What another tab has just stored takes a moment to be seen in this one. */
const SEEN_AFTER_MS = 50;

/**
 * Older browsers, and pages that came over plain http, have no locks: there, tabs don't wait for one another.
 */
export async function inTurnWithOtherTabs<T>(name: string, task: () => Promise<T>): Promise<T> {
  if (!navigator.locks) return task();
  return navigator.locks.request(name, async () => {
    await new Promise(resolve => setTimeout(resolve, SEEN_AFTER_MS));
    return task();
  });
}

const channel = globalThis.BroadcastChannel && new BroadcastChannel('tabs');
export const tellOtherTabs = (about: string, news?: unknown) => channel?.postMessage({ about, news });
export const hearOtherTabs = <News>(about: string, listener: (news: News) => void) =>
  channel?.addEventListener('message', ({ data }) => data.about === about && listener(data.news));
