import { commonTexts } from './english/common';
import { formatTexts } from './english/formats';
import { gettingStartedTexts } from './english/getting-started';
import { mapTexts } from './english/maps';
import { onboardingTexts } from './english/onboarding';

/** Every text of the app in English. A key that is missing here fails the type check where it is used. */
export const defaultTranslation = {
  ...commonTexts,
  ...mapTexts,
  ...formatTexts,
  ...gettingStartedTexts,
  ...onboardingTexts,
} as const;

export type TextKey = keyof typeof defaultTranslation;
