/**
 * Lists the texts that the account enumerations accept; `apiEnums` builds their decoders from it.
 * `PolicyType` uses the longer form to set its own error for input that isn't text. `as const`
 * keeps the exact texts in the types.
 */
export const account = {
  Gender: ['MALE', 'FEMALE', 'OTHER', 'UNKNOWN', 'PREFER_NOT_TO_SAY', 'NON_BINARY'],
  IdentifierType: ['MOBILENUMBER', 'AADHAAR', 'EMAIL'],
  LoginType: ['OTP', 'PASSWORD', 'DIRECT', 'OAUTH'],
  OAuthProvider: ['Google', 'IOS'],
  UserType: ['OLD', 'NEW'],
  AppUseCase: ['WEEKDAY', 'WEEKEND', 'OCCASIONAL', 'MISCELLANEOUS'],
  DriverIdentifierType: ['REFERRAL_CODE', 'VEHICLE_NUMBER'],
  PreferenceType: ['LOCATION_PICKUP', 'NOTIFICATION_PREFERENCE'],
  NotificationCategory: ['RIDE_RELATED', 'PROMOTIONAL', 'PAYMENTS', 'SAFETY', 'ACCOUNT'],
  PolicyType: {
    of: ['TERMS_OF_SERVICE', 'PRIVACY_POLICY', 'COOKIE_POLICY', 'DRIVER_AGREEMENT', 'CONSENT_FORM'],
    notText: 'failed to decode to PolicyType',
  },
  APISuccessResult: ['Success'],
  AckResponseMessageAckStatus: ['ACK'],
} as const;
