/*
 * Holds the English wording of the safety setup in one table, grouped by where it appears.
 * Screens, stage tables and designs refer to entries through setupTexts and pass them on as text
 * keys instead of writing words themselves.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Placeholders are filled by position: SetupStepOf with the arguments 1 and 3 reads "Step 1 of 3",
 * so callers count from one. TrustedContacts and EmergencyContacts name the same stage in the
 * classic and the v2 design. The flow tests find several screens by wording, and they expect no
 * text with "SOS" on the pages they visit in an edition without it, so rewording an entry can
 * change their outcome.
 */
export const setupTexts = defineTexts({
  Safety: 'Safety',
  SafetySetup: 'Safety setup',
  SafetyMeasures: 'Safety measures',
  MoreSafetyMeasures: 'More safety measures',
  SafetyStagesDone: '{0} of {1} set up',
  FinishSafetySetup: 'A minute now, for when it matters',
  SafetySetupComplete: 'You are all set',
  StageIsSetUp: 'Set up',
  Required: 'Required',
  SavingYourChanges: 'Saving your changes…',
  SafetySettingsNotSaved: 'Your changes weren’t saved. Please try again.',
  SetupStepOf: 'Step {0} of {1}',

  // Stages, each with the line under its name
  RideAuthentication: 'Ride authentication',
  RideAuthenticationSummary: 'Start every ride with a code',
  TrustedContacts: 'Trusted contacts',
  EmergencyContacts: 'Emergency contacts',
  EmergencyContactsSummary: 'The people you trust, at hand in every ride',
  SafetyCheckIns: 'Safety check-ins',
  SafetyCheckInsSummary: 'We ask if you are okay when something seems off',
  EmergencyActions: 'Emergency actions',
  EmergencyActionsSummary: 'Raise an SOS without looking at the screen',

  // Measures
  RideActions: 'Ride actions',
  RideActionsSummary: 'What you and your contacts can do in a ride',
  HowCanEmergencyContactsHelp: 'How can emergency contacts help?',
  EmergencyContactsHelpSummary: 'What they see, and what they can do for you',
  DriverSafetyStandards: 'Driver safety standards',
  DriverSafetyStandardsSummary: 'What we ask of everyone who drives you',
  SafetyVideos: 'Safety videos',
  SafetyVideosSummary: 'See how the safety tools work',

  // The carousel
  CarouselShareTitle: 'Never ride alone',
  CarouselShareSubtitle: 'People you trust can follow your ride live.',
  CarouselCheckTitle: 'We look out for you',
  CarouselCheckSubtitle: 'A long stop or a detour? We check in with you.',
  CarouselSosTitle: 'Help is one tap away',
  CarouselSosSubtitle: 'An SOS alerts our safety team and your contacts.',

  // Introductions
  GetSafetyChecks: 'Get safety checks',
  TriggerSOSUsingGestures: 'Trigger SOS using gestures',
});
