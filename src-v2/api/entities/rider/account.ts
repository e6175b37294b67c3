import type { Value } from '../../codec/decoder';
import { answerList } from '../../codec/lists';
import { orStandIn } from '../../codec/read-answer';
import { optional, record } from '../../codec/record';
import { boolean, int, number, rawObject, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** The rider who signed in. */
const decodePersonAPIEntity = record({
  businessEmail: optional(text),
  businessProfileVerified: optional(boolean),
  clientVersion: optional(text),
  customerTags: optional(rawObject),
  disability: optional(text),
  email: optional(text),
  firstName: optional(text),
  followsRide: optional(boolean),
  gender: optional(apiEnums.Gender.decodeGender),
  hasCompletedMockSafetyDrill: optional(boolean),
  hasCompletedSafetySetup: optional(boolean),
  hasDisability: optional(boolean),
  hasTakenRide: optional(boolean),
  id: optional(text),
  isSafetyCenterDisabled: optional(boolean),
  language: optional(text),
  lastName: optional(text),
  maskedDeviceToken: optional(text),
  maskedMobileNumber: optional(text),
  middleName: optional(text),
  referralCode: optional(text),
  whatsappNotificationEnrollStatus: optional(text),
});
export type PersonAPIEntity = Value<typeof decodePersonAPIEntity>;

/**
 * A way to sign in that this release doesn't know is read as 'OTP', so that it keeps nobody out. Nothing
 * depends on the value.
 */
const authType = orStandIn(apiEnums.LoginType.decodeLoginType, 'OTP');

export const decodeAuthRes = record({
  attempts: int,
  authId: text,
  authType,
  isPersonBlocked: boolean,
  person: optional(decodePersonAPIEntity),
  token: optional(text),
});
export type AuthRes = Value<typeof decodeAuthRes>;

export const decodeSocialLoginRes = record({ isNew: boolean, token: text });
export type SocialLoginRes = Value<typeof decodeSocialLoginRes>;

/** A kind of disability that a rider can ask assistance for. */
const decodeDisability = record({ description: optional(text), id: text, tag: optional(text) });
export type Disability = Value<typeof decodeDisability>;

export const decodeDisabilityArray = answerList('disability', decodeDisability);

/** The driver whose referral code the rider applied. */
export const decodeReferrerInfo = record({
  applicableServiceTiers: optional(texts),
  firstName: optional(text),
  lastName: optional(text),
  middleName: optional(text),
  rating: optional(number),
  referrerImageUri: optional(text),
  registeredAt: text,
  totalRides: int,
  vehicleNumber: optional(text),
  vehicleVariant: optional(text),
});
export type ReferrerInfo = Value<typeof decodeReferrerInfo>;

/** The rider as the payment service knows them. */
export const decodeCreateCustomerResp = record({
  clientAuthToken: optional(text),
  clientAuthTokenExpiry: optional(text),
  customerId: text,
});
export type CreateCustomerResp = Value<typeof decodeCreateCustomerResp>;

const decodeVersion = record({
  build: optional(text),
  maintenance: int,
  major: int,
  minor: int,
  preRelease: optional(text),
});
export type Version = Value<typeof decodeVersion>;
