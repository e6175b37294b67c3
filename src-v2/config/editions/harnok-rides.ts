import type { EditionConfig } from './app-config';

export const vHarnokRidesConfig: EditionConfig = {
  default: {
    constants: {
      websiteLink: 'https://www.harnokrides.example/',
      termsAndConditionLink: 'https://www.harnokrides.example/terms',
      privacyPolicyLink: 'https://www.harnokrides.example/privacy',
    },
    textConfig: { appReadableName: 'Harnok Rides', appId: 'in.harnokrides.rider' },
    assets: { appLogoUri: 'zv_ic_harnok_rides_logo' },
  },
};
