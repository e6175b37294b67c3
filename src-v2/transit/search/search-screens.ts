import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    universalSearchScreen: undefined;
  }
}

export const transitSearchScreens = declareScreens({
  universalSearchScreen: {
    navigator: 'mainNavigation',
    load: async () => (await import('./plan-ride/PlanRideScreen')).PlanRideScreen,
    // Leaving also takes the home sheet back, which a swipe wouldn't.
    options: { gestureEnabled: false },
  },
});
