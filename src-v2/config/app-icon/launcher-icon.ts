import { AppState } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isAtTabs } from '@/app/routes/navigate';
import { isSearchRunning } from '@/app/session/driver-search';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { phoneLauncher } from '@/platform/app-icon/phone-launcher';
import { deviceInfo } from '@/platform/device/device-info';
import { type AppIconConfig, DEFAULT_APP_ICON } from '../remote-defaults/app-icons';
import { createAppIconManager } from './app-icon-manager';
import type { AppIconContext } from './evaluate-app-icon';
import { pageLauncher } from './page-launcher';

const launcher = phoneLauncher ?? pageLauncher;

/** The icons that the host can show. */
export const getBundledIcons = (): string[] => launcher?.availableIcons() ?? [DEFAULT_APP_ICON];

export const getCurrentAppIcon = async (): Promise<string> =>
  (await launcher?.getCurrentIcon()) ?? DEFAULT_APP_ICON;

export const appIconStore = {
  getUserSelectedIcon: () => getStringItem('USER_SELECTED_APP_ICON'),
  setUserSelectedIcon(key: string) {
    // A pick counts from the icon that the launcher still has: whoever goes back to that one changes nothing.
    wished = undefined;
    setStringItem('USER_SELECTED_APP_ICON', key);
  },
};

/** The icon that the launcher gets when the rider leaves the app; none while it has the right one. */
let wished: string | undefined;

/**
 * Android may close the app when its icon changes. So nothing may be going on that the rider needs: a ride
 * or the search for one, an SOS, a payment in another app.
 */
function mayCloseNow() {
  const state = store.getState();
  return (
    isAtTabs() &&
    selectActiveBookingIds(state).length === 0 &&
    !isSearchRunning() &&
    !selectLocationSharingContext(state)
  );
}

if (launcher?.mayCloseApp)
  AppState.addEventListener('change', state => {
    const icon = wished;
    if (state !== 'background' || !icon || !mayCloseNow()) return;
    wished = undefined;
    void quietly('The launcher icon stayed as it was:', () => launcher.changeIcon(icon));
  });

export const appIconManager = createAppIconManager({
  bridge: {
    supportsDynamicIcon: () => getBundledIcons().length > 1,
    getCurrentIcon: async () => wished ?? (await getCurrentAppIcon()),
    async changeIcon(key) {
      if (!launcher?.mayCloseApp) return launcher?.changeIcon(key);
      wished = key === (await getCurrentAppIcon()) ? undefined : key;
    },
  },
  store: appIconStore,
});

/** Adds the edition's own icon, which gives way to every other rule. */
export const mergeDynamicAppLogoRule = (config: AppIconConfig, icon: string | undefined): AppIconConfig =>
  !icon || icon === DEFAULT_APP_ICON
    ? config
    : {
        ...config,
        rules: [...(config.rules ?? []), { id: 'app-system-config-default-icon', icon, priority: 0 }],
      };

type Circumstances = Pick<
  AppIconContext,
  'config' | 'customerTags' | 'appName' | 'city' | 'isCriticalMoment'
>;

export const reconcileAppIcon = (circumstances: Circumstances) =>
  appIconManager.reconcile({
    ...circumstances,
    now: serverNow(),
    platform: 'android',
    appVersion: deviceInfo.appVersion,
    bundledIcons: getBundledIcons(),
  });
