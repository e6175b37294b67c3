import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { incomingLinks, openInBrowser } from '@/platform/links/incoming-links';
import { linkIntent } from './address/link-intent';
import { wasFollowed } from './use-deep-link-handler';

async function showSharedRide(address: string | null) {
  const intent = address && !wasFollowed(address) ? linkIntent(address) : undefined;
  if (intent?.wants === 'sharedRide') await openInBrowser(intent.page);
}

/**
 * Opens a shared ride's public page for a friend who isn't signed in, since the app can't show it to them.
 * All other links wait until they are.
 */
export function SignedOutLinks() {
  useEffect(() => {
    const show = (address: string | null) =>
      void quietly('The shared ride was not shown:', () => showSharedRide(address));
    void incomingLinks.launch().then(show);
    return incomingLinks.listen(show);
  }, []);
  return null;
}
