/*
 * Gathers the place-related routes, panel controls and demo stories into one mock feature. The
 * routes come from the sibling modules as arrays and are spread into a single list. The stories
 * and the panel button change the same stored records that those routes answer from, so a change
 * made here reaches the app through its ordinary requests. Where a story has a prepare step, its
 * open step relies on the state which that step left.
 */
import { navigate } from '@/app/routes/navigate';
import { emitMissingShortcutLocation } from '@/places/saved/missing-shortcut-location';
import type { MockFeature } from '../mock-feature';
import { button, opener } from '../panel-controls';
import { openDeveloperScreen } from '../phone/phone-mock';
import { getFavouriteDriverRoutes } from './favourite-drivers';
import { getAutoCompleteRoutes } from './place-routes';
import { addUsualPickup, getRiderPreferenceRoutes } from './rider-preference-routes';
import { getSavedPlaceRoutes, savedPlaces } from './saved-place-routes';
import { getServiceabilityRoutes } from './serviceability-routes';

export const placesMock: MockFeature = {
  routes: [
    ...getAutoCompleteRoutes(),
    ...getSavedPlaceRoutes(),
    ...getServiceabilityRoutes(),
    ...getFavouriteDriverRoutes(),
    ...getRiderPreferenceRoutes(),
  ],
  panel: {
    subject: 'Places',
    sections: {
      'The map picker': [opener('Pick a place on the map', () => openDeveloperScreen('locateOnMap'))],
      Pickups: [button('Have a usual one near here', addUsualPickup)],
    },
  },
  stories: [
    {
      id: 'favourites',
      title: 'Manage favourites',
      hint: 'Swipe a card to the left.',
      open: () => navigate('manageFavourites'),
    },
    {
      id: 'no-favourites',
      title: 'Save a first place',
      // An empty list stands in for the default places, which would otherwise supply Home, Work
      // and Morning run.
      prepare: () => savedPlaces.set({ list: [] }),
      open: () => navigate('manageFavourites'),
    },
    {
      id: 'no-home',
      title: 'Take the shortcut home with no home saved',
      prepare: () => savedPlaces.set({ list: [] }),
      open: () => emitMissingShortcutLocation('Home'),
    },
  ],
  controls: { savedPlaces: () => savedPlaces.get().list, addUsualPickup },
};
