import { safeJsonParse, safeJsonParseWithResult } from '@/app/log/safe-json-parse';
import { dispatch } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { remoteValuesChanged } from './remote-values-slice';

/** Brings the remote values to the device. */
export class FirebaseRemoteConfigDataSource {
  /** The JSON text that each key has until a value is fetched. Only the demo has such texts. */
  defaultConfig: Record<string, string> = {};
  /**
   * The parsed values of these keys. No code takes them from here:
   * `configManager` parses what it is asked for.
   */
  configs: Record<string, unknown> = {
    tracking_mode: undefined,
    feature_flags: undefined,
    carousel_banner_config: undefined,
    system_configs: undefined,
    enabled_services: undefined,
    allowed_languages: undefined,
    explore_section: undefined,
    support_number: undefined,
    enabled_services_v2: undefined,
    new_feature_flags: undefined,
  };

  async initialize() {
    await remoteConfig.setDefaults(this.defaultConfig);
  }

  async fetchConfigs() {
    await remoteConfig.fetchAndActivate();
    const configs = { ...this.configs };
    for (const [key, text] of Object.entries(this.defaultConfig)) {
      const remote = safeJsonParseWithResult<unknown>(
        remoteConfig.getText(key),
        null,
        `firebaseConfig_${key}`,
      );
      configs[key] = remote.success ? remote.data : safeJsonParse(text, {}, `defaultConfig_${key}`);
    }
    this.configs = configs;
    dispatch(remoteValuesChanged());
  }

  getConfig(key: string) {
    return this.configs[key];
  }
}
