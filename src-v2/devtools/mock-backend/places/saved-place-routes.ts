/*
 * Serves the rider's saved places and lets the app add, replace and remove them by tag. All routes
 * work on one stored record, which begins with three places.
 */
import { CUBBON_PARK, KORAMANGALA, type MockPlace, WHITEFIELD } from '../city/mock-places';
import { cityPartsOf } from '../city/served-cities';
import { createRoute } from '../mock-routes';
import { storedRecord } from '../stored-record';

const saved = (tag: string, place: MockPlace) => {
  const { placeId, name, areaCode, lat, lon } = place;
  return { tag, placeId, lat, lon, areaCode, area: name, ...cityPartsOf(place), locationName: tag };
};

type SavedPlace = { tag?: unknown };
export const savedPlaces = storedRecord<{ list: SavedPlace[] }>('saved_places', {
  get list() {
    return [saved('Home', KORAMANGALA), saved('Work', WHITEFIELD), saved('Morning run', CUBBON_PARK)];
  },
});
/**
 * A place is known by its tag alone. Saving drops the old holder of the tag and appends the new
 * one: saving Work over Home, Work, Morning run leaves Home, Morning run, Work.
 */
const without = (tag: unknown) => savedPlaces.get().list.filter(place => place.tag !== tag);

export const getSavedPlaceRoutes = () => [
  createRoute('GET', '/savedLocation/list', () => savedPlaces.get()),
  createRoute('POST', '/savedLocation', ({ body }) => {
    savedPlaces.update({ list: [...without(body.tag), body] });
    return { result: 'Success' };
  }),
  createRoute('DELETE', '/savedLocation/:tag', ({ params }) => {
    // An unknown tag leaves the list as it was and still counts as a success.
    savedPlaces.update({ list: without(params.tag) });
    return { result: 'Success' };
  }),
];
