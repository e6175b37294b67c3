/*
 * Holds the values that operators load into Firebase Remote Config when they begin, and turns them
 * into Firebase's import format. The layers and flags at the top are put together into
 * `startingValues`, one entry for each remote key, and `remoteConfigTemplate` writes each entry's
 * value as JSON text. The test beside it compares that result with remote-config-template.json, so
 * after any change here the script has to run again.
 */
import type { AppName } from '@/app/session/app-names';
import type { AppConfigLayer } from '../editions/app-config';
import { fullService } from '../editions/full-service';
import { everyCity } from '../remote-defaults/cities';
import type { RemoteKey } from '../remote-defaults/default-configs';
import { everyEdition } from '../remote-defaults/every-edition';
import type { NewFeatureFlags } from '../remote-defaults/new-feature-flags';
import { defaultNearbyDriversConfig } from '../remote-defaults/ride/drivers';
import { defaultCancellationBannerConfig } from '../remote-defaults/ride/ride-banners';
import type { TabSet } from '../remote-defaults/screens/tab-screens';
import { allServices, allTransitServices } from './services';

/**
 * One remote key's starting value. `remoteConfigTemplate` passes `about` on as the parameter's
 * description and `value` as its default.
 */
interface StartingValue {
  /** Shown in Firebase's console, which takes up to 100 characters. */
  about: string;
  /**
   * Each key has a shape of its own, so the type says nothing here. The schemas check it in
   * starting-values.test.ts. It must survive `JSON.stringify`, which drops functions and undefined
   * fields.
   */
  value: unknown;
}

/**
 * Features that stay hidden until the build has their key or account; docs/editions.md says which ones they
 * need.
 */
const withAccounts: AppConfigLayer = {
  flowConfig: { enableSuveloFundraising: true },
  adsConfig: { enabled: true, googleAdsEnabled: true },
};

/**
 * Spreading replaces whole sections and doesn't merge them. `flowConfig` is therefore put together
 * again from both sources: with the two spreads alone, `enableSuveloFundraising` would be the only
 * flow setting left. `screenConfig` is spread once more for the same reason. One level deeper
 * nothing is merged, so `gettingStartedCarouselScreenConfig` here replaces the whole of any that
 * `fullService` has.
 */
const everywhere: AppConfigLayer = {
  ...fullService,
  ...withAccounts,
  flowConfig: { ...fullService.flowConfig, ...withAccounts.flowConfig },
  screenConfig: {
    ...fullService.screenConfig,
    gettingStartedCarouselScreenConfig: { showLanguageSelection: true },
  },
};

/**
 * Features that an edition's own record switches off. A value for all editions doesn't turn them on, only
 * one under the edition's name does.
 */
const editions: Partial<Record<AppName, Record<string, AppConfigLayer>>> = {
  velkaRombu: {
    default: {
      flowConfig: {
        enableSuveloFundraising: true,
        customPickupConfig: fullService.flowConfig.customPickupConfig,
        notificationPreferencesConfig: fullService.flowConfig.notificationPreferencesConfig,
      },
      uiConfig: {
        enableInAppUpiBanner: true,
        inAppUpiBannerScreens: ['home', 'journey_info', 'bus_otp', 'single_mode_bus'],
      },
    },
    bangalore: { uiConfig: { showOtpBusButton: true } },
  },
  rombuDuzar: { default: { screenConfig: { eventScreenConfig: { showAllTicketButton: true } } } },
  corvane: {
    default: {
      flowConfig: { invoiceFormat: 'ferrox', defaultTimeFormate: '24h' },
      screenConfig: { reviewAndFeedbackScreenConfig: { feedbackScreenVariant: 'ferrox' } },
    },
  },
  ferrox: { default: { flowConfig: { invoiceFormat: 'ferrox' } } },
};

/**
 * Used twice below: for all editions, and spread again into the entry for ferrox, which adds
 * `enableStripePayments`. A flag added here reaches both.
 */
const flags: Partial<NewFeatureFlags> = { enableChatImageUpload: true };
/**
 * Stands under bangalore only. Flags that depend on the edition and not on the city belong in
 * `flags`, which goes to another remote key.
 */
const cityFlags: Partial<NewFeatureFlags> = {
  autoActivatePass: true,
  transitBookingFlow: { METRO: 'frfs', SUBWAY: 'frfs', BUS: 'frfs' },
};
/**
 * Also for bangalore only. Other cities get no tabs from the starting values.
 */
const tabs: TabSet = {
  tabs: ['HomeTab', 'ServicesTab', 'LiveTab', 'TicketsTab', 'SafetyTab', 'ProfileTab'],
};

/**
 * What operators turn on in the remote configuration when they begin. `node
 * scripts/write-starting-values.mjs` makes the file that they import, which the demo reads too.
 */
export const startingValues: Partial<Record<RemoteKey, StartingValue>> = {
  app_system_config: {
    about: 'Switches by edition and city. docs/editions.md has a line on each',
    value: { default: { default: everywhere }, ...editions },
  },
  new_feature_flags: {
    about: 'By city. Passes start by themselves; two stations open the ticket at once',
    value: { bangalore: cityFlags },
  },
  new_feature_flags_by_app: {
    about: 'By edition. Photos in the chat with the driver; cards, which need a Stripe account',
    value: everyEdition(flags, { ferrox: { ...flags, enableStripePayments: true } }),
  },
  tab_screens_config: {
    about: 'By city. The tabs at the bottom: here with one for safety',
    value: { bangalore: tabs },
  },
  enabled_services_v3: {
    about: 'By city. The services on the home screen: here also events, boats, ambulances and passes',
    value: { bangalore: allServices },
  },
  enabled_services_v2: {
    about: 'By city. What the Services tab lists: here also boats and ambulances',
    value: { bangalore: allTransitServices },
  },
  nearby_drivers: {
    about: 'Free vehicles around the rider on the home screen’s map',
    value: { ...defaultNearbyDriversConfig, androidEnabled: true },
  },
  customer_cancellation_banner_threshold: {
    about: 'By city. From which share of cancelled rides the rider is warned, in per cent',
    value: everyCity({ ...defaultCancellationBannerConfig.default, showBanner: true, percentage: 30 }),
  },
};

/** The values as Firebase Remote Config exports and imports them. */
export const remoteConfigTemplate = () => ({
  conditions: [],
  parameters: Object.fromEntries(
    Object.entries(startingValues).map(([key, { about, value }]) => [
      key,
      { defaultValue: { value: JSON.stringify(value) }, description: about, valueType: 'JSON' },
    ]),
  ),
});
