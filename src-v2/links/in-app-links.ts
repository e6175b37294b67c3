import { logger } from '@/app/log/logger';
import { APP_CONFIG } from '@/config/running-edition';
import { tellFailure } from '@/design/toast/tell-failure';
import { openInBrowser, openOutside } from '@/platform/links/incoming-links';
import { asUrl } from './parse-link';

/** False for a page that the app has no screen for. */
type Follow = (address: string) => boolean;
let follow: Follow | undefined;

/** Takes over the links to the edition's own site that riders press inside the app. */
export function followLinksInApp(handler: Follow): () => void {
  follow = handler;
  return () => {
    if (follow === handler) follow = undefined;
  };
}

const hostOf = (address: string) => asUrl(address)?.host.replace(/^www\./, '');

/** Whether an address belongs to the edition's own site. */
export function isOwnSite(address: string) {
  const host = hostOf(address);
  return !!host && host === hostOf(APP_CONFIG.value.constants.websiteLink);
}

/**
 * Follows a link that the rider pressed in the app: one to the edition's own site stays inside where it can.
 */
export function handleInAppDeepLink(address: string) {
  const isOwn = isOwnSite(address);
  if (isOwn && follow?.(address)) return;
  // The phone would lead an address of the own site straight back into the app.
  const open = isOwn ? openInBrowser : openOutside;
  open(address).catch(error => {
    logger.error('[deeplink] handleInAppDeepLink fallback:', error);
    tellFailure(/^upi:/i.test(address) ? 'NoUpiApp' : 'PageDidNotOpen');
  });
}
