/*
 * Describes the Harnok Rides edition as one layer for all cities, laid over the switches of
 * `fullService`.
 */
import { withFullService } from './full-service';

/**
 * `withFullService` merges these values last, so a key set here beats the same key there.
 */
export const vHarnokRidesConfig = withFullService({
  traits: { invitation: { city: 'Bangalore' } },
  constants: {
    websiteLink: 'https://www.harnokrides.example/',
    termsAndConditionLink: 'https://www.harnokrides.example/terms',
    privacyPolicyLink: 'https://www.harnokrides.example/privacy',
  },
  merchantData: { initialCoordinate: { latitude: 12.971844569387844, longitude: 77.59449449293095 } },
  textConfig: { appReadableName: 'Harnok Rides', appId: 'in.harnokrides.rider' },
  uiConfig: { homeScreenVariants: { recentSearchesV2: 'sivrelLocationMemory' } },
  assets: { appLogoUri: 'zv_ic_harnok_rides_logo' },
});
