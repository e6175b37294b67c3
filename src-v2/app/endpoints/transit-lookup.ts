/*
 * Adds lookups of vehicles, passing routes and reachable stops to the shared `api`. Addresses are
 * put together with `url` and `params`, which escape the values, and answers are decoded before
 * callers get them. The search for reachable stops is a mutation, so unlike the two queries it
 * isn't cached by its argument and goes out each time it is triggered.
 */
import { decodePassingRoutesArray, type PassingRoutes } from '@/api/entities/transit/passing-vehicles';
import {
  decodePublicTransportData,
  type PublicTransportData,
} from '@/api/entities/transit/public-transport-data';
import { decodeFRFSStationAPIArray, type FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { ApiEnum } from '@/api/enums/api-enums';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

interface VehicleLookup {
  vehicleType: ApiEnum<'PublicTransportVehicleDataVehicleTypeVehicleNumberVehicleType'>;
  /** As painted on the vehicle. */
  vehicleNumber: string;
  /**
   * Sent as one JSON list, `newServiceTiers=["PREMIUM","SHUTTLE"]&`; an empty list is left out.
   */
  newServiceTiers?: ApiEnum<'FRFSServiceTierType'>[];
}

interface PossibleStopsSearch {
  city?: string;
  platformType?: ApiEnum<'FrfsAutocompletePlatformType'>;
  vehicleType: ApiEnum<'FrfsStationsVehicleType'>;
  body: { stationCodes: string[] };
}

export const transitLookupApi = api.injectEndpoints({
  endpoints: build => ({
    publicTransportVehicleDataVehicleTypeVehicleNumberGet: build.query<PublicTransportData, VehicleLookup>({
      // The quotes around the type are part of the address. The number comes before the "?", so
      // `url` escapes its slashes as well.
      query: ({ vehicleType, vehicleNumber, newServiceTiers }) => ({
        url:
          url`/publicTransport/vehicleData/"${vehicleType}"/${vehicleNumber}?` + params({ newServiceTiers }),
        method: 'GET',
      }),
      transformResponse: answer(decodePublicTransportData),
    }),

    /** The routes that pass a stop, each with its vehicles. */
    multimodalTrackStopStopCodeRoutesGet: build.query<
      PassingRoutes[],
      { stopCode: string; routeCodes?: string }
    >({
      query: ({ stopCode, routeCodes }) => ({
        url: url`/multimodal/track/stop/${stopCode}/routes?` + params({ routeCodes }),
        method: 'GET',
      }),
      transformResponse: answer(decodePassingRoutesArray),
    }),

    /** The stops that can be reached from any of the given stations. */
    frfsStationsPossibleStopsPost: build.mutation<FRFSStationAPI[], PossibleStopsSearch>({
      // `quoted` gives undefined for an absent type, which `params` then drops; 'METRO' becomes
      // `vehicleType="METRO"&`.
      query: ({ city, platformType, vehicleType, body }) => ({
        url:
          '/frfs/stations/possibleStops?' +
          params({ city, platformType: quoted(platformType), vehicleType: quoted(vehicleType) }),
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeFRFSStationAPIArray),
    }),
  }),
});

/**
 * The two queries have no exported hook and are reached through `transitLookupApi.endpoints`.
 */
export const { useFrfsStationsPossibleStopsPostMutation } = transitLookupApi;
