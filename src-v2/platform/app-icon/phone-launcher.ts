import editions from '@assets/editions/editions.json';
import { getAppIconName, setAlternateAppIcon } from 'expo-alternate-app-icons';
import { buildSetting } from '../settings/build-settings';

/** Where the app's icon shows. Icons go by their keys in the catalogue. */
export interface Launcher {
  availableIcons(): string[];
  getCurrentIcon(): Promise<string>;
  changeIcon(key: string): Promise<void>;
}

const DEFAULT = 'default';
const edition = editions[buildSetting('EDITION') as keyof typeof editions] ?? editions.velkaRombu;
const otherIcons = Object.keys(edition.otherIcons);

/** "vr_diwali" is "VrDiwali" in the manifest. */
const aliasOf = (key: string) => key.replace(/(?:^|_)(\w)/g, (_, letter: string) => letter.toUpperCase());

/** The package tells by which icon the app was opened, also after a change. */
let changedTo: string | undefined;

export const phoneLauncher: Launcher | undefined = {
  availableIcons: () => [DEFAULT, ...otherIcons],
  getCurrentIcon: async () =>
    changedTo ?? otherIcons.find(key => aliasOf(key) === getAppIconName()) ?? DEFAULT,
  async changeIcon(key) {
    // The package turns off only the icon that opened the app: a second change would leave two icons behind.
    if (changedTo) throw new Error('The icon changes once in a run');
    await setAlternateAppIcon(key === DEFAULT ? null : aliasOf(key));
    changedTo = key;
  },
};
