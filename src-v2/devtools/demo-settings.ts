import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { AppName } from '@/app/session/app-names';
import type { LanguageName } from '@/app/session/languages';
import { dispatch } from '@/app/store/store';
import type { AppConfigLayer } from '@/config/editions/app-config';
import { configManager } from '@/config/remote/config-manager';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { remoteValuesChanged } from '@/config/remote/remote-values-slice';
import { defaultAllowedLanguages } from '@/config/remote-defaults/allowed-languages';
import { everyCity } from '@/config/remote-defaults/cities';
import type { RemoteKey } from '@/config/remote-defaults/default-configs';
import template from '@/config/starting-values/remote-config-template.json';
import type { KeyByLanguage } from '@/i18n/remote-by-language';
import { getMockCity } from '@/places/location/mock-position';
import { keyValueStore } from '@/platform/storage/key-value-store';

/** The remote values that hold content. All others turn something on, so operators need them as well. */
type ContentKey =
  | Extract<
      RemoteKey,
      | 'allowed_languages'
      | 'app_icon_config'
      | 'carousel_banner_config'
      | 'explore_section'
      | 'kapture_config'
      | 'nearby_events'
      | 'qp_boating_placeId'
      | 'support_number'
    >
  | KeyByLanguage
  | 'pickup_instructions_v3'
  | 'special_zone_gate_badges';

type WithoutSwitches<T> = T extends boolean
  ? never
  : T extends readonly unknown[]
    ? T
    : T extends object
      ? { [Field in keyof T]?: WithoutSwitches<T[Field]> }
      : T;

/**
 * What a feature makes up for the demo: pictures, campaigns, phone numbers. What turns something on stands in
 * `config/starting-values/`, so that operators have it too. The settings of all features are merged.
 */
export interface DemoSettings {
  /** By edition; "default" is for all that haven't decided for themselves. */
  editions?: Partial<Record<AppName | 'default', WithoutSwitches<AppConfigLayer>>>;
  remoteValues?: Partial<Record<ContentKey, unknown>>;
}

/** The language that these cities' riders are offered first beside English. Elsewhere it is Hindi. */
const localLanguages: Partial<Record<string, LanguageName>> = {
  chennai: 'TAMIL',
  amsterdam: 'DUTCH',
  helsinki: 'FINNISH',
};

function languagesIn(city = '') {
  const local = localLanguages[city];
  const [english, ...others] = defaultAllowedLanguages.default;
  return [
    english,
    ...others.filter(({ name }) => name === local),
    ...others.filter(({ name }) => name !== local),
  ];
}

/** The settings that the first screen needs, before the features' modules are loaded. */
const firstSettings = (): DemoSettings => ({
  remoteValues: {
    allowed_languages: {
      ...Object.fromEntries(Object.keys(localLanguages).map(city => [city, languagesIn(city)])),
      // Before sign-in the app doesn't know the city yet.
      default: languagesIn(getMockCity()),
    },
  },
});

const KEPT_KEY = 'demo_settings';

/** The values that operators import. */
const startingValues = () =>
  Object.fromEntries(
    Object.entries(template.parameters).map(([key, { defaultValue }]) => [
      key,
      JSON.parse(defaultValue.value),
    ]),
  );

const inAllCities = (editions: DemoSettings['editions'] = {}) =>
  Object.fromEntries(Object.entries(editions).map(([name, layer]) => [name, { default: layer }]));

function remoteTextsOf(all: readonly DemoSettings[]): Record<string, string> {
  const layers = all.flatMap(({ editions, remoteValues }) => [
    { app_system_config: inAllCities(editions) },
    remoteValues,
  ]);
  const values = Object.entries(deepNestedMerge({}, startingValues(), ...layers));
  return Object.fromEntries(values.map(([key, value]) => [key, JSON.stringify(value)]));
}

function putInForce(texts: Record<string, string>) {
  configManager.provider.defaultConfig = texts;
  void configManager.provider.initialize();
}

const mapValues = <From, To>(record: Record<string, From>, change: (value: From) => To) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));

/** A table that holds the same for all cities but a few. Its values are JSON already. */
interface FoldedTable {
  usual: string;
  exceptions: Record<string, string>;
}

function unfold({ usual, exceptions }: FoldedTable) {
  const values = Object.entries(everyCity(usual, exceptions)).map(([city, value]) => `"${city}":${value}`);
  return `{${values.join()}}`;
}

/** Browsers read all that is stored before the first screen, and a table for each city is long. */
function fold(text: string): FoldedTable | string {
  const { default: usual, ...others } = mapValues(JSON.parse(text) ?? {}, value => JSON.stringify(value));
  if (usual === undefined) return text;
  const exceptions = Object.fromEntries(Object.entries(others).filter(([, value]) => value !== usual));
  const folded = { usual, exceptions };
  return unfold(folded) === text ? folded : text;
}

type KeptSettings = Record<string, FoldedTable | string>;

/**
 * Like fetched remote values, the demo's are kept for the next start, so that its first screen needn't wait.
 */
export function restoreDemoSettings() {
  const kept = safeJsonParse<KeptSettings | null>(keyValueStore.getString(KEPT_KEY), null, KEPT_KEY);
  putInForce(
    kept
      ? mapValues(kept, value => (typeof value === 'string' ? value : unfold(value)))
      : remoteTextsOf([firstSettings()]),
  );
}

/** Makes the demo's remote values the defaults, which count until a developer sets others. */
export function applyDemoSettings(ofFeatures: readonly DemoSettings[]) {
  const texts = remoteTextsOf([firstSettings(), ...ofFeatures]);
  const present = configManager.provider.defaultConfig;
  const isSame = Object.keys({ ...present, ...texts }).every(key => present[key] === texts[key]);
  if (isSame) return;
  keyValueStore.set(KEPT_KEY, JSON.stringify(mapValues(texts, fold)));
  putInForce(texts);
  dispatch(remoteValuesChanged());
}
