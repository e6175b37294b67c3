import { type AppName, appNames } from '@/app/session/app-names';
import type { LatLong } from '@/app/session/places';
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { configManager } from '@/config/remote/config-manager';
import { cityPlace } from '@/maps/city/city-place';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { getMockCity, MOCK_CITIES, type MockCity, standInPosition } from '@/places/location/mock-position';

const DRAWN_CITY = 'bangalore';

function nearestCity(point: LatLong) {
  const distanceTo = ({ coordinates }: MockCity) => distanceMetres(point, coordinates);
  return MOCK_CITIES.reduce((nearest, city) => (distanceTo(city) < distanceTo(nearest) ? city : nearest))
    .name;
}

/** Lays the drawn city over the one that the phone is in. */
export function layDemoCity() {
  // Along a simulated journey the phone is in no named city.
  const here = standInPosition();
  const city = getMockCity() ?? (here && nearestCity(here));
  const mock = MOCK_CITIES.find(({ name }) => name === city && name !== DRAWN_CITY);
  cityPlace.layOver(mock && { ...mock.coordinates, city });
}

/** Puts the phone into a city, at one of its busy streets. */
export function goToDemoPosition(city = DRAWN_CITY) {
  setStringItem('mock_city', city);
  layDemoCity();
  // The phone stands in the city's centre. Bangalore's is a park, so there it stands on MG Road.
  if (city !== DRAWN_CITY) return deleteItem('mock_city_location');
  setStringItem('mock_city_location', JSON.stringify({ ...cityPlace.get(), address: 'MG Road, Bangalore' }));
}

/** The edition that the page was opened with: `/?edition=corvane`. Its address may have changed since. */
export function editionOfAddress() {
  const [opening] = globalThis.performance?.getEntriesByType?.('navigation') ?? [];
  const wish = /[?&]edition=(\w+)/.exec(opening?.name ?? '')?.[1];
  return appNames.find(name => name === wish);
}

/** Where an edition's riders live: the city nearest to where its maps start. */
export function homeCityOf(edition: AppName): string {
  const { latitude: lat, longitude: lon } = configManager.getAppSystemConfig(edition, '').merchantData
    .initialCoordinate;
  return nearestCity({ lat, lon });
}
