// Onboarding, and the app itself. The app starts with one of the two and runs the code of that one only. The
// other one runs when it is first shown.
export const wayIn = (): typeof import('@/auth/OnboardingNavigation').OnboardingNavigation =>
  require('@/auth/OnboardingNavigation').OnboardingNavigation;
export const theApp = (): typeof import('./MainNavigation').MainNavigation =>
  require('./MainNavigation').MainNavigation;
