import type { OutsideServices } from './outside-services';

type Clarity = ((...command: unknown[]) => void) & { q?: unknown[] };

/** Calls wait in a queue until the service's script has loaded. */
async function send(...command: unknown[]) {
  const page = globalThis as { clarity?: Clarity };
  page.clarity ??= Object.assign(
    (...early: unknown[]) => {
      page.clarity?.q?.push(early);
    },
    { q: [] },
  );
  page.clarity(...command);
  return true;
}

/** In the browser only services with a script for pages take part. */
export const outsideServices: OutsideServices = {
  clarity: {
    initialize(projectId) {
      const script = document.createElement('script');
      script.async = true;
      script.src = `https://www.clarity.ms/tag/${encodeURIComponent(projectId)}`;
      document.head.append(script);
    },
    setCustomUserId: id => send('identify', id),
    setCurrentScreenName: name => send('set', 'screen', name),
    sendCustomEvent: name => send('event', name),
  },
};
