import { store } from '@/app/store/store';
import { selectSos } from '@/safety/sos/sos-slice';
import { mockBookings } from '../ride/mock-bookings';
import { storedRecord } from '../stored-record';

const noted = storedRecord<{ rideIds: string[] }>('ridesOfSos', { rideIds: [] });

/** The rides that the rider had when they raised their last SOS. Without a connection it comes much later. */
export const ridesOfSos = () => noted.get().rideIds;

const isUnsent = () => !!selectSos(store.getState()).unsent;
let stopWatching = () => {};

export function noteRidesOfSos() {
  stopWatching();
  let wasUnsent = isUnsent();
  stopWatching = store.subscribe(() => {
    if (isUnsent() && !wasUnsent)
      noted.set({ rideIds: mockBookings.underWay().flatMap(({ state }) => state.rideId ?? []) });
    wasUnsent = isUnsent();
  });
}
