/**
 * Holds sample answers about a rider's account, in the raw form the backend sends and not yet
 * decoded. Enumerations are plain strings here, so the compiler won't catch a misspelt one; keep
 * them equal to the texts listed in the enums.
 */
export const riderProfile = {
  aadhaarVerified: false,
  customerReferralCode: 'TEST123',
  firstName: 'Test',
  followsRide: false,
  gender: 'MALE',
  hasCompletedSafetySetup: true,
  hasDisability: false,
  hasTakenRide: true,
  hasTakenValidAmbulanceRide: false,
  hasTakenValidAutoRide: false,
  hasTakenValidBikeRide: false,
  hasTakenValidBusRide: false,
  hasTakenValidCabRide: true,
  hasTakenValidRide: true,
  hasTakenValidTruckRide: false,
  id: 'mock-profile-001',
  isBlocked: false,
  isMultimodalRider: false,
  isSafetyCenterDisabled: false,
  language: 'ENGLISH',
  lastName: 'User',
  maskedMobileNumber: '****5555',
  referralCode: 'TEST123',
};

/**
 * The person has the same id as `riderProfile` but differs in places: `hasTakenRide` is false here
 * and true there.
 */
export const signedIn = {
  attempts: 3,
  authId: 'mock-auth-001',
  authType: 'OTP',
  isPersonBlocked: false,
  person: {
    customerTags: { 'Customer.Rides': ['FREQUENT'] },
    firstName: 'Test',
    gender: 'MALE',
    hasTakenRide: false,
    id: 'mock-profile-001',
    language: 'ENGLISH',
    maskedMobileNumber: '999****555',
  },
  token: 'mock-auth-token',
};

/**
 * Carries the same token as `signedIn`, so both ways of signing in lead to the same session value.
 */
export const socialSignIn = { isNew: true, token: 'mock-auth-token' };

export const disabilities = [
  { description: 'Blind/Low Vision', id: 'disability-1', tag: 'BLIND_LOW_VISION' },
  { description: 'Hearing Impairment (Deaf/Mute)', id: 'disability-2', tag: 'HEAR_IMPAIRMENT' },
  { description: 'Locomotor Disability', id: 'disability-3', tag: 'LOCOMOTOR_DISABILITY' },
  { description: 'Other', id: 'disability-4', tag: 'OTHER' },
];

/**
 * Keep the variant to a listed text: an unlisted one decodes to `UNKNOWN_VEHICLE_VARIANT` without
 * an error.
 */
export const referrer = {
  applicableServiceTiers: ['AUTO_RICKSHAW'],
  firstName: 'Mock',
  lastName: 'Driver',
  rating: 4.8,
  registeredAt: '2023-01-15T08:00:00Z',
  totalRides: 1250,
  vehicleNumber: 'KA 01 AB 1234',
  vehicleVariant: 'AUTO_RICKSHAW',
};

export const paymentCustomer = {
  clientAuthToken: 'mock-client-token',
  clientAuthTokenExpiry: '2026-03-19T10:30:00Z',
  customerId: 'mock-customer-001',
};

/**
 * Three of the five notification categories are on; `PROMOTIONAL` and `ACCOUNT` are left out, so
 * the sample covers both states.
 */
export const notificationPreference = {
  notificationPreference: {
    createdAt: '2026-03-01T08:00:00Z',
    enabledCategories: ['RIDE_RELATED', 'SAFETY', 'PAYMENTS'],
    osPermissionGranted: true,
    updatedAt: '2026-03-01T08:00:00Z',
  },
};
