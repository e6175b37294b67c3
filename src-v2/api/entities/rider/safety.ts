import type { Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
import { orInNeed } from '../../codec/read-answer';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const { decodeRideShareOptions } = apiEnums.RideShareOptions;

/**
 * A choice that only newer apps know is read as 'NEVER_SHARE'. Refused, it would cost an SOS all contacts
 * and settings.
 */
const shareOption = orInNeed(decodeRideShareOptions, json =>
  typeof json === 'string' ? 'NEVER_SHARE' : undefined,
);

/** An emergency contact of the rider. */
export const decodePersonDefaultEmergencyNumberAPIEntity = record({
  contactPersonId: optional(text),
  enableForFollowing: boolean,
  enableForShareRide: boolean,
  merchantId: optional(text),
  mobileCountryCode: text,
  mobileNumber: text,
  name: text,
  notifiedViaFCM: optional(boolean),
  onRide: boolean,
  personId: text,
  /** 0 for the contact who is called first. */
  priority: int,
  shareTripWithEmergencyContactOption: optional(decodeRideShareOptions),
});
export type PersonDefaultEmergencyNumberAPIEntity = Value<typeof decodePersonDefaultEmergencyNumberAPIEntity>;

export const decodeEmergencySettingsRes = record({
  autoCallDefaultContact: boolean,
  consentToShareMobileNumber: optional(boolean),
  defaultEmergencyNumbers: list(decodePersonDefaultEmergencyNumberAPIEntity),
  enableOtpLessRide: optional(boolean),
  enablePoliceSupport: boolean,
  enablePostRideSafetyCheck: shareOption,
  enableShareNumberWithDriver: optional(boolean),
  enableUnexpectedEventsCheck: shareOption,
  hasCompletedMockSafetyDrill: boolean,
  hasCompletedSafetySetup: boolean,
  informPoliceSos: boolean,
  localPoliceNumber: optional(text),
  nightSafetyChecks: boolean,
  notifySafetyTeamForSafetyCheckFailure: boolean,
  notifySosWithEmergencyContacts: boolean,
  safetyCenterDisabledOnDate: optional(text),
  /** Both in seconds of the day. */
  safetyCheckEndTime: int,
  safetyCheckStartTime: int,
  shakeToActivate: boolean,
  shareEmergencyContacts: boolean,
  shareTripWithEmergencyContactOption: shareOption,
  shareTripWithEmergencyContacts: boolean,
});
export type EmergencySettingsRes = Value<typeof decodeEmergencySettingsRes>;

/** Who raised an SOS. */
export const decodeSosTrackingDetailsRes = record({ mobileNumber: text, personName: text });
export type SosTrackingDetailsRes = Value<typeof decodeSosTrackingDetailsRes>;

/** Whose ride is being followed. */
export const decodeFollowRideCustomerDetailsRes = record({
  bookingId: text,
  customerName: text,
  customerPhone: optional(text),
  personId: optional(text),
});
export type FollowRideCustomerDetailsRes = Value<typeof decodeFollowRideCustomerDetailsRes>;
