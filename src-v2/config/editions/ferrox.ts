/*
 * Describes the Ferrox edition, with euro amounts, a 24-hour clock and a map that starts in
 * Helsinki, laid over the switches of `fullService`. Its country settings and profile tab build on
 * Corvane's default layer, so a change there reaches this edition too.
 */
import { corvaneDefaultConfig } from './corvane';
import { withFullService } from './full-service';

/**
 * Corvane's country settings are spread first so that the two lists after them win. `profileTab`
 * is undefined if Corvane has no screenConfig.
 */
export const ferroxConfig = withFullService({
  constants: {
    websiteLink: 'https://www.ferrox.example/',
    termsAndConditionLink: 'https://www.ferrox.example/terms',
    privacyPolicyLink: 'https://www.ferrox.example/privacy',
  },
  traits: { invitation: { city: 'Helsinki', logo: 'zv_ic_ferrox_logo' } },
  textConfig: { appReadableName: 'Ferrox', appId: 'in.ferrox.rider', currencySymbol: '€' },
  merchantData: { initialCoordinate: { latitude: 60.1699, longitude: 24.9384 } },
  flowConfig: { skipOnboardingCarousel: true, defaultCountry: 'FI', defaultTimeFormate: '24h' },
  enabledCountryConfigs: {
    ...corvaneDefaultConfig.enabledCountryConfigs,
    popularCountries: ['FI', 'SE', 'NL'],
    otpSupportedCountries: ['FI'],
  },
  screenConfig: {
    reviewAndFeedbackScreenConfig: { feedbackScreenVariant: 'ferrox' },
    profileTab: corvaneDefaultConfig.screenConfig?.profileTab,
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
});
