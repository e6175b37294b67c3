import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    profileTab_homeScreen: undefined;
  }
}

export const profileScreens = declareScreens({
  profileTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./ProfileTab')).ProfileTab,
  },
});
