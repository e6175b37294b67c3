/*
 * Describes the Ruzedu Taxi edition, whose map starts in Delhi, as one layer over the switches of
 * `fullService`.
 */
import { ruzeduTaxi } from './app-logos';
import { withFullService } from './full-service';

/**
 * `homeScreenVariants` joins the uiConfig of `fullService` instead of replacing it, so the three
 * call options there stay.
 */
export const ruzeduTaxiConfig = withFullService({
  constants: {
    websiteLink: 'https://www.ruzedutaxi.example/',
    termsAndConditionLink: 'https://www.ruzedutaxi.example/terms',
    privacyPolicyLink: 'https://www.ruzedutaxi.example/privacy',
  },
  merchantData: { initialCoordinate: { latitude: 28.7041, longitude: 77.1025 } },
  traits: { invitation: { city: 'Delhi', logo: 'ruzedu_taxi_app_logo' } },
  textConfig: { appReadableName: 'Ruzedu Taxi', appId: 'in.ruzedutaxi.rider' },
  uiConfig: { homeScreenVariants: { recentSearchesV2: 'sivrel' } },
  assets: { appLogoUri: 'zv_ic_ruzedu_taxi_logo', appLogoB64: ruzeduTaxi },
});
