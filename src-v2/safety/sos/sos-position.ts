import type { LatLong } from '@/app/session/places';
import { store } from '@/app/store/store';
import { getCurrentLocation } from '@/places/location/current-position';
import { standInPosition } from '@/places/location/mock-position';
import { type DevicePosition, devicePosition } from '@/platform/location/device-position';
import type { SosCreateBody } from './sos-endpoints';
import type { SosFlow, UnsentSos } from './sos-slice';

let newest: DevicePosition | undefined;

export function notePosition(position: DevicePosition | undefined) {
  if (position && position.timestamp >= (newest?.timestamp ?? 0)) newest = position;
}

/** Asks for the position ahead of time, as when a countdown begins: an SOS never waits for one. */
export function warmUpPosition() {
  for (const asked of [devicePosition.lastKnown(), getCurrentLocation()]) asked.then(notePosition, () => {});
}

/** The newest position that has come, else the last one the app knew; nothing when it never knew one. */
export function knownPosition(): LatLong | undefined {
  const standIn = standInPosition();
  if (standIn) return standIn;
  if (newest) return { lat: newest.coords.latitude, lon: newest.coords.longitude };
  const { currentLocation, lastKnownLocation } = store.getState().session;
  const { lat, lng } = currentLocation ?? lastKnownLocation ?? {};
  return typeof lat === 'number' && typeof lng === 'number' ? { lat, lon: lng } : undefined;
}

export const getSafetyCreatePostBody = (
  rideId: string | undefined,
  flow: SosFlow,
  triggerApiList: UnsentSos['triggerApiList'],
): SosCreateBody => ({
  customerLocation: knownPosition(),
  flow,
  isRideEnded: false,
  notifyAllContacts: false,
  rideId,
  triggerApiList,
});
