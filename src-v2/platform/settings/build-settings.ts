import Constants from 'expo-constants';
import type defaults from './settings.json';

/** What a build can be told from outside. `.env.example` says what each of them is for. */
type SettingName = keyof typeof defaults;

/** A setting of this build; the empty text when it isn't set. */
export function buildSetting(name: SettingName): string {
  const settings: Partial<Record<SettingName, string>> = Constants.expoConfig?.extra?.settings ?? {};
  return settings[name] ?? '';
}
