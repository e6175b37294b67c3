/** The two worlds of the app. Each feature adds its own screens to this list, beside the navigator that holds them. */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      onboardingNavigation: undefined;
      mainNavigation: undefined;
    }
  }
}

export {};
