import type { DefinedTextKey } from './define-texts';
import { afterRideTexts } from './english/after-ride';
import { bookingTexts } from './english/booking';
import { commonTexts } from './english/common';
import { controlTexts } from './english/controls';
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

/**
 * The English texts that come with the first load. A feature keeps its own in its folder, with `defineTexts`.
 */
export const defaultTranslation = {
  ...commonTexts,
  ...controlTexts,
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

/** A key that has no English text fails the type check where it is used. */
export type TextKey = keyof typeof defaultTranslation | DefinedTextKey;
