import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LatLong } from '@/app/session/places';
import { getStringItem } from '@/app/storage/storage';
import type { DevicePosition } from '@/platform/location/device-position';

export interface MockCity {
  name: string;
  coordinates: LatLong;
}
const city = (name: string, lat: number, lon: number): MockCity => ({ name, coordinates: { lat, lon } });

/** Where developers can place the phone without going there. */
export const MOCK_CITIES: readonly MockCity[] = [
  city('chennai', 13.0827, 80.2707),
  city('bangalore', 12.9716, 77.5946),
  city('kolkata', 22.5726, 88.3639),
  city('delhi', 28.6139, 77.209),
  city('hyderabad', 17.385, 78.4867),
  city('kochi', 9.9312, 76.2673),
  city('bhubaneswar', 20.2961, 85.8245),
  city('amsterdam', 52.3676, 4.9041),
  city('helsinki', 60.1699, 24.9384),
  city('shillong', 25.5788, 91.8933),
];

/** A released app is where the phone is, whatever a build for developers has left on it. */
const isReleased = process.env.EXPO_PUBLIC_DEVTOOLS === 'false';

export const getMockCity = () => (isReleased ? undefined : getStringItem('mock_city') || undefined);

/** The point picked in the mock city, else its centre. */
function getMockLocation(name: string): LatLong | undefined {
  const picked = getStringItem('mock_city_location');
  if (!picked) return MOCK_CITIES.find(mock => mock.name === name)?.coordinates;
  const point = safeJsonParse<Partial<LatLong> | null>(picked, null, 'storedLocation');
  return point?.lat && point.lon ? { lat: point.lat, lon: point.lon } : undefined;
}

/**
 * A developer's stand-in for the phone's position: a mock city, or the stop that a simulated journey is at.
 */
export function standInPosition(): LatLong | undefined {
  if (isReleased) return undefined;
  const name = getMockCity();
  const inCity = name && getMockLocation(name);
  if (inCity) return inCity;
  const stop = safeJsonParse<{ coordinates?: LatLong } | null>(
    getStringItem('MOCK_JOURNEY_LOCATION'),
    null,
    'MockJourneyLocation',
  );
  return stop?.coordinates;
}

function news<T>() {
  const listeners = new Set<(told: T) => void>();
  return {
    tell(told: T) {
      for (const listener of listeners) listener(told);
    },
    subscribe(listener: (told: T) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

/**
 * The fixes of a developer's simulated journey, which take the place of the
 * phone's. Nothing where it gets none.
 */
export const simulatedFixes = news<DevicePosition | undefined>();

/** The steps of a stand-in that moves. */
export const standInMoves = news<LatLong>();
