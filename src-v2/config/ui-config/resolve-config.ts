import { deepMerge, inShapeOf } from '../remote/deep-merge';
import type { RawConfig, Section } from './raw-config';
import type { ThemeName } from './theme-colors';

/** What a city and an edition change of a section. The city has the last word. */
function findOverride(section: Section<unknown>, city: string, appName: string): object | undefined {
  const ofEdition = section.overrides?.[appName];
  const ofCity = section.overrides?.[city];
  return ofEdition && ofCity ? inShapeOf(ofEdition, deepMerge(ofEdition, ofCity)) : (ofCity ?? ofEdition);
}

/** The looks of one edition in one city and theme. */
export function resolveConfig(raw: RawConfig, city: string, theme: ThemeName, appName: string) {
  const resolve = <T extends object>(section: Section<T>): T =>
    inShapeOf(section.default, deepMerge(section.default, findOverride(section, city, appName)));

  return {
    startTypingImage: resolve(raw.startTypingImage),
    locationNotFound: resolve(raw.locationNotFound),
    themeColors: resolve(raw.themeColors)[theme],
    cityComponentMode: resolve(raw.cityComponentMode).value,
    componentConfig: raw.componentConfig,
    nearbyEventsConfig: raw.nearbyEventsConfig,
    hourlyRentalData: raw.hourlyRentalData,
    intercityData: raw.intercityData,
  };
}

export type ResolvedConfig = ReturnType<typeof resolveConfig>;
