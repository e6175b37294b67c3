/*
 * Gathers the built-in values from the neighbouring modules into one flat object whose property
 * names are the remote keys. Nothing is fetched here: the values are put together once, when the
 * module loads. Keys whose values are held by city and keys whose values are held by edition first
 * go into two objects of their own, so that a separate key type can be derived from each. The
 * remaining keys are added directly to the combined object, because their values follow neither
 * pattern; feature_flags, for one, is a record by tracking mode.
 */
import { enabledCountryConfigs } from '../editions/defaults/countries';
import { defaultAppSystemConfig } from '../editions/edition-registry';
import { defaultAllowedLanguages } from './allowed-languages';
import { defaultAppIconConfig } from './app-icons';
import { everyEdition } from './every-edition';
import { defaultClarityConfig, defaultSystemConfigs } from './logging';
import { defaultNewFeatureFlags, type NewFeatureFlags } from './new-feature-flags';
import { defaultUpiTpapConfig } from './payments';
import { defaultFilterAutocompleteConfig, defaultSliderOrPillConfig } from './place-search';
import { defaultDynamicCancellationReasonsConfig } from './ride/cancellation-reasons';
import { defaultDriverHighlightConfig, defaultNearbyDriversConfig } from './ride/drivers';
import {
  defaultBannerPopupsConfig,
  defaultCancellationBannerConfig,
  defaultCancellationBannerTexts,
} from './ride/ride-banners';
import { defaultBoostedRotatingTextConfig, defaultRotatingTextConfig } from './ride/searching-texts';
import { defaultFeatureFlagsConfig, defaultTrackingModeConfig } from './ride/tracking-modes';
import {
  defaultBannerConfig,
  defaultExploreItems,
  defaultHomeScreenModulesConfig,
  defaultIntercityRecommendations,
  defultHourlyRentalConfig,
  defultNearbyEventsConfig,
} from './screens/home-sections';
import { defaultAppBasedOnboarding, defaultLottieConfigs, defaultSplashConfigs } from './screens/onboarding';
import {
  defaultBoatingPlaceIdConfig,
  defaultCityBaseAdImage,
  defaultMoviePromotionalConfig,
} from './screens/promotions';
import {
  defaultDynamicAssets,
  defaultEnabledServices,
  defaultEnabledServicesV2,
  defaultEnabledServicesV3,
} from './screens/services';
import { defaultTabScreensConfig } from './screens/tab-screens';
import {
  defaultContactSupport,
  defaultKaptureConfig,
  defaultPersonalMailServicesNames,
  defaultSupportNumber,
} from './support';
import { defaultSkipAndStartJourneyConfig } from './transit';

/**
 * A key belongs here only if its value is a record by city, since CityConfigKey is derived from
 * this object and tells callers that a city can be looked up in it. For example,
 * filter_autocomplete is built from false with an exception for bangalore, so that city gets true.
 * Property names are the remote keys themselves, so their odd casing, as in qp_boating_placeId,
 * has to stay.
 */
const cityConfigs = {
  tracking_mode: defaultTrackingModeConfig,
  carousel_banner_config: defaultBannerConfig,
  system_configs: defaultSystemConfigs,
  dynamic_assets: defaultDynamicAssets,
  enabled_services: defaultEnabledServices,
  enabled_services_v2: defaultEnabledServicesV2,
  enabled_services_v3: defaultEnabledServicesV3,
  allowed_languages: defaultAllowedLanguages,
  explore_section: defaultExploreItems,
  new_feature_flags: defaultNewFeatureFlags,
  customer_cancellation_banner_threshold: defaultCancellationBannerConfig,
  cancellation_banner_texts: defaultCancellationBannerTexts,
  clarity_config: defaultClarityConfig,
  hourly_rental: defultHourlyRentalConfig,
  intercity_recommendations: defaultIntercityRecommendations,
  nearby_events: defultNearbyEventsConfig,
  homescreen_modules: defaultHomeScreenModulesConfig,
  rotating_text: defaultRotatingTextConfig,
  boosted_rotating_text: defaultBoostedRotatingTextConfig,
  use_slider_or_pill: defaultSliderOrPillConfig,
  filter_autocomplete: defaultFilterAutocompleteConfig,
  driver_highlight_config: defaultDriverHighlightConfig,
  tab_screens_config: defaultTabScreensConfig,
  qp_boating_placeId: defaultBoatingPlaceIdConfig,
  city_lottie_config: defaultLottieConfigs,
  splash_config: defaultSplashConfigs,
  kapture_config: defaultKaptureConfig,
  skip_and_start_journey: defaultSkipAndStartJourneyConfig,
  personal_mail_services_names: defaultPersonalMailServicesNames,
  movie_promotional_config: defaultMoviePromotionalConfig,
  city_base_ad_image: defaultCityBaseAdImage,
};

/**
 * Each value here has one entry for every app name. The two everyEdition calls without exceptions
 * put the same object under all names, so changing it through one edition would change it for the
 * others. The empty object in new_feature_flags_by_app means that no edition overrides a flag by
 * default.
 */
const editionConfigs = {
  contact_support: defaultContactSupport,
  support_number: defaultSupportNumber,
  app_based_onboarding: defaultAppBasedOnboarding,
  app_enabled_country_configs: everyEdition(enabledCountryConfigs),
  new_feature_flags_by_app: everyEdition<Partial<NewFeatureFlags>>({}),
};

/** The built-in value of every remote key: by city, by edition, by tracking mode, or one for all. */
export const defaultConfigs = {
  ...cityConfigs,
  ...editionConfigs,
  feature_flags: defaultFeatureFlagsConfig,
  nearby_drivers: defaultNearbyDriversConfig,
  banner_popups_config: defaultBannerPopupsConfig,
  app_icon_config: defaultAppIconConfig,
  dynamic_cancellation_reasons: defaultDynamicCancellationReasonsConfig,
  upi_tpap_config: defaultUpiTpapConfig,
  app_system_config: defaultAppSystemConfig,
};

/**
 * Derived from the object, so a new default extends the type by itself and a removed one breaks
 * its users at compile time.
 */
export type RemoteKey = keyof typeof defaultConfigs;
/**
 * A subset of RemoteKey: tracking_mode is in it, while feature_flags is not.
 */
export type CityConfigKey = keyof typeof cityConfigs;
export type EditionConfigKey = keyof typeof editionConfigs;
