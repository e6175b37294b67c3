/**
 * The two outermost navigators: before and after the sign-in. The screens of a signed-in rider are in
 * `ScreenParams`, and open with `navigate`.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      onboardingNavigation: undefined;
      mainNavigation: undefined;
    }
  }
}

export {};
