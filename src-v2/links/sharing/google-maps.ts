/*
 * Opens Google Maps with a walking route or the way to a destination, and only logs a warning when
 * a needed coordinate is missing.
 */
import { logger } from '@/app/log/logger';
import { getGoogleMapsURL } from '@/config/shared-constants';
import { openOutside } from '@/platform/links/incoming-links';

/**
 * Taken from getGoogleMapsURL, so that a change of its parameters shows up here in the type check.
 */
type MapsPlace = Parameters<typeof getGoogleMapsURL>[0];
type MapsStops = Parameters<typeof getGoogleMapsURL>[1];

/**
 * Failures end in the log, so callers need not wait and get no sign of them.
 */
const open = (address: string) =>
  openOutside(address).catch(error => logger.error('Unable to open Google Maps', error));
const reportMissing = () => logger.warn('Missing locations');

interface WalkingRoute {
  originLat: number;
  originLng: number;
  destinationLat: number;
  destinationLng: number;
}

export function openGoogleMapsWalking(route?: Partial<WalkingRoute> | null) {
  const { originLat, originLng, destinationLat, destinationLng } = route ?? {};
  // Zero counts as missing too, so a route from latitude 0 is not opened.
  if (!originLat || !originLng || !destinationLat || !destinationLng) return reportMissing();
  const ends = `origin=${originLat},${originLng}&destination=${destinationLat},${destinationLng}`;
  return void open(`https://www.google.com/maps/dir/?api=1&${ends}&travelmode=walking`);
}

export function openGoogleMapsNavigation(
  destination: MapsPlace | null | undefined,
  stops?: MapsStops,
  travelMode?: string,
) {
  if (!destination?.lat || !destination.lng) return reportMissing();
  return void open(getGoogleMapsURL(destination, stops, travelMode));
}
