import type { MockFeature } from '../mock-feature';
import { getPlaceRoutes } from './place-routes';
import { getSavedPlaceRoutes } from './saved-place-routes';
import { getServiceabilityRoutes } from './serviceability-routes';

export const placesMock: MockFeature = {
  routes: [...getPlaceRoutes(), ...getSavedPlaceRoutes(), ...getServiceabilityRoutes()],
  demoSettings: {
    appConfig: {
      flowConfig: {
        locationMemoryConfig: { enabled: true, recentSearches: true, favourites: true },
        mapsLinkConfig: { enabled: true, promotionEnabled: true },
      },
    },
  },
};
