import { declareScreens } from '@/app/routes/declare-screens';
import type { LocationObject } from '@/app/session/places';
import type { FavouriteKind } from './saved/favourite-tag-rules';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    manageFavourites: undefined;
    addFavourite:
      | {
          intendedTag?: FavouriteKind;
          /** The tag, the place and the address line of a saved place that is being moved. */
          editingTag?: string;
          location?: LocationObject;
          editLocation?: string;
        }
      | undefined;
    recentTrips: undefined;
    locateOnMap: {
      lat: number;
      lng: number;
      title: string;
      ctaText: string;
      /** "source" checks the place as a pickup, all else as a destination. */
      locationType?: string;
      onLocationConfirm(place: LocationObject): void;
    };
  }
}

export const placesScreens = declareScreens({
  manageFavourites: {
    navigator: 'ProfileTab',
    load: async () => (await import('./favourites/ManageFavourite')).ManageFavourite,
  },
  addFavourite: {
    navigator: 'mainNavigation',
    load: async () => (await import('./favourites/add/AddFavouriteUI')).AddFavouriteUI,
  },
  recentTrips: {
    navigator: 'HomeTab',
    load: async () => (await import('./suggestions/RecentTripsScreen')).RecentTripsScreen,
  },
  locateOnMap: {
    navigator: 'mainNavigation',
    load: async () => (await import('./pin/PickLocFromMap')).PickLocFromMap,
    outsideParams: false,
  },
});
