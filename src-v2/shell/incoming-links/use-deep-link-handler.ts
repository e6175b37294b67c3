import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { followLinksInApp } from '@/links/in-app-links';
import { incomingLinks } from '@/platform/links/incoming-links';
import { followLink } from './follow-link';

let isLaunchLinkFollowed = false;

async function followLaunchLink() {
  if (isLaunchLinkFollowed) return;
  isLaunchLinkFollowed = true;
  const address = await incomingLinks.launch();
  if (address) followLink(address);
}

/** Follows links while a rider is signed in. One that started the app waits until then. */
export function useDeepLinkHandler() {
  useEffect(() => {
    void quietly('[DeepLinkHandler] Deep Link Parsing issue', followLaunchLink);
    const stops = [incomingLinks.listen(followLink), followLinksInApp(followLink)];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
}
