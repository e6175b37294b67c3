import { useEffect } from 'react';
import { incomingLinks } from '@/platform/links/incoming-links';
import { quietly } from '../async/quietly';
import { followLink } from './follow-link';
import { followLinksInApp } from './in-app-links';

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
