/*
 * Works out from the saved settings which setup stages are done and what each is called. The id
 * list is the source of the stage type, and the design decides the name of the contacts stage and
 * whether an automatic call counts.
 */
import type { EmergencySettingsRes } from '@/api/entities/rider/safety';
import type { AnyTextKey } from '@/i18n/translate';
import { isSharingRide } from './contacts/contact-list';
import type { SetupDesign } from './setup-design';
import { setupTexts } from './setup-texts';
import { RIDE_AUTHENTICATION_STAGE_TITLE } from './stages/ride-authentication';

export const SETUP_STAGE_IDS = [
  'rideAuthentication',
  'trustedContacts',
  'safetyCheckIns',
  'emergencyActions',
] as const;
export type SetupStageId = (typeof SETUP_STAGE_IDS)[number];

export type StageStatus = Record<SetupStageId, { name: AnyTextKey; isCompleted: boolean }>;

/** How far the saved settings have come. Without settings nothing counts as set up. */
export function transformStageStatus(
  settings: EmergencySettingsRes | undefined,
  design: SetupDesign,
): StageStatus {
  // The settings are tested first, so the isDone functions can rely on having them.
  const stage = (name: AnyTextKey, isDone: (saved: EmergencySettingsRes) => boolean) => ({
    name,
    isCompleted: !!settings && isDone(settings),
  });
  // Ride authentication is inverted: it is done while enableOtpLessRide is off. One of the three
  // check-in settings is enough. With the automatic call on and shaking off, emergencyActions is
  // done in classic but not in v2.
  return {
    rideAuthentication: stage(RIDE_AUTHENTICATION_STAGE_TITLE, saved => !saved.enableOtpLessRide),
    trustedContacts: stage(design.texts.contactsStage, saved => saved.defaultEmergencyNumbers.length > 0),
    safetyCheckIns: stage(
      setupTexts.SafetyCheckIns,
      saved =>
        isSharingRide(saved.enablePostRideSafetyCheck) ||
        isSharingRide(saved.enableUnexpectedEventsCheck) ||
        saved.notifySafetyTeamForSafetyCheckFailure,
    ),
    emergencyActions: stage(
      setupTexts.EmergencyActions,
      saved => saved.shakeToActivate || (design.autoCallCompletesStage && saved.autoCallDefaultContact),
    ),
  };
}
