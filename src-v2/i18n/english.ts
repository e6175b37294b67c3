import { afterRideTexts } from './english/after-ride';
import { bookingTexts } from './english/booking';
import { commonTexts } from './english/common';
import { developerTexts } from './english/developer';
import { formatTexts } from './english/formats';
import { gettingStartedTexts } from './english/getting-started';
import { homeTexts } from './english/home';
import { languageTexts } from './english/languages';
import { linkTexts } from './english/links';
import { locationTexts } from './english/location';
import { mapTexts } from './english/maps';
import { onboardingTexts } from './english/onboarding';
import { rideTexts } from './english/ride';
import { rideSearchTexts } from './english/ride-search';
import { shellTexts } from './english/shell';

/** Every text of the app in English. A key that is missing here fails the type check where it is used. */
export const defaultTranslation = {
  ...commonTexts,
  ...mapTexts,
  ...homeTexts,
  ...locationTexts,
  ...developerTexts,
  ...formatTexts,
  ...languageTexts,
  ...linkTexts,
  ...gettingStartedTexts,
  ...onboardingTexts,
  ...rideSearchTexts,
  ...rideTexts,
  ...afterRideTexts,
  ...bookingTexts,
  ...shellTexts,
} as const;

export type TextKey = keyof typeof defaultTranslation;
