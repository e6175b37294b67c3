import { everyCity } from '../cities';

/**
 * Vehicles on the map before a ride. A remote record replaces this one whole, so any field may be missing.
 */
export interface NearbyDriversConfig {
  enabled?: boolean;
  androidEnabled?: boolean;
  /** Metres. */
  radius?: number;
  /** Milliseconds. */
  refreshInterval?: number;
  vehicleLimit?: number;
  autoCategorySplitPercent?: number;
  closeRangeDriversPercent?: number;
}

export const defaultNearbyDriversConfig: NearbyDriversConfig = {
  enabled: true,
  androidEnabled: false,
  radius: 1000,
  refreshInterval: 30_000,
  vehicleLimit: 15,
  autoCategorySplitPercent: 50,
  closeRangeDriversPercent: 60,
};

export const defaultDriverHighlightConfig = everyCity({
  enabled: true,
  ratingRules: [{ rating: 4.4, minRideCount: 30 }],
  /** A fraction of 1. */
  lowCancellationRate: { maxRate: 0.05 },
  nearbyThresholdMeters: 500,
  /** Rides. */
  experiencedDriverThreshold: 1000,
  driverTagHighlights: [] as unknown[],
});
