import { commonTexts } from './english/common';
import { onboardingTexts } from './english/onboarding';

/** Every text of the app in English. A key that is missing here fails the type check where it is used. */
export const defaultTranslation = {
  ...commonTexts,
  ...onboardingTexts,
} as const;

export type TextKey = keyof typeof defaultTranslation;
