import type { LocationObject } from '@/app/session/places';
import type { NearbyEvent } from '@/config/remote-defaults/screens/home-sections';
import { placeOnOffer } from '../places/place-on-offer';

type EventPress = { opens: string } | { ridesTo: LocationObject };

/** Where an event's card leads. A link goes before the ride; an event with neither is only told of. */
export function pressOfEvent({ action, actionPayload, rideData }: NearbyEvent): EventPress | undefined {
  if (action === 'openLink') return actionPayload ? { opens: actionPayload } : undefined;
  const place =
    rideData && placeOnOffer({ ...rideData, name: rideData.title, address: rideData.fullAddress });
  return place && { ridesTo: place };
}
