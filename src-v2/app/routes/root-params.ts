/** The two worlds of the app. The screens of a signed-in rider are in `ScreenParams`, and open with `navigate`. */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      onboardingNavigation: undefined;
      mainNavigation: undefined;
    }
  }
}

export {};
