import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { type AppConfig, type AppConfigLayer, defaultAppConfigs } from '../editions/app-config';
import { admitsCity } from '../remote-defaults/city-rule';
import {
  type CityConfigKey,
  defaultConfigs,
  type EditionConfigKey,
  type RemoteKey,
} from '../remote-defaults/default-configs';
import type { NewFeatureFlags } from '../remote-defaults/new-feature-flags';
import { deepMerge, deepNestedMerge, inShapeOf, tableInShapeOf, withoutMisfits } from './deep-merge';
import { createKeptAnswers } from './kept-answers';
import { FirebaseRemoteConfigDataSource } from './remote-config-source';

type Defaults = typeof defaultConfigs;
/** What a key holds for each city, edition or tracking mode. */
type Member<K extends RemoteKey> = Defaults[K][keyof Defaults[K]];
type ByName<T> = Partial<Record<string, T>>;

/** Records and lists that no edition needs to have. */
const examples = {
  flowConfig: { emailOrMobileValidation: {} },
  uiConfig: {
    rateCardConfig: { rateCardVisibleKeys: [] },
    safetyBanners: {},
    showHomeAdvertisement: { activeWindows: [{}] },
  },
};

/**
 * Combines remote values with the built-in ones. Every answer is kept until the remote text behind it
 * changes: callers may ask as often as they like, and what hasn't changed stays the same object.
 */
function createConfigManager() {
  const keep = createKeptAnswers();
  const remoteValue = (key: RemoteKey) => remoteConfig.getText(key);

  const parsed = (key: RemoteKey, tag: string): unknown => {
    const text = remoteValue(key);
    return text
      ? keep(`${key} parsed`, [text], () => safeJsonParse<unknown>(text, undefined, tag))
      : undefined;
  };

  /** The built-in value of a key with the remote one laid over it. */
  const merged = <K extends RemoteKey>(key: K, tag: string): Defaults[K] => {
    const overlay = parsed(key, tag);
    return overlay
      ? keep(key, [overlay], () =>
          tableInShapeOf(defaultConfigs[key], deepMerge(defaultConfigs[key], overlay)),
        )
      : defaultConfigs[key];
  };

  /**
   * The remote value of a key in place of the built-in one. Only records that it lacks are taken from that.
   */
  const replaced = <K extends RemoteKey>(key: K, tag: string): Defaults[K] => {
    const value = parsed(key, tag);
    return isObject(value)
      ? keep(key, [value], () => tableInShapeOf(defaultConfigs[key], value as Defaults[K]))
      : defaultConfigs[key];
  };

  const member = <K extends RemoteKey>(table: Defaults[K], name: string) =>
    (table as ByName<Member<K>>)[name];

  /**
   * What a table holds for one city, edition or mode. Only that entry is merged, because a table has dozens
   * and the first screen waits for the answer.
   */
  function memberOf<K extends RemoteKey>(key: K, tag: string, name: string): Member<K> | undefined {
    const builtIn = defaultConfigs[key] as ByName<Member<K>>;
    const overlay = parsed(key, tag);
    if (!isObject(overlay) || overlay[name] === undefined) return builtIn[name];
    return keep(`${key} ${name}`, [overlay], () => {
      const above = { [name]: overlay[name] };
      const pattern = Object.hasOwn(builtIn, name) ? builtIn[name] : builtIn.default;
      return inShapeOf(pattern, deepMerge({ [name]: builtIn[name] }, above)[name]);
    });
  }

  const remoteAppSystemConfig = () =>
    parsed('app_system_config', 'app_system_config') as ByName<ByName<AppConfigLayer>> | undefined;

  const getAppSystemCityConfig = (appName: string, city: string, fallback: AppConfigLayer): AppConfigLayer =>
    remoteAppSystemConfig()?.[appName]?.[city] ?? fallback;

  /**
   * Each remote layer lies right over the built-in layer of the same scope. So an edition's built-in values
   * win over remote values that are meant for all editions.
   */
  const getAppSystemConfig = (appName: string, city: string): AppConfig =>
    keep(`${appName}-${city}`, [remoteAppSystemConfig()], () => {
      const builtIn: ByName<AppConfigLayer> =
        member<'app_system_config'>(defaultConfigs.app_system_config, appName) ?? {};
      const merged = deepNestedMerge(
        defaultAppConfigs,
        getAppSystemCityConfig('default', 'default', {}),
        builtIn.default,
        getAppSystemCityConfig(appName, 'default', {}),
        builtIn[city],
        getAppSystemCityConfig(appName, city, {}),
      );
      return inShapeOf(defaultAppConfigs, withoutMisfits(examples, merged));
    });

  return {
    /** Fetches the remote values. */
    provider: new FirebaseRemoteConfigDataSource(),
    remoteValue,
    remoteAppSystemConfig,
    getAppSystemCityConfig,
    getAppSystemConfig,

    /** A city that neither table lists has no value. */
    getCityConfig: <K extends CityConfigKey | 'feature_flags'>(key: K, city: string): Member<K> | undefined =>
      memberOf(key, `cityConfig_${key}`, city),
    getTrackingModeConfig: (key: 'tracking_mode', city: string) =>
      memberOf(key, `trackingModeConfig_${key}`, city),
    getAppBasedConfig: <K extends EditionConfigKey>(key: K, appName: string): Member<K> | undefined =>
      memberOf(key, `appBasedConfig_${key}`, appName),

    getBannerPopupsConfig: () => merged('banner_popups_config', 'banner_popups_config'),
    getAppIconConfig: () => merged('app_icon_config', 'app_icon_config'),
    getDynamicCancellationReasonsConfig: () =>
      merged('dynamic_cancellation_reasons', 'dynamic_cancellation_reasons'),
    getNearbyDriversConfig: () => replaced('nearby_drivers', 'nearbyDriversConfig'),
    getUpiTpapConfig: () => replaced('upi_tpap_config', 'upiTpapConfig'),
    getKaptureConfig: (city: string) =>
      member<'kapture_config'>(replaced('kapture_config', 'kaptureConfig'), city),

    /**
     * The remote table may come bare or as a member of a record. A city's entry
     * counts whole, with what it lacks.
     */
    getDriverHighlightConfig(city: string): Partial<Member<'driver_highlight_config'>> {
      const builtIn = defaultConfigs.driver_highlight_config;
      const remote = parsed('driver_highlight_config', 'driver_highlight_config');
      const table = (isObject(remote) && remote.driver_highlight_config) || remote;
      if (!isObject(table)) return builtIn[city] ?? builtIn.default;
      const entry = table[city] ?? table.default;
      if (!isObject(entry)) return builtIn.default;
      return keep('driver_highlight_config', [entry], () => {
        const sound = Object.entries(inShapeOf(builtIn.default, entry));
        return Object.fromEntries(sound.filter(([field]) => Object.hasOwn(entry, field)));
      });
    },

    getFilteredDynamicCancellationReasons(city: string) {
      const { reasons } = this.getDynamicCancellationReasonsConfig();
      return reasons.filter(({ visibility }) => admitsCity(visibility, city));
    },

    /** The city's flags with those of the edition laid over them. */
    getNewFeatureFlags(appName: string, city: string): NewFeatureFlags {
      const ofCity =
        this.getCityConfig('new_feature_flags', city) ?? defaultConfigs.new_feature_flags.default;
      const ofEdition = this.getAppBasedConfig('new_feature_flags_by_app', appName);
      return keep('new_feature_flags of both', [ofCity, ofEdition], () =>
        inShapeOf(ofCity, deepMerge(ofCity, ofEdition)),
      );
    },
  };
}

export const configManager = createConfigManager();
