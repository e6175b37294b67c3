import type { EditionConfig } from './app-config';

export const ferroxConfig: EditionConfig = {
  default: {
    constants: {
      websiteLink: 'https://www.ferrox.example/',
      termsAndConditionLink: 'https://www.ferrox.example/terms',
      privacyPolicyLink: 'https://www.ferrox.example/privacy',
    },
    textConfig: { appReadableName: 'Ferrox', appId: 'in.ferrox.rider' },
    uiConfig: {
      estimatesVariant: 'ferrox',
      homeScreenVariants: {
        greetingHeader: true,
        searchBar: 'ferrox',
        footer: 'ferrox',
        famousSpots: 'ferrox',
        recentSearches: 'ferrox',
      },
    },
  },
};
