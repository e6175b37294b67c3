import { useEffect } from 'react';
import { logger } from '@/app/log/logger';
import { openByName } from '@/app/routes/open-by-name';
import { hostEvents } from '@/platform/host/host-events';
import { nativeHost } from '@/platform/host/native-host';
import { openHome } from './open-home';
import { handleSearchShortcutAction } from './shortcuts';

const actions: Readonly<Record<string, () => void>> = {
  bookRide: () => void openHome().then(() => handleSearchShortcutAction('quickAction_bookRide')),
  reportBugs() {
    openByName({ screen: 'helpAndSupportNavigator', params: { screen: 'helpAndSupportScreen' } });
  },
};
const run = ({ type = '' }: { type?: string }) => {
  if (Object.hasOwn(actions, type)) actions[type]?.();
};

/** Does what the rider chose in the menu of the app's icon. */
export function useQuickActions() {
  useEffect(() => {
    const pending = nativeHost.QuickActionModule?.checkPendingShortcut?.();
    pending
      ?.then(shortcut => shortcut && run(shortcut))
      .catch(error => logger.error('[useQuickActions] Error checking pending shortcut:', error));
    return hostEvents.listen('QuickActionTriggered', run);
  }, []);
}
