import type { AppName } from '@/app/session/app-names';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { getCurrentLocation } from '@/places/location/current-position';
import { homeCityOf, layDemoCity } from '../demo-position';

/** Tells the running app at once about a changed mock position. */
export async function announcePosition(city: string) {
  // With a known location, the home screen notices by itself that the rider has come to another city.
  if (city && !store.getState().session.currentLocation) dispatch(sessionActions.setOperatingCity(city));
  const position = await getCurrentLocation().catch(() => undefined);
  if (position) dispatch(sessionActions.setCurrentLocationCoords(position));
}

/** Puts the phone into a city, or at one of its places. */
export function setMockPosition(city: string, place?: LocationObject): Promise<void> {
  setStringItem('mock_city', city);
  layDemoCity();
  if (place) {
    const { lat, lng: lon, formattedAddress: address = '' } = place;
    setStringItem('mock_city_location', JSON.stringify({ lat, lon, address }));
  } else {
    deleteItem('mock_city_location');
  }
  return announcePosition(city);
}

/** Makes the running app another edition, and puts the phone into the city that it is made for. */
export function chooseEdition(edition: AppName): Promise<void> {
  dispatch(sessionActions.setAppName(edition));
  return setMockPosition(homeCityOf(edition));
}
