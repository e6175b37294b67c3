import { assets } from './defaults/assets';
import { enabledCountryConfigs } from './defaults/countries';
import { flowConfig, flowMigration } from './defaults/flow-config';
import { constants, merchantData } from './defaults/merchant';
import { screenConfig } from './defaults/screen-config';
import { sosConfig } from './defaults/sos-config';
import { languageTextConfig, textConfig } from './defaults/texts';
import { traits } from './defaults/traits';
import { uiConfig } from './defaults/ui-config';

export interface AdSlot {
  unitId: string;
  sizes: string[];
  enabled: boolean;
}

interface PreLoginLegalPolicy {
  policyType: string;
  titleKey: string;
  url: string;
}

/**
 * The record that every edition starts from. It has a value for each field, so a running edition has too.
 */
export const defaultAppConfigs = {
  /** Whether taxis come first or public transport does. */
  appType: 'ride-hailing' as 'ride-hailing' | 'multimodal',
  traits,
  constants,
  merchantData,
  textConfig,
  languageTextConfig,
  flowConfig,
  flowMigration,
  uiConfig,
  assets,
  screenConfig,
  sosConfig,
  adsConfig: {
    enabled: false,
    googleAdsEnabled: false,
    /** Ad slots by placement. What a screen says about its own slot wins. */
    placements: {} as Record<string, Partial<AdSlot>>,
    /** In-house pictures by where they show. */
    images: {} as Record<string, string>,
    redirectUrl: '',
  },
  /** Offered before sign-in. */
  preLoginLegalPolicies: [] as PreLoginLegalPolicy[],
  /** On from the start, because the schema of remote records has no field to switch it. */
  otaConfig: { enabled: true, showBannerOnHome: true },
  /** The launcher icon that the edition asks for. */
  dynamicAppLogo: 'default',
  enabledCountryConfigs,
};

/** Everything that an edition decides: names, links, switches, designs, pictures. */
export type AppConfig = typeof defaultAppConfigs;

type Plain = string | number | boolean | null | undefined;

/** Part of a record; lists are given whole. */
type Layer<T> = T extends Plain | readonly unknown[] ? T : { [Field in keyof T]?: Layer<T[Field]> };

/** What an edition, or a city of it, changes. */
export type AppConfigLayer = Layer<AppConfig>;

/** An edition's layers: "default" for all its cities, and more by city name. */
export type EditionConfig = { default: AppConfigLayer } & Record<string, AppConfigLayer>;
