import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    servicesTab_homeScreen: undefined;
    /** With a journey, its ticket is in front. The time tells the same wish from an earlier one. */
    ticketsTab_homeScreen: { journeyId?: string; chosenAt?: number; isNew?: boolean } | undefined;
    /** Over the transit home, these three show what the ride home shows in its sheet. */
    universalSearchScreen: undefined;
    confirmPickupScreen: undefined;
    homeScreen: undefined;
  }
}

/** The app's own Back also changes the stage of the search. A swipe would only close the screen. */
const noSwipe = { gestureEnabled: false };

export const homeScreens = declareScreens({
  servicesTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./services-tab/ServicesTab')).ServicesTab,
  },
  ticketsTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./held/TicketsTab')).TicketsTab,
    givesWayTo: 'nothing',
  },
  universalSearchScreen: {
    navigator: 'mainNavigation',
    load: async () => (await import('./drusk/stages/UniversalSearchScreen')).UniversalSearchScreen,
    options: noSwipe,
    outsideParams: false,
    givesWayTo: 'all',
  },
  confirmPickupScreen: {
    navigator: 'mainNavigation',
    load: async () => (await import('./drusk/stages/ConfirmPickupScreen')).ConfirmPickupScreen,
    options: noSwipe,
    outsideParams: false,
    givesWayTo: 'all',
  },
  homeScreen: {
    navigator: 'HomeTab',
    load: async () => (await import('./drusk/stages/TaxiBookingHomeScreen')).TaxiBookingHomeScreen,
    options: noSwipe,
    outsideParams: false,
    givesWayTo: 'all',
  },
});
