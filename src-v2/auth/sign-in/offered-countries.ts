/*
 * Turns the country codes of the edition's configuration into entries of the country list, split
 * into popular and other ones, plus the one to start with. No country appears in both groups.
 */
import { COUNTRIES, type Country } from '@/config/countries';
import { getDefaultCountryByApp } from '@/config/default-country';
import type { AppConfig } from '@/config/editions/app-config';

/**
 * Keeps the order of the codes and drops a code that the list doesn't know.
 */
const withCodes = (codes: readonly string[]) =>
  codes.flatMap(code => COUNTRIES.find(country => country.code === code) ?? []);

export interface OfferedCountries {
  popular: Country[];
  others: Country[];
  /** The one to start with. */
  home: Country;
}

/** The countries whose numbers can sign in with the running edition. */
export function offeredCountries({ enabledCountryConfigs, flowConfig }: AppConfig): OfferedCountries {
  const { enabledCountries, enabledPopularCountriesForApp, popularCountries } = enabledCountryConfigs;
  const popular = withCodes(enabledPopularCountriesForApp ? popularCountries : []);
  const others = withCodes(enabledCountries.map(({ code }) => code)).filter(
    country => !popular.includes(country),
  );
  // This code must be in the country list, as home is used without a check for undefined.
  const { code } = getDefaultCountryByApp(flowConfig.defaultCountry, enabledCountryConfigs);
  return { popular, others, home: withCodes([code])[0] as Country };
}
