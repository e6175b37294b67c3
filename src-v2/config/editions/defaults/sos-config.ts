export type SafetyCentreActionId =
  | 'shareLiveLocation'
  | 'chatWithUs'
  | 'playSiren'
  | 'callPolice'
  | 'addEmergencyContacts'
  | 'recordAudio'
  | 'callSafetyTeam'
  | 'reportSafetyIssue'
  | 'emergencyHelplineNumbers'
  | 'learnAboutSafety'
  | 'enableSafetyChecks';

export interface SafetyCentreOption {
  id: SafetyCentreActionId;
}

export const safetyCentreOptions = (...ids: SafetyCentreActionId[]): SafetyCentreOption[] =>
  ids.map(id => ({ id }));

/** The safety centre's actions in three groups. */
const safetyCentreConfig = {
  policeNumber: '112',
  /** Support's category for a recording that is sent without an SOS. */
  audioIssueCategoryLabel: 'SAFETY',
  primaryOptions: safetyCentreOptions('shareLiveLocation', 'callPolice', 'playSiren'),
  secondaryOptions: safetyCentreOptions('callSafetyTeam', 'recordAudio'),
  tertiaryOptions: safetyCentreOptions('addEmergencyContacts', 'reportSafetyIssue', 'learnAboutSafety'),
};

/**
 * All that riders can use is on from the start, because the schema of remote records has no fields to switch
 * it.
 */
export const sosConfig = {
  enableSos: true,
  enableNewSafetyUI: true,
  enableRecordAudio: true,
  enableRideAuthentication: true,
  safetyCentreConfig,
  liveLocationSharingConfig: {
    locationSharingUpdateIntervalMs: 10_000,
    locationSharingMinDisplacementMeters: 10,
    sosTriggerDurationInSeconds: 60 * 60,
    extendedSharingDurationInSeconds: 60 * 60,
  },
  shakeConfig: { enabled: true, requiredShakeCount: { android: 3 }, shakeThresholdGravity: 2.5 },
  quickSosConfig: { enabled: true, holdDurationMs: 3000, backTapCount: 3 },
  /** Safety videos by name. */
  videoUrls: {} as { emergencyActionsAndroid?: string } & Record<string, string | undefined>,
};
