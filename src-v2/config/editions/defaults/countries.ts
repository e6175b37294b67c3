/** A country as phone-number fields offer it. */
export interface CountryOption {
  code: string;
  label: string;
  /** The dialling code, "+91". */
  value: string;
  countryFlag: string;
}

export const enabledCountryConfigs = {
  enabledCountries: [{ code: 'IN', label: 'India', value: '+91', countryFlag: '🇮🇳' }] as CountryOption[],
  enabledPopularCountriesForApp: false,
  /** Country codes, in the order in which they are offered first. */
  popularCountries: [] as string[],
  /** Countries whose numbers can sign in by code. */
  otpSupportedCountries: ['IN'],
};
