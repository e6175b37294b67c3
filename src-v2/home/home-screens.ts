import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    servicesTab_homeScreen: undefined;
  }
}

export const homeScreens = declareScreens({
  servicesTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./services-tab/ServicesTab')).ServicesTab,
  },
});
