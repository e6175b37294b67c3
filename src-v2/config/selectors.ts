/*
 * Answers what the running edition offers in the operating city. The selectors take the app name
 * and city from the session, ask `configManager`, and in several cases fall back to built-in
 * values. Remote values live outside the store, so the same session can get another answer after a
 * change; `remoteValuesChanged` is what makes screens ask again. Loading the module also gives
 * `requestConfiguration` its selectors.
 */
import { requestConfiguration } from '@/app/http/request-configuration';
import { type LanguageName, toLanguageName } from '@/app/session/languages';
import '@/app/session/session-slice';
import type { AppState } from '@/app/store/store';
import { deviceInfo } from '@/platform/device/device-info';
import { type AppConfig, defaultAppConfigs } from './editions/app-config';
import { builtInRecordOf, traitOf } from './editions/trait-of';
import { configManager } from './remote/config-manager';
import { createKeptAnswers } from './remote/kept-answers';
import { type CityConfigKey, defaultConfigs } from './remote-defaults/default-configs';
import type { NewFeatureFlags } from './remote-defaults/new-feature-flags';
import { isTabName, type TabName } from './remote-defaults/screens/tab-screens';

/** The running edition's record in the operating city. Every field has a value. */
export const selectAppConfig = ({ session }: AppState): AppConfig =>
  configManager.getAppSystemConfig(session.appName, session.operatingCity);

/** "velkaRombu" as "Velka Rombu". */
export const readableNameOf = (appName: string): string =>
  builtInRecordOf(appName).textConfig?.appReadableName ?? defaultAppConfigs.textConfig.appReadableName;
export const selectAppReadableName = ({ session }: AppState) => readableNameOf(session.appName);

/**
 * The built-in `default` entry sets the type for every city. `selectCityConfig` casts to it, which
 * checks nothing at run time.
 */
type CityValue<K extends CityConfigKey> = (typeof defaultConfigs)[K]['default'];

/** The operating city's value of a remote key. Cities that no table lists take the one for all others. */
export const selectCityConfig = <K extends CityConfigKey>({ session }: AppState, key: K): CityValue<K> =>
  (configManager.getCityConfig(key, session.operatingCity) ??
    configManager.getCityConfig(key, 'default') ??
    defaultConfigs[key].default) as CityValue<K>;

/**
 * Flags depend on the edition as well as the city, so `selectCityConfig`, which goes by city
 * alone, would not do.
 */
export const selectNewFeatureFlags = ({ session }: AppState): NewFeatureFlags =>
  configManager.getNewFeatureFlags(session.appName, session.operatingCity);

/** What the ride screens offer in the operating city. */
export const selectFeatureFlags = (state: AppState) =>
  configManager.getCityConfig('feature_flags', selectCityConfig(state, 'tracking_mode')) ??
  defaultConfigs.feature_flags.Normal;

export interface AppLanguage {
  name: LanguageName;
  /**
   * The name as the remote value writes it, where that gives no translation.
   */
  translatedName: string;
}

const keep = createKeptAnswers();

/** The languages to choose from in the operating city. */
export function getAppLanguages({ session }: AppState): readonly AppLanguage[] {
  // An edition's own choice of city outranks the operating city.
  const city = traitOf(session.appName, 'languagesOfCity') ?? session.operatingCity;
  // There is no step to `default` here as in `selectCityConfig`: an undefined answer ends as an
  // empty list.
  const allowed = configManager.getCityConfig('allowed_languages', city);
  // `filter` and `map` build a new list on each run, which looks like a change to a screen that
  // compares by reference. `keep` therefore gets `allowed`, the one value the list is built from.
  // Entries without a text as name are dropped: `[{ name: 'TAMIL' }, { name: 7 }]` leaves one
  // language.
  return keep('languages', [allowed], () =>
    (allowed ?? [])
      .filter(({ name }) => typeof name === 'string')
      .map(({ name, translatedName }) => ({
        name: toLanguageName(name),
        translatedName: translatedName ?? name,
      })),
  );
}

/** Without a tab that this version knows, home would have no way anywhere. */
export const selectTabs = (state: AppState): readonly TabName[] => {
  const { tabs } = selectCityConfig(state, 'tab_screens_config');
  // One known name is enough to keep the city's list, and it is then kept whole. With none, an
  // empty list included, the built-in tabs step in.
  const ofCity = tabs.some(isTabName) ? tabs : defaultConfigs.tab_screens_config.default.tabs;
  // Tabs set by the edition itself outrank both the city's list and the built-in one.
  return traitOf(state.session.appName, 'tabs') ?? ofCity;
};

/**
 * This and the icon settings take no state, as they depend on neither city nor edition.
 */
export const selectNearbyDriversConfig = () => configManager.getNearbyDriversConfig();
export const selectAppIconConfig = () => configManager.getAppIconConfig();
export const selectKaptureConfig = ({ session }: AppState) =>
  configManager.getKaptureConfig(session.operatingCity) ?? defaultConfigs.kapture_config.default;
export const selectNearbyEvents = (state: AppState) => selectCityConfig(state, 'nearby_events');
export const selectBoatingPlaceConfig = (state: AppState) => selectCityConfig(state, 'qp_boating_placeId');
export const lottieConfigs = (state: AppState) => selectCityConfig(state, 'city_lottie_config');

/**
 * Looked up by edition, not by city, with the built-in number of the same edition as fallback.
 */
export const selectSafetyHelplineNo = ({ session }: AppState) =>
  configManager.getAppBasedConfig('support_number', session.appName) ??
  defaultConfigs.support_number[session.appName];
export const selectReferralPayoutConfigV2 = (state: AppState) =>
  selectAppConfig(state).screenConfig.referralPayoutConfig;
export const selectReferralYouGet = (state: AppState) => selectReferralPayoutConfigV2(state).youGet;

/** The installed package, or in a browser the one that the edition has on phones. */
export const selectPackageId = (state: AppState) =>
  deviceInfo.bundleId || selectAppConfig(state).textConfig.appId;

// The selectors themselves are handed over, not their present answers, so a new city or remote
// value counts at the next call.
requestConfiguration.packageId = selectPackageId;
requestConfiguration.version = state => selectNewFeatureFlags(state).version;
requestConfiguration.timeoutMs = state => selectAppConfig(state).constants.apiTimeoutMs;
