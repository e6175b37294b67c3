/**
 * Lists the texts of the safety enumerations for `apiEnums`. Two SOS enumerations share this
 * array, so a status added here reaches both decoders.
 */
const SOS_STATUSES = ['Resolved', 'NotResolved', 'Pending', 'MockPending', 'MockResolved'] as const;

export const safety = {
  SosStatus: SOS_STATUSES,
  SosGetDetailsByPersonSosStatusSosStatus: SOS_STATUSES,
  SosState: ['LiveTracking', 'SosActive'],
  SosEntityType: ['Ride', 'NonRide'],
  ExternalSOSFlow: ['ERSS'],
  ExternalSOSTriggerSource: ['FRONTEND', 'DASHBOARD'],
  RideShareOptions: ['ALWAYS_SHARE', 'SHARE_WITH_TIME_CONSTRAINTS', 'NEVER_SHARE'],
  MessageSource: ['USER', 'TRUSTED_CONTACT'],
} as const;
