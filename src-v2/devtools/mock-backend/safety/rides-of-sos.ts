import { store } from '@/app/store/store';
import { selectSos } from '@/safety/sos/sos-slice';
import { networkSwitch, wasJustOffline } from '../network/network-switch';
import { mockBookings } from '../ride/mock-bookings';
import { storedRecord } from '../stored-record';

const noted = storedRecord<{ rideIds: string[] }>('ridesOfSos', { rideIds: [] });

/**
 * The rides that the rider had when they raised their last SOS, which comes later than that. None if there was no connection
 * then or a moment before: the phone couldn't know which ones were still on.
 */
export const ridesOfSos = () => noted.get().rideIds;

const isUnsent = () => !!selectSos(store.getState()).unsent;
let stopWatching = () => {};

export function noteRidesOfSos() {
  stopWatching();
  let wasUnsent = isUnsent();
  stopWatching = store.subscribe(() => {
    if (isUnsent() && !wasUnsent) {
      const isOffline = networkSwitch.get() === 'broken' || wasJustOffline();
      const rides = isOffline ? [] : mockBookings.underWay();
      noted.set({ rideIds: rides.flatMap(({ state }) => state.rideId ?? []) });
    }
    wasUnsent = isUnsent();
  });
}
