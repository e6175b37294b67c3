import { logger } from '@/app/log/logger';
import { APP_CONFIG } from '@/config/running-edition';
import { tellFailure } from '@/design/toast/tell-failure';
import { openOutside } from '@/platform/links/incoming-links';
import { asUrl } from './parse-link';

type Follow = (address: string) => void;
let follow: Follow | undefined;

/** Takes over the links to the edition's own site that riders press inside the app. */
export function followLinksInApp(handler: Follow): () => void {
  follow = handler;
  return () => {
    if (follow === handler) follow = undefined;
  };
}

const hostOf = (address: string) => asUrl(address)?.host.replace(/^www\./, '');

/** Follows a link that the rider pressed in the app: one to the edition's own site stays inside. */
export function handleInAppDeepLink(address: string) {
  const host = hostOf(address);
  if (follow && host && host === hostOf(APP_CONFIG.value.constants.websiteLink)) {
    follow(address);
    return;
  }
  openOutside(address).catch(error => {
    logger.error('[deeplink] handleInAppDeepLink fallback:', error);
    tellFailure(/^upi:/i.test(address) ? 'NoUpiApp' : 'PageDidNotOpen');
  });
}
