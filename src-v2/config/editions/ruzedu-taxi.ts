import type { EditionConfig } from './app-config';
import { ruzeduTaxi } from './app-logos';

export const ruzeduTaxiConfig: EditionConfig = {
  default: {
    constants: {
      websiteLink: 'https://www.ruzedutaxi.example/',
      termsAndConditionLink: 'https://www.ruzedutaxi.example/terms',
      privacyPolicyLink: 'https://www.ruzedutaxi.example/privacy',
    },
    textConfig: { appReadableName: 'Ruzedu Taxi', appId: 'in.ruzedutaxi.rider' },
    assets: { appLogoUri: 'zv_ic_ruzedu_taxi_logo', appLogoB64: ruzeduTaxi },
  },
};
