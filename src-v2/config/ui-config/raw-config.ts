import { defaultThemeColors, violetThemeColors } from './theme-colors';

/** A value, and what single cities or editions change of it, under their names. */
export interface Section<T> {
  default: T;
  overrides?: Record<string, object>;
}

/** The home screen's parts by component mode. */
export const componentConfigs = {
  liteMode: { showSearchButtonIcon: false, showBanner: false, velkaPromise: true },
  default: { showSearchButtonIcon: true, showBanner: true, velkaPromise: false },
};

/** The built-in looks of all cities and editions. */
export const defaultAppConfig = {
  startTypingImage: { default: { uri: 'zv_ic_start_typing' } } as Section<{ uri: string }>,
  locationNotFound: { default: { uri: 'zv_ic_location_not_found' } } as Section<{ uri: string }>,
  themeColors: {
    default: defaultThemeColors,
    overrides: { corvane: violetThemeColors, ferrox: violetThemeColors },
  } as Section<typeof defaultThemeColors>,
  cityComponentMode: { default: { value: 'default' } } as Section<{ value: keyof typeof componentConfigs }>,
  componentConfig: componentConfigs,
  nearbyEventsConfig: [] as unknown[],
  hourlyRentalData: [] as unknown[],
  intercityData: [] as unknown[],
};

export type RawConfig = typeof defaultAppConfig;
