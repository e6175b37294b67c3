// A start shows one of the two, and runs the code of that one alone. The other one is there when it is wanted.
export const wayIn = (): typeof import('@/auth/OnboardingNavigation').OnboardingNavigation =>
  require('@/auth/OnboardingNavigation').OnboardingNavigation;
export const theApp = (): typeof import('./MainNavigation').MainNavigation =>
  require('./MainNavigation').MainNavigation;
