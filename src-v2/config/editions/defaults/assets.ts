/** Pictures by asset name; remote records may also give addresses. An empty name stands for no picture. */
export const assets = {
  appLogoUri: 'zv_ic_vr_logo',
  /** The logo as data, for generated documents. */
  appLogoB64: '',
  redBusBannerUri: 'zv_ic_redbus',
  rentalPolicyImageUri: 'rental_policy',
  callPoliceLogoUri: '',
  aboutScreenLogo: 'about_app_logo',
  maskedIconUri: 'zv_ic_ticket_mask',
  screenShotGuardImageUri: '',
  fallbackQrImageUri: '',
  driverDefaultProfileUri: 'zv_ic_driver_default_profile',
  favouriteDriverLogoUri: 'zv_ic_favourite_drivers',
  journeyStartTicketImageUri: 'zv_ic_journey_start_ticket',
  /** Where it is set, bus tickets show the activation block. */
  activatedTicketLayoutLogo: '',
  fallbackJourneyImageUri: 'zv_ic_journey_map_fallback',
  petRidePopup: 'zv_ic_pet_ride_rules',
  driverArrived: { auto: 'zv_ic_auto_arrived', cab: 'zv_ic_cab_arrived' },
  shareRideImage: 'zv_ic_share_ride',
  defaultContactImage: 'zv_ic_default_contact',
  everythingOkayImage: 'zv_ic_everything_okay',
  notifySafetyTeamImage: 'zv_ic_notify_safety_team',
  safeJourneyImage: 'zv_ic_safe_journey',
  sosImage: 'zv_ic_sos',
  trustedContactActionsImage: 'zv_ic_trusted_contact_actions',
};
