import { decoder, type Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
import { orInNeed } from '../../codec/read-answer';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const { decodeRideShareOptions } = apiEnums.RideShareOptions;

type ShareOption = Value<typeof decodeRideShareOptions>;

/** A choice that only newer apps know stays as it is, since the app saves it back with the others. */
const anyShareOption = decoder({
  ...decodeRideShareOptions,
  read: json => (typeof json === 'string' ? (json as ShareOption) : undefined),
});
/** Refused, such a choice would cost an SOS all contacts and settings. */
const shareOption = orInNeed(decodeRideShareOptions, anyShareOption.read);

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
  shareTripWithEmergencyContactOption: optional(anyShareOption),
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
