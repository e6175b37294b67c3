/** What riders read before they sign in. */
export const gettingStartedTexts = {
  GetStarted: 'Get started',
  SlideRideTitle: 'A ride when you need one',
  SlideRideDescription: 'Autos, cabs and bikes at your door. You see the fare before you go.',
  SlideTransitTitle: 'The whole city in one app',
  SlideTransitDescription: 'Metro, bus and train: plan the way and buy your ticket as you go.',
  SlideSafetyTitle: 'Safely home, day and night',
  SlideSafetyDescription: 'Share your ride with the people you trust, and get help with one tap.',
  BundleVersionWithParams: 'Version {0}\n{1}',
} as const;
