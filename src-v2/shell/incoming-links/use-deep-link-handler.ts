/*
 * Passes addresses to followLink from the launch, from later openings and from presses inside the
 * app.
 */
import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { followLinksInApp } from '@/links/in-app-links';
import { incomingLinks } from '@/platform/links/incoming-links';
import { followLink } from './follow-link';

/**
 * Kept outside the hook, so that it outlasts an unmount when the rider signs out.
 */
let followed: string | undefined;

export const wasFollowed = (address: string) => address === followed;

function follow(address: string) {
  // Noted first, so that a later mount that gets the same address from launch skips it.
  followed = address;
  incomingLinks.followed();
  followLink(address);
}

async function followEarlierLink() {
  const address = await incomingLinks.launch();
  if (address && !wasFollowed(address)) follow(address);
}

/** Follows links while a rider is signed in. The last one that was opened before waits until then. */
export function useDeepLinkHandler() {
  useEffect(() => {
    void quietly('[DeepLinkHandler] Deep Link Parsing issue', followEarlierLink);
    // Presses inside the app aren't noted, so they don't affect that check.
    const stops = [incomingLinks.listen(follow), followLinksInApp(followLink)];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
}
