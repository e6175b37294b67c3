import { useDeepLinkHandler } from './use-deep-link-handler';
import { useQuickActions } from './use-quick-actions';
import { useShareLocation } from './use-share-location';

/** Receives riders who come from outside: by a link, a shortcut or a shared place. It shows nothing. */
export function EntryPoints() {
  useDeepLinkHandler();
  useQuickActions();
  useShareLocation();
  return null;
}
