import { nativeHost } from '@/platform/host/native-host';
import { defaultConfigs } from '../remote-defaults/default-configs';
import { newFeatureFlags } from '../schema/configs-schema';

/** What each flag must look like, and what it is as long as the service says nothing that does. */
const DVKConfigSchema = newFeatureFlags.fields ?? {};
export const defaultDvkConfigs = defaultConfigs.new_feature_flags.default;
type DvkConfigs = typeof defaultDvkConfigs;

/** Feature flags as a service on the phone decides them for this rider: it knows the context that the app gives it. */
export const DVKConfig = {
  getConfig<Key extends keyof DvkConfigs>(key: Key): DvkConfigs[Key] {
    try {
      const value = nativeHost.DVKModule?.getConfig(key)?.[key];
      const isSound = value !== undefined && DVKConfigSchema[key]?.problemOf(value) === undefined;
      return isSound ? (value as DvkConfigs[Key]) : defaultDvkConfigs[key];
    } catch {
      return defaultDvkConfigs[key];
    }
  },
};
