import { getStringItem, setStringItem } from '@/app/storage/storage';
import type { Launcher } from '@/platform/app-icon/phone-launcher';
import { showPageIcon } from '@/platform/page-icon/page-icon';
import { DEFAULT_APP_ICON } from '../remote-defaults/app-icons';
import { selectAppIconConfig } from '../selectors';

/** A page can show every icon of the catalogue whose picture is an address. */
const pictures = () =>
  (selectAppIconConfig().catalog ?? []).filter(({ preview }) => /^(https?|data):/.test(preview));

const currentIcon = () => getStringItem('PAGE_APP_ICON') ?? DEFAULT_APP_ICON;

/** Sets the chosen icon again, since a page loses it when it is loaded anew. */
export const restorePageIcon = () =>
  showPageIcon?.(pictures().find(({ key }) => key === currentIcon())?.preview);

/** In the browser, the icon of the tab stands in for the launcher's. */
export const pageLauncher: Launcher | undefined = showPageIcon && {
  availableIcons: () => [...new Set([DEFAULT_APP_ICON, ...pictures().map(({ key }) => key)])],
  getCurrentIcon: async () => currentIcon(),
  async changeIcon(key) {
    setStringItem('PAGE_APP_ICON', key);
    restorePageIcon();
  },
};
