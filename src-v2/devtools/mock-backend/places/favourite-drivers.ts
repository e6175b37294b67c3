/*
 * Keeps the rider's favourite drivers as a stored list of ids and serves the routes that list and
 * remove them. Details are worked out from the id at each request, so the list is all there is to
 * keep.
 */
import { createRoute } from '../mock-routes';
import { driverOf } from '../ride/mock-drivers';
import { storedRecord } from '../stored-record';

/** A driver's id is that of the ride on which the rider met them: all else follows from it. */
const favourites = storedRecord('favourite_drivers', { ids: ['mock-ride-past-001', 'mock-ride-past-002'] });

const without = (driverId?: string) => favourites.get().ids.filter(id => id !== driverId);

/**
 * Taking the id out first prevents duplicates; a driver added again moves to the end.
 */
export const addFavouriteDriver = (rideId: string) => favourites.set({ ids: [...without(rideId), rideId] });

function favouriteDriver(id: string) {
  const { name, phone, rating, rides } = driverOf(id, undefined);
  // A third of the driver's rides, rounded: 100 rides give 33.
  return { id, driverName: name, driverPhone: phone, driverRating: rating, favCount: Math.round(rides / 3) };
}

export const getFavouriteDriverRoutes = () => [
  createRoute('GET', '/driver/favorites', () => favourites.get().ids.map(favouriteDriver)),
  createRoute('POST', '/favorites/:driverId/remove', ({ params }) => {
    // An id that isn't in the list changes nothing and still gets a success.
    favourites.set({ ids: without(params.driverId) });
    return { result: 'Success' };
  }),
];
