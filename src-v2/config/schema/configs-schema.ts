/*
 * Holds the table that `setRemoteValue` consults before it stores a value. A record is laid over
 * the built-in value first, so a field that is required here may be absent from the remote text if
 * the built-in value supplies it. Kinds come from built-in examples through `like`, or are written
 * out where an example would say too little. One misfit anywhere fails the whole value, and the
 * answer names the path to it.
 */
import { defaultConfigs, type RemoteKey } from '../remote-defaults/default-configs';
import { PartialAppConfig } from './app-config-schema';
import {
  anything,
  boolean,
  dictionary,
  type Kind,
  like,
  list,
  number,
  oneOf,
  optional,
  record,
  text,
} from './kinds';
import { carouselBanner } from './ui-config-schema';

/**
 * Only the shape is checked: `type` may be any text, and `cities` has to be there even if it is
 * empty.
 */
const cityRule = record({ type: text, cities: list(text) });
/**
 * Serves as the value in `tracking_mode` and as the name in `feature_flags`, because
 * `selectFeatureFlags` looks up the second by the first. With `{ pune: 'Moderate' }`, Pune gets
 * the flags under `Moderate`; a mode outside these three is refused in both places.
 */
const trackingMode = oneOf('Normal', 'Moderate', 'Extreme');
/**
 * The example for each city's flags. A flag added to this entry becomes required in the checked
 * value.
 */
const flags = defaultConfigs.new_feature_flags.default;
/**
 * `appUpdateMethod` stands after the spread so that it replaces what `like` derived; from a text
 * example that would be any text. `DVKConfig` also uses the `fields` of this record to check flags
 * one at a time, so it has to stay a record.
 */
export const newFeatureFlags = record({
  ...like(flags).fields,
  appUpdateMethod: oneOf('force_update', 'ignore_update', 'flexible_update'),
});

/**
 * Shared by the plain and the boosted texts. An entry for Pune whose first item lacks a zoom gives
 * "pune: 0: zoomLevel: Expected a number".
 */
const rotatingTexts = list(record({ duration: number, texts: dictionary(text), zoomLevel: number }));
/**
 * `enabled_services_v2` lists these directly under a name, `enabled_services_v3` one level deeper
 * under `services`. Further fields beside the three pass unchecked.
 */
const service = record({ label: text, imgSrc: text, serviceTag: text });
/**
 * An event may leave this out altogether, but once present it needs all four fields. Coordinates
 * are numbers: a `lat` of "13.08" is refused.
 */
const rideData = record({ title: text, fullAddress: text, lat: number, lon: number });

/** What a city-keyed value looks like, from the built-in one. */
const likeDefault = (key: keyof typeof defaultConfigs) =>
  dictionary(like((defaultConfigs[key] as Record<string, unknown>).default));

/** What the value of each remote key looks like once it lies over the built-in one. */
export const ConfigsSchema: Record<RemoteKey, Kind> = {
  tracking_mode: dictionary(trackingMode),
  feature_flags: dictionary(like(defaultConfigs.feature_flags.Normal), trackingMode),
  carousel_banner_config: dictionary(carouselBanner),
  system_configs: likeDefault('system_configs'),
  dynamic_assets: dictionary(dictionary(text)),
  enabled_services: likeDefault('enabled_services'),
  allowed_languages: dictionary(list(record({ name: text, translatedName: text }))),
  explore_section: dictionary(
    list(record({ name: text, lat: optional(number), lon: optional(number), category: optional(text) })),
  ),
  support_number: dictionary(like(defaultConfigs.support_number.velkaRombu)),
  enabled_services_v2: dictionary(list(service)),
  new_feature_flags: dictionary(newFeatureFlags),
  new_feature_flags_by_app: dictionary(record({})),
  customer_cancellation_banner_threshold: likeDefault('customer_cancellation_banner_threshold'),
  cancellation_banner_texts: dictionary(
    record({ title: optional(dictionary(text)), description: optional(dictionary(text)) }),
  ),
  clarity_config: dictionary(boolean),
  contact_support: dictionary(boolean),
  hourly_rental: dictionary(like(defaultConfigs.hourly_rental.bangalore)),
  intercity_recommendations: dictionary(like(defaultConfigs.intercity_recommendations.bangalore)),
  nearby_events: dictionary(
    record({
      eventsCell: list(record({ title: text, rideData: optional(rideData) })),
      topTitle: text,
      bottomImageUrl: text,
      topLottieUrl: text,
      backgroundColor: text,
    }),
  ),
  nearby_drivers: like(defaultConfigs.nearby_drivers),
  homescreen_modules: dictionary(list(text)),
  rotating_text: dictionary(rotatingTexts),
  boosted_rotating_text: dictionary(rotatingTexts),
  use_slider_or_pill: likeDefault('use_slider_or_pill'),
  banner_popups_config: like(defaultConfigs.banner_popups_config),
  app_icon_config: record({
    enabled: boolean,
    catalog: optional(list(record({ key: text, label: text, preview: text }))),
    rules: optional(list(record({ id: text, icon: text, priority: number }))),
  }),
  filter_autocomplete: dictionary(boolean),
  driver_highlight_config: likeDefault('driver_highlight_config'),
  dynamic_cancellation_reasons: record({
    reasons: list(record({ code: text, icon: text, translationKey: text, visibility: cityRule })),
  }),
  tab_screens_config: dictionary(record({ tabs: list(text) })),
  enabled_services_v3: dictionary(record({ services: list(service) })),
  qp_boating_placeId: dictionary(record({ boatingPlaceId: anything })),
  city_lottie_config: likeDefault('city_lottie_config'),
  splash_config: dictionary(record({ type: oneOf('lottie', 'video'), url: text, expiresAt: optional(text) })),
  kapture_config: likeDefault('kapture_config'),
  skip_and_start_journey: likeDefault('skip_and_start_journey'),
  app_based_onboarding: dictionary(oneOf('NO_MULTIMODAL', 'VELKA_TRANSIT', 'MULTIMODAL')),
  personal_mail_services_names: dictionary(list(text)),
  app_enabled_country_configs: dictionary(
    record({
      enabledCountries: list(record({ label: text, value: text, countryFlag: text })),
      enabledPopularCountriesForApp: boolean,
      otpSupportedCountries: list(text),
    }),
  ),
  movie_promotional_config: likeDefault('movie_promotional_config'),
  city_base_ad_image: likeDefault('city_base_ad_image'),
  app_system_config: dictionary(dictionary(PartialAppConfig)),
  upi_tpap_config: record({ service: text, issuingPsp: text }),
};
