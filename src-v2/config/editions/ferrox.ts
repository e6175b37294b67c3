import type { EditionConfig } from './app-config';
import { corvaneDefaultConfig } from './corvane';

export const ferroxConfig: EditionConfig = {
  default: {
    constants: {
      websiteLink: 'https://www.ferrox.example/',
      termsAndConditionLink: 'https://www.ferrox.example/terms',
      privacyPolicyLink: 'https://www.ferrox.example/privacy',
    },
    textConfig: { appReadableName: 'Ferrox', appId: 'in.ferrox.rider' },
    merchantData: { initialCoordinate: { latitude: 60.1699, longitude: 24.9384 } },
    flowConfig: { skipOnboardingCarousel: true, defaultCountry: 'FI' },
    enabledCountryConfigs: {
      ...corvaneDefaultConfig.enabledCountryConfigs,
      popularCountries: ['FI', 'SE', 'NL'],
      otpSupportedCountries: ['FI'],
    },
    uiConfig: {
      estimatesVariant: 'ferrox',
      licensePlateStyle: 'eu',
      licensePlateCountryCode: 'FIN',
      homeScreenVariants: {
        greetingHeader: true,
        searchBar: 'ferrox',
        footer: 'ferrox',
        famousSpots: 'ferrox',
        recentSearches: 'ferrox',
      },
    },
  },
  helsinki: { textConfig: { currencySymbol: '€' } },
};
