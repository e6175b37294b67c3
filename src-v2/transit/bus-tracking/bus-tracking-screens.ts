/*
 * Declares the bus tracking screens: the type of their params, how each screen is loaded and how
 * params from outside are decoded.
 */
import { enumerations } from '@/api/codec/enumeration';
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { decodeFRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { declareScreens } from '@/app/routes/declare-screens';
import type { BusTrackingParams } from '../buses/tracking-params';

/**
 * Declaration merging adds these names to the shared `ScreenParams`; they match the keys of
 * `busTrackingScreens` below.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    busTracking: BusTrackingParams;
    nearbyBusTracking: undefined;
    /** Without a stop, for the one nearest to the rider. */
    busStopRouteTracking: { stopCode?: string } | undefined;
  }
}

const { SearchType } = enumerations({ SearchType: ['route', 'station'] });

/**
 * Each field in the `outsideParams` records is optional, so any subset of them will do.
 */
export const busTrackingScreens = declareScreens({
  busTracking: {
    navigator: 'mainNavigation',
    // The import inside the function puts off loading the screen's module until `load` is called.
    load: async () => (await import('./BusTrackingScreen')).BusTrackingScreen,
    outsideParams: record({
      searchType: optional(SearchType.decodeSearchType),
      routeCode: optional(text),
      vehicleNumber: optional(text),
      sourceStop: optional(decodeFRFSStationAPI),
      destinationStop: optional(decodeFRFSStationAPI),
    }),
  },
  nearbyBusTracking: {
    navigator: 'mainNavigation',
    // This screen takes no params, so it has no decoder for them.
    load: async () => (await import('./nearby/NearbyBusTrackingScreen')).NearbyBusTrackingScreen,
  },
  busStopRouteTracking: {
    navigator: 'mainNavigation',
    load: async () => (await import('./nearby/BusStopRouteTracking')).BusStopRouteTracking,
    outsideParams: record({ stopCode: optional(text) }),
  },
});
