import { nativeHost } from '@/platform/host/native-host';
import { defaultConfigs } from '../remote-defaults/default-configs';
import { newFeatureFlags } from '../schema/configs-schema';

/**
 * The schema of each flag, and its built-in value. That counts unless the service gives a value that fits
 * the schema.
 */
const DVKConfigSchema = newFeatureFlags.fields ?? {};
export const defaultDvkConfigs = defaultConfigs.new_feature_flags.default;
type DvkConfigs = typeof defaultDvkConfigs;

/**
 * Feature flags that a service on the phone decides for this rider. What it knows of the rider comes from
 * `updateDvkContext`. No build has that service yet, so no screen asks here.
 */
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
