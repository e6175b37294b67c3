import { deadline } from '@/app/async/deadline';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { serverNow } from '@/app/time/each-second';
import {
  type DevicePosition,
  devicePosition,
  type PositionAccuracy,
} from '@/platform/location/device-position';
import { isGpsEnabled, isLocationPermissionGranted } from './location-permission';
import { standInPosition } from './mock-position';

/** A position in the form in which the browser and the phone give theirs. */
export interface GeoLocationResp {
  coords: {
    latitude: number;
    longitude: number;
    accuracy: number;
    altitude: null;
    altitudeAccuracy: null;
    heading: null;
    speed: number | null;
    speedAccuracy: null;
  };
  timestamp: number;
}

const notMeasured = { altitude: null, altitudeAccuracy: null, heading: null, speedAccuracy: null } as const;

export const positionFrom = ({ coords, timestamp }: DevicePosition): GeoLocationResp => ({
  coords: { ...coords, ...notMeasured, accuracy: coords.accuracy ?? 0 },
  timestamp: timestamp || Date.now(),
});

/** A stand-in's position, stamped as satellites do: with the right time, however wrong the phone's is. */
export const positionAt = ({ lat, lon }: LatLong): GeoLocationResp => ({
  coords: { latitude: lat, longitude: lon, accuracy: 0, speed: null, ...notMeasured },
  timestamp: serverNow(),
});

interface PositionOptions {
  accuracy?: PositionAccuracy;
  /** Milliseconds. */
  timeout?: number;
}

async function measure(accuracy: PositionAccuracy, timeout: number): Promise<GeoLocationResp> {
  if (!(await isLocationPermissionGranted())) throw new Error('Location permission not granted');
  if (!(await isGpsEnabled())) throw new Error('GPS is not enabled');
  try {
    return positionFrom(await deadline(timeout, () => devicePosition.current(accuracy)));
  } catch (error) {
    logger.warn('Error in MapUtils.getCurrentPosition:', error);
    throw new Error('Failed to get current location');
  }
}

/** Where the rider is now. */
export async function getCurrentLocation({
  accuracy = 'high',
  timeout = 15_000,
}: PositionOptions = {}): Promise<GeoLocationResp> {
  const standIn = standInPosition();
  if (standIn) return positionAt(standIn);
  try {
    return await measure(accuracy, timeout);
  } catch (error) {
    logger.warn('Error fetching location:', error);
    throw error;
  }
}

const attempts: Required<PositionOptions>[] = [
  { accuracy: 'high', timeout: 5000 },
  { accuracy: 'balanced', timeout: 3000 },
  { accuracy: 'low', timeout: 2000 },
];

/** The best position to be had within ten seconds; at worst the last one that the phone knew. */
export async function getBestPossibleLocation(): Promise<GeoLocationResp> {
  for (const attempt of attempts) {
    try {
      return await getCurrentLocation(attempt);
    } catch {
      // The next one asks for less.
    }
  }
  logger.warn('All location attempts failed');
  const last = await devicePosition.lastKnown().catch(() => undefined);
  if (last?.coords.latitude && last.coords.longitude) return positionFrom(last);
  logger.warn('Last known location failed');
  throw new Error('Unable to get any location');
}
