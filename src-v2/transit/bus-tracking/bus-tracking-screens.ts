import { declareScreens } from '@/app/routes/declare-screens';
import type { BusTrackingParams } from './tracking-params';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    busTracking: BusTrackingParams;
    nearbyBusTracking: undefined;
    /** Without a stop, for the one nearest to the rider. */
    busStopRouteTracking: { stopCode?: string } | undefined;
  }
}

export const busTrackingScreens = declareScreens({
  busTracking: {
    navigator: 'mainNavigation',
    load: async () => (await import('./BusTrackingScreen')).BusTrackingScreen,
    outsideParams: false,
  },
  nearbyBusTracking: {
    navigator: 'mainNavigation',
    load: async () => (await import('./nearby/NearbyBusTrackingScreen')).NearbyBusTrackingScreen,
  },
  busStopRouteTracking: {
    navigator: 'mainNavigation',
    load: async () => (await import('./nearby/BusStopRouteTracking')).BusStopRouteTracking,
  },
});
