import type { EmergencySettingsRes } from '@/api/entities/rider/safety';

/** What the rider can't change here. Contacts have a call of their own. */
type FixedSetting =
  | 'defaultEmergencyNumbers'
  | 'enablePoliceSupport'
  | 'enableShareNumberWithDriver'
  | 'localPoliceNumber'
  | 'safetyCheckStartTime'
  | 'safetyCheckEndTime';

export type SafetySettingsUpdateReq = Partial<Omit<EmergencySettingsRes, FixedSetting>>;

export const buildShareNumberConsentReq = (consent: boolean): SafetySettingsUpdateReq => ({
  consentToShareMobileNumber: consent,
});

/** Sends the consent to share the number only if the rider changes it, not with other settings. */
export const buildSafetySettingsUpdateReq = (
  { consentToShareMobileNumber: _, ...base }: SafetySettingsUpdateReq,
  changes: SafetySettingsUpdateReq,
): SafetySettingsUpdateReq => ({ ...base, ...changes });
