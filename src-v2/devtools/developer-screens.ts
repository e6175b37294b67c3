/*
 * Declares the developers' screens and adds their names to the app's table of screen parameters.
 * The list is filled only when `EXPO_PUBLIC_DEVTOOLS` is exactly the text 'true'; with another
 * value, or none, it is empty.
 */
import { declareScreens } from '@/app/routes/declare-screens';

/**
 * This merging concerns types alone and doesn't depend on the variable below, so these names
 * type-check in builds without the screens too.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    chooseTheme: undefined;
    journeySimulation: undefined;
    mockCity: undefined;
    steppedBus: undefined;
    simulatedBus: undefined;
  }
}

/** Like all tools for developers, these are left out of builds with a backend of their own. */
export const developerScreens =
  process.env.EXPO_PUBLIC_DEVTOOLS === 'true'
    ? declareScreens({
        chooseTheme: {
          navigator: 'mainNavigation',
          // Imported when `load` is called, not when the list is built.
          load: async () => (await import('./screens/ChooseTheme')).ChooseTheme,
        },
        steppedBus: {
          navigator: 'mainNavigation',
          load: async () => (await import('./screens/SteppedBusScreen')).SteppedBusScreen,
        },
        simulatedBus: {
          navigator: 'mainNavigation',
          load: async () => (await import('./screens/SimulatedBusScreen')).SimulatedBusScreen,
        },
        journeySimulation: {
          navigator: 'mainNavigation',
          load: async () => (await import('./journey-simulation/JourneySimulation')).JourneySimulation,
        },
        mockCity: {
          navigator: 'mainNavigation',
          load: async () => (await import('./screens/MockCityScreen')).MockCityScreen,
        },
      })
    : [];
