import * as Location from 'expo-location';

export type PositionAccuracy = 'high' | 'balanced' | 'low';

export interface DevicePosition {
  coords: { latitude: number; longitude: number; accuracy: number | null; speed: number | null };
  /** Milliseconds since 1970. */
  timestamp: number;
}

const accuracies: Record<PositionAccuracy, Location.Accuracy> = {
  high: Location.Accuracy.High,
  balanced: Location.Accuracy.Balanced,
  low: Location.Accuracy.Low,
};

/**
 * Otherwise Android asks the rider at each look-up to turn on Google's location service, and gives no
 * position without it, though the GPS works. The app asks by itself, once and when it matters.
 */
const quiet = { mayShowUserSettingsDialog: false };

const toPosition = ({ coords, timestamp }: Location.LocationObject): DevicePosition => ({
  coords: {
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy,
    speed: coords.speed,
  },
  timestamp,
});

const METRES_PER_DEGREE = 111_320;

/** Near enough for the short ways between two fixes. */
function metresBetween({ coords: a }: DevicePosition, { coords: b }: DevicePosition) {
  const north = (b.latitude - a.latitude) * METRES_PER_DEGREE;
  const east = (b.longitude - a.longitude) * METRES_PER_DEGREE * Math.cos((a.latitude * Math.PI) / 180);
  return Math.hypot(north, east);
}

/** Where the phone is. The browser answers the same questions. */
export const devicePosition = {
  async current(accuracy: PositionAccuracy): Promise<DevicePosition> {
    // Browsers answer with the last position, however old, unless told otherwise.
    const options = { ...quiet, accuracy: accuracies[accuracy], maximumAge: 0 };
    return toPosition(await Location.getCurrentPositionAsync(options));
  },

  async lastKnown(): Promise<DevicePosition | undefined> {
    const position = await Location.getLastKnownPositionAsync();
    return position ? toPosition(position) : undefined;
  },

  /**
   * Tells each position that lies `minMetres` or more from the last one told.
   * Returns a function that ends it.
   */
  watch(
    minMetres: number,
    onMove: (position: DevicePosition) => void,
    onFailure?: (error: unknown) => void,
  ): () => void {
    let last: DevicePosition | undefined;
    let isStopped = false;
    let subscription: Location.LocationSubscription | undefined;
    const options = { ...quiet, accuracy: Location.Accuracy.High, distanceInterval: minMetres };

    Location.watchPositionAsync(options, found => {
      const position = toPosition(found);
      // Browsers tell every fix, however near.
      if (isStopped || (last && metresBetween(last, position) < minMetres)) return;
      last = position;
      onMove(position);
    }).then(
      started => {
        subscription = started;
        if (isStopped) started.remove();
      },
      error => onFailure?.(error),
    );
    return () => {
      isStopped = true;
      subscription?.remove();
    };
  },
};
