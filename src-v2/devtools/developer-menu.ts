import { DevSettings } from 'react-native';

/** Adds to the menu that opens when a phone with a development build is shaken. */
export function addToDeveloperMenu(items: Record<string, () => void>) {
  if (!__DEV__) return;
  for (const [title, open] of Object.entries(items)) DevSettings.addMenuItem(title, open);
}
