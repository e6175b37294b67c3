/*
 * Asks the backend for the vehicles around a point and decodes the answer, which is cached by cell
 * and not by exact position.
 */
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';
import { encodeGeoHash } from '../geometry/geohash';
import { decodeNearbyDriversRes, type NearbyDriversRes } from './nearby-drivers-res';

export interface NearbyDriversRequest {
  location: LatLong;
  /** In metres. */
  radius?: number;
  travelMode?: 'Taxi' | 'Bus';
}

/** Cells of about 150 metres: within one, an answer serves every point. */
const CELL_PRECISION = 7;
export const cellOf = ({ lat, lon }: LatLong) => encodeGeoHash(lat, lon, CELL_PRECISION);

const nearbyDriversApi = api.injectEndpoints({
  endpoints: build => ({
    getNearbyDrivers: build.query<NearbyDriversRes, NearbyDriversRequest>({
      query: body => ({ url: '/nearbyDrivers?', method: 'POST', body }),
      // A move within a cell keeps the key and so asks nothing new, although the body has the
      // exact point; another radius or travel mode has its own entry.
      serializeQueryArgs: ({ queryArgs: { location, radius, travelMode } }) => ({
        cell: cellOf(location),
        radius,
        travelMode,
      }),
      transformResponse: answer(decodeNearbyDriversRes),
    }),
  }),
});

export const { useGetNearbyDriversQuery } = nearbyDriversApi;
