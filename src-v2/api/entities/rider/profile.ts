/*
 * Reads the rider's profile and types the request that changes it. The two directions work
 * differently: the answer goes through a decoder from which its type is derived, while the request
 * is a plain interface that checks nothing at run time. In the answer a field is either optional,
 * and callers handle its absence, or has a default and can be read directly.
 */
import type { Value } from '../../codec/decoder';
import { optional, record, withDefault } from '../../codec/record';
import { boolean, number, rawObject, text } from '../../codec/scalars';
import { apiEnums, type Gender } from '../../enums/api-enums';
import type { Disability } from './account';

/**
 * Shared by the yes-or-no fields where a missing value counts as no. Fields with
 * `optional(boolean)`, such as `hasDisability`, keep "not told" apart from false, so swapping one
 * form for the other changes what callers can see.
 */
const flag = withDefault(boolean, false);

/**
 * No field is required here: a profile without a gender, for instance, is read with 'UNKNOWN', and
 * a missing `isBlocked` with false. A new field without `optional` or a default would end that.
 */
export const decodeProfileRes = record({
  aadhaarVerified: flag,
  androidId: optional(text),
  firebaseAppInstanceId: optional(text),
  bundleVersion: optional(text),
  businessEmail: optional(text),
  businessProfileVerified: optional(boolean),
  cancellationRate: optional(number),
  clientVersion: optional(text),
  customerReferralCode: optional(text),
  deviceId: optional(text),
  disability: optional(text),
  email: optional(text),
  /** "User", or none, while the rider has not filled in the profile. */
  firstName: optional(text),
  followsRide: flag,
  frontendConfigHash: optional(text),
  gender: withDefault(apiEnums.Gender.decodeGender, 'UNKNOWN'),
  hasCompletedMockSafetyDrill: optional(boolean),
  hasCompletedSafetySetup: flag,
  hasDisability: optional(boolean),
  hasTakenRide: flag,
  hasTakenValidAmbulanceRide: flag,
  hasTakenValidAutoRide: flag,
  hasTakenValidBikeRide: flag,
  hasTakenValidBusRide: flag,
  hasTakenValidCabRide: flag,
  hasTakenValidRide: flag,
  hasTakenValidTruckRide: flag,
  id: withDefault(text, ''),
  isBlocked: flag,
  isMultimodalRider: flag,
  isPayoutEnabled: optional(boolean),
  isSafetyCenterDisabled: flag,
  language: optional(text),
  lastName: optional(text),
  maskedDeviceToken: optional(text),
  maskedMobileNumber: optional(text),
  middleName: optional(text),
  payoutVpa: optional(text),
  publicTransportVersion: optional(text),
  referralAmountPaid: optional(number),
  referralEarnings: optional(number),
  referredByEarnings: optional(number),
  referralCode: optional(text),
  whatsappNotificationEnrollStatus: optional(text),
  profilePicture: optional(text),
  customerTags: optional(rawObject),
  paymentMode: optional(text),
});
export type ProfileRes = Value<typeof decodeProfileRes>;

/** What changes in the profile; the backend leaves all that is absent as it is. */
export interface UpdateProfileReq {
  firstName?: string;
  middleName?: string;
  lastName?: string;
  /** The empty text removes the address. */
  email?: string;
  /**
   * Leave it out unless it is meant to change. A profile that came without a gender is read as
   * 'UNKNOWN', and sending that value back is not the same as leaving the field absent.
   */
  gender?: Gender;
  hasDisability?: boolean;
  /**
   * Takes the whole record with its id, whereas the profile answer holds the disability as plain
   * text, so the one can't be copied into the other.
   */
  disability?: Disability;
  /** The empty text removes the business e-mail. */
  businessEmail?: string;
  deviceToken?: string;
  androidId?: string;
  firebaseAppInstanceId?: string;
  notificationToken?: string;
  bundleVersion?: string;
  clientVersion?: string;
  deviceId?: string;
  language?: string;
  referralCode?: string;
  dateOfBirth?: string;
  profilePicture?: string;
  verificationChannel?: string;
  marketingParams?: string;
  /**
   * The type doesn't tie the coordinates together, so the caller has to set `latestLat` and
   * `latestLon` as a pair.
   */
  latestLat?: number;
  latestLon?: number;
  liveActivityToken?: string;
  registrationLat?: number;
  registrationLon?: number;
  mbMobileCountryCode?: string;
  mbMobileNumber?: string;
  paymentMode?: string;
  enableOtpLessRide?: boolean;
}
