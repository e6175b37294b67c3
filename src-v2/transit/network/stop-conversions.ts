/*
 * Translates stops between the shape of a route or ticket call and that of the city's network, and
 * turns a stop into a place for the booking flow. The functions are pure apart from one warning in
 * the log, and share no state.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { logger } from '@/app/log/logger';
import type { LocationObject } from '@/app/session/places';

/** A stop of a route or a ticket as a station of the city's network. */
export function convertFrfsStationToTransportStation(
  { code, name = '', lat = 0, lon = 0, address, parentStopCode }: FRFSStationAPI,
  vehicleType: string,
): TransportStation {
  return { code, name, lat, lon, address, vehicleType, parentStopCode };
}

/**
 * The vehicle type is left out here, so a round trip needs it passed in again.
 */
export function convertTransportStationToFrfsStation(station: TransportStation): FRFSStationAPI {
  const { code, name, lat, lon, address, parentStopCode } = station;
  return { code, name, lat, lon, address, parentStopCode };
}

export function convertFrfsStationToLocation(
  stop: FRFSStationAPI | null | undefined,
): LocationObject | undefined {
  // A missing stop gives undefined, which callers have to handle.
  if (!stop) {
    logger.logWarn('Station is undefined', 'BookingFlow');
    return undefined;
  }
  const { name, address, lat, lon } = stop;
  return {
    lat,
    lng: lon,
    title: name,
    subtitle: address,
    formattedAddress: address,
    tag: 'AUTOCOMPLETE',
    addressComponents: { title: name, area: address },
    serviceable: true,
  };
}
