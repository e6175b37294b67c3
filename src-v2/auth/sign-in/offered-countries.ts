import { COUNTRIES, type Country } from '@/config/countries';
import type { AppConfig } from '@/config/editions/app-config';

/** The countries whose numbers can sign in with the running edition, its favourites first. */
export function offeredCountries({ enabledCountryConfigs }: AppConfig): Country[] {
  const { enabledCountries, popularCountries } = enabledCountryConfigs;
  const codes = new Set([...popularCountries, ...enabledCountries.map(({ code }) => code)]);
  return [...codes].flatMap(code => COUNTRIES.find(country => country.code === code) ?? []);
}
