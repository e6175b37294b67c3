import editions from '@assets/editions/editions.json';
import { getAppIconName, setAlternateAppIcon } from 'expo-alternate-app-icons';
import { buildSetting } from '../settings/build-settings';

/** Where the app's icon shows. Icons go by their keys in the catalogue. */
export interface Launcher {
  availableIcons(): string[];
  getCurrentIcon(): Promise<string>;
  changeIcon(key: string): Promise<void>;
  /** Android may close an app whose icon changes, so that has to wait until the rider has left it. */
  mayCloseApp?: boolean;
}

const DEFAULT = 'default';
const edition = editions[buildSetting('EDITION') as keyof typeof editions] ?? editions.velkaRombu;
const icons = [DEFAULT, ...Object.keys(edition.otherIcons)];

/** "vr_diwali" is "VrDiwali" in the manifest. */
const aliasOf = (key: string) =>
  key === DEFAULT ? 'Standard' : key.replace(/(?:^|_)(\w)/g, (_, letter: string) => letter.toUpperCase());

/** The icon chosen in this run. The package goes on naming the one by which the app was opened. */
let changedTo: string | undefined;

export const phoneLauncher: Launcher | undefined = {
  availableIcons: () => icons,
  getCurrentIcon: async () => changedTo ?? icons.find(key => aliasOf(key) === getAppIconName()) ?? DEFAULT,
  async changeIcon(key) {
    // The package disables the component that opened the app. That works for one change of icon, but must
    // never disable the activity that opens links.
    if (changedTo || !getAppIconName()) throw new Error('The icon changes at another start');
    await setAlternateAppIcon(aliasOf(key));
    changedTo = key;
  },
  mayCloseApp: true,
};
