/*
 * Turns stops, stations and the rider's own position into the location objects of the session.
 * Stops and stations get a location type that marks them as such and a subtitle naming their kind,
 * while the current position gets neither.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { MODES } from '../modes/modes';
import { kindOfVehicle } from './search-results';
import { searchTexts } from './search-texts';

/** Marks a place of a search that stands for a stop or station. */
export const TRANSIT_STOP_LOCATION_TYPE = 'VR_TRANSIT_STOP';

/** "Metro station" */
export const stopLabelOf = (vehicleType: string | undefined) =>
  getTranslationString(MODES[kindOfVehicle(vehicleType)].stopLabel);

type Stop = Pick<TransportStation, 'name' | 'lat' | 'lon'>;

/**
 * The longitude is called lon in transit data and lng in a location, so it can't simply be spread
 * over.
 */
export const stationToLocation = ({
  name,
  lat,
  lon,
  vehicleType,
}: Stop & { vehicleType: string }): LocationObject => ({
  lat,
  lng: lon,
  title: name,
  subtitle: stopLabelOf(vehicleType),
  formattedAddress: name,
  tag: 'AUTOCOMPLETE',
  addressComponents: { title: name },
  serviceable: true,
  locationType: [TRANSIT_STOP_LOCATION_TYPE],
});

/**
 * BUS comes after the spread, so it wins even if the object passed in carries another vehicle
 * type.
 */
export const stopToLocation = (stop: Stop) => stationToLocation({ ...stop, vehicleType: 'BUS' });

export const currentLocationAsSource = (lat: number, lng: number): LocationObject => ({
  lat,
  lng,
  title: getTranslationString(searchTexts.Yourlocation),
  tag: 'AUTOCOMPLETE',
  serviceable: true,
});
