import type { OutsideServices } from './outside-services';

type Clarity = ((...command: unknown[]) => void) & { q?: unknown[] };

/** Calls wait in a queue until the service's script has loaded. */
const clarity: Clarity = (...command) => {
  const page = globalThis as { clarity?: Clarity };
  page.clarity ??= Object.assign(
    (...early: unknown[]) => {
      page.clarity?.q?.push(early);
    },
    { q: [] },
  );
  page.clarity(...command);
};

/** In the browser only services with a script for pages take part. */
export const outsideServices: OutsideServices = {
  ClarityModule: {
    initialize(projectId) {
      const script = document.createElement('script');
      script.async = true;
      script.src = `https://www.clarity.ms/tag/${encodeURIComponent(projectId)}`;
      document.head.append(script);
    },
    setCustomUserId: id => clarity('identify', id),
    setCurrentScreenName: name => clarity('set', 'screen', name),
    sendCustomEvent: name => clarity('event', name),
  },
};
