/*
 * Registers the two journey screens with the router, adding their parameter types to the shared
 * ScreenParams and giving each a navigator and a lazy loader.
 */
import { optional, record } from '@/api/codec/record';
import { number, text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    journeyDetails: JourneyDetailsParams;
    /**
     * Takes no parameters, because the screen reads its journeys from the store.
     */
    journeyOptions: undefined;
  }
}

/** The journey's search needs the place of a stop, too. */
const stop = record({ code: text, name: text, lat: number, lon: number });

/**
 * For parameters from outside, only the destination stop is required; the origin, vehicle type,
 * route and service tier may be absent.
 */
export const planningScreens = declareScreens({
  journeyDetails: {
    navigator: 'ServicesTab',
    // The dynamic import puts off loading the screen's module until load is called.
    load: async () => (await import('./JourneyDetail')).JourneyDetail,
    options: { gestureEnabled: false },
    outsideParams: record({
      originStop: optional(stop),
      destinationStop: stop,
      vehicleType: optional(text),
      routeCode: optional(text),
      serviceTier: optional(text),
    }),
  },
  journeyOptions: {
    navigator: 'HomeTab',
    load: async () => (await import('./options/JourneyOptions')).JourneyOptions,
  },
});
