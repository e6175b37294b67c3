import { type CountryOption, enabledCountryConfigs } from './editions/defaults/countries';

const india = enabledCountryConfigs.enabledCountries[0] as CountryOption;

/**
 * The country that phone-number fields start with: the wanted one where the edition offers it, else India.
 */
export function getDefaultCountryByApp(
  code: string,
  offered?: { enabledCountries?: readonly CountryOption[] } | null,
): CountryOption {
  const countryOf = (wanted: string) => offered?.enabledCountries?.find(country => country.code === wanted);
  return countryOf(code) ?? countryOf(india.code) ?? india;
}
