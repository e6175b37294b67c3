/**
 * Holds sample safety answers: the rider's emergency settings, and two small records that share a
 * name and a number. In the settings safetyCheckStartTime, 75600, is greater than
 * safetyCheckEndTime, 21600, so code that expects the start before the end would find the window
 * empty.
 */
export const emergencySettings = {
  autoCallDefaultContact: false,
  defaultEmergencyNumbers: [
    {
      enableForFollowing: true,
      enableForShareRide: true,
      mobileCountryCode: '+91',
      mobileNumber: '9999911111',
      name: 'Asha',
      onRide: false,
      personId: 'mock-profile-001',
      priority: 0,
      shareTripWithEmergencyContactOption: 'SHARE_WITH_TIME_CONSTRAINTS',
    },
  ],
  enableOtpLessRide: false,
  enablePoliceSupport: true,
  enablePostRideSafetyCheck: 'NEVER_SHARE',
  enableShareNumberWithDriver: true,
  enableUnexpectedEventsCheck: 'NEVER_SHARE',
  hasCompletedMockSafetyDrill: false,
  hasCompletedSafetySetup: true,
  informPoliceSos: false,
  localPoliceNumber: '100',
  nightSafetyChecks: true,
  notifySafetyTeamForSafetyCheckFailure: false,
  notifySosWithEmergencyContacts: false,
  safetyCheckEndTime: 21600,
  safetyCheckStartTime: 75600,
  shakeToActivate: false,
  shareEmergencyContacts: false,
  shareTripWithEmergencyContactOption: 'NEVER_SHARE',
  shareTripWithEmergencyContacts: false,
};

export const sosRaisedBy = { mobileNumber: '9999922222', personName: 'Asha' };

/**
 * Repeats the name and number of sosRaisedBy under other field names: customerName for personName,
 * customerPhone for mobileNumber.
 */
export const followedRider = {
  bookingId: 'mock-booking-002',
  customerName: 'Asha',
  customerPhone: '9999922222',
  personId: 'mock-profile-002',
};
