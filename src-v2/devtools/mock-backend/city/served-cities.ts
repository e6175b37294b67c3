import type { LatLong } from '@/app/session/places';
import { cityPlace } from '@/maps/city/city-place';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

export interface ServedCity {
  name: string;
  /** How the backend names the city. */
  code: string;
  state: string;
  country: string;
  currency: 'INR' | 'EUR';
  centre: LatLong;
}

const REACH_METRES = 60_000;

const inIndia = (name: string, code: string, state: string, lat: number, lon: number): ServedCity => ({
  name,
  code,
  state,
  country: 'India',
  currency: 'INR',
  centre: { lat, lon },
});

export const servedCities: ServedCity[] = [
  inIndia('Bangalore', 'std:080', 'Karnataka', 12.9716, 77.5946),
  inIndia('Chennai', 'std:044', 'Tamil Nadu', 13.0827, 80.2707),
  inIndia('Kolkata', 'std:033', 'West Bengal', 22.5726, 88.3639),
  inIndia('Delhi', 'std:011', 'Delhi', 28.6139, 77.209),
  inIndia('Mumbai', 'std:022', 'Maharashtra', 19.076, 72.8777),
  inIndia('Hyderabad', 'std:040', 'Telangana', 17.385, 78.4867),
  inIndia('Mysore', 'std:0821', 'Karnataka', 12.2958, 76.6394),
  inIndia('Kochi', 'std:0484', 'Kerala', 9.9312, 76.2673),
  inIndia('Bhubaneswar', 'std:0674', 'Odisha', 20.2961, 85.8245),
  inIndia('Shillong', 'std:0364', 'Meghalaya', 25.5788, 91.8933),
  {
    name: 'Amsterdam',
    code: 'nld:020',
    state: 'Noord-Holland',
    country: 'Netherlands',
    currency: 'EUR',
    centre: { lat: 52.3676, lon: 4.9041 },
  },
  {
    name: 'Helsinki',
    code: 'fin:009',
    state: 'Uusimaa',
    country: 'Finland',
    currency: 'EUR',
    centre: { lat: 60.1699, lon: 24.9384 },
  },
];

const EUROS_PER_RUPEE = 0.08;

/**
 * An amount in rupees in another money: whole euros for rides, and steps of ten cents for buses and trains.
 */
export const inCurrency = (rupees: number, currency: ServedCity['currency'] = 'INR', step = 0.1) =>
  currency === 'INR' ? rupees : Number((Math.round((rupees * EUROS_PER_RUPEE) / step) * step).toFixed(1));

export const toRupees = (amount: number, currency: ServedCity['currency']) =>
  currency === 'INR' ? amount : amount / EUROS_PER_RUPEE;

/** The city that a point belongs to. Outside of all of them nobody drives. */
export const cityAt = (point: LatLong): ServedCity | undefined =>
  servedCities.find(({ centre }) => distanceMetres(centre, point) < REACH_METRES);

/** The city that the drawing lies over. */
export const drawnCity = (): ServedCity | undefined => cityAt(cityPlace.get());

export const isDrawn = (city: ServedCity | undefined) => city !== undefined && city === drawnCity();

/** The parts of an address that all places of a city share. */
export function cityPartsOf(point: LatLong) {
  const { name: city, state, country } = cityAt(point) ?? {};
  return { city, state, country };
}

export const hasAutos = (point: LatLong) => (cityAt(point)?.country ?? 'India') === 'India';

/** Where there are no autos, a small car takes their place. */
export const tierIn = (city: LatLong, tierType: string) =>
  tierType === 'AUTO_RICKSHAW' && !hasAutos(city) ? 'HATCHBACK' : tierType;
