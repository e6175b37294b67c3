import type { Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const { decodeRideShareOptions } = apiEnums.RideShareOptions;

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
  enablePostRideSafetyCheck: decodeRideShareOptions,
  enableShareNumberWithDriver: optional(boolean),
  enableUnexpectedEventsCheck: decodeRideShareOptions,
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
  shareTripWithEmergencyContactOption: decodeRideShareOptions,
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
