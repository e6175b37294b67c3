/*
 * Gathers settings, store state and the recording and sharing hooks into one input, builds all
 * actions from it, and sorts them into the three configured groups. The actions' handlers and the
 * returned sheets belong together: a press changes state in the hooks, and the sheets show it. A
 * caller must therefore render both sheet results next to the actions.
 */
import { logEvent } from '@/app/analytics/log-event';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { useSafetyStageReturn } from '../contacts/use-safety-stage-return';
import { openSafetySetup, openSafetyVideos, openTrustedContacts } from '../open-safety-setup';
import { selectIsRecording } from '../recording/safety-recorder';
import { useRecordingSheets } from '../recording/use-recording-sheets';
import { reportSafetyIssue } from '../report-safety-issue';
import { useEmergencySettings } from '../settings/emergency-settings-api';
import { sharingTitle } from '../sharing/position-news';
import { useLiveLocationSheets } from '../sharing/views/use-live-location-sheets';
import { selectSafetyLine } from '../sos/dial';
import { startSiren, stopSiren } from '../sos/siren';
import { callPolice, callSafetyTeam, withSource } from '../sos/sos-commands';
import { getSirenPlaying, type SosRide } from '../sos/sos-slice';
import { buildSafetyCentreActions, resolveSafetyCentreOptions } from './centre-actions';

/** The safety centre's three groups of actions as the edition has set them, and the sheets that they open. */
export function useSafetyCentre(ride: SosRide) {
  // `enableRecordAudio` decides about recording when there is no ride id; with one, recording is
  // offered regardless.
  const { safetyCentreConfig: config, enableRecordAudio } = useAppSelector(selectAppConfig).sosConfig;
  // Until settings are there, the checks count as not enabled, and the action invites the rider to
  // enable them.
  const checks = useEmergencySettings()?.enableUnexpectedEventsCheck ?? 'NEVER_SHARE';
  const recording = useRecordingSheets(ride);
  const { armContactsAdded } = useSafetyStageReturn();
  const sharing = useLiveLocationSheets();
  const title = useAppSelector(sharingTitle);

  // Some selectors are hooks called inside this argument, so the call must stay unconditional and
  // above any early return.
  const actions = buildSafetyCentreActions({
    sharingTitle: sharing.isSharing ? title : undefined,
    isSirenPlaying: useAppSelector(getSirenPlaying),
    isRecording: useAppSelector(selectIsRecording),
    policeNumber: config.policeNumber || null,
    emergencyContacts: useAppSelector(selectEmergencyContacts),
    readableAppName: useAppSelector(selectAppReadableName),
    canRecordAudio: enableRecordAudio || !!ride.rideId,
    canCallSafetyTeam: !!useAppSelector(selectSafetyLine),
    safetyChecksEnabled: checks !== 'NEVER_SHARE',
    onShareLiveLocation: sharing.shareLiveLocation,
    // The ride id may be absent, since the centre also serves an SOS without a ride.
    onChatWithUs: () => reportSafetyIssue(ride.rideId),
    onPlaySiren: startSiren,
    onStopSiren: stopSiren,
    // An empty number became null above and removed the action, so a press from a resolved group
    // has a number to call.
    onCallPolice() {
      logEvent('VR_USER_CALL_POLICE_ACTIVATED', withSource());
      callPolice(ride, config.policeNumber);
    },
    // Arming must come first: it stores the present contact count. With 2 stored and 3 found on
    // return, the toast appears; an unchanged count shows nothing.
    onAddEmergencyContacts() {
      armContactsAdded();
      openTrustedContacts();
    },
    onRecordAudio: recording.handleRecordAudioClick,
    onCallSafetyTeam: () => callSafetyTeam(ride),
    onEmergencyHelplines: () => navigate('emergencyHelplines'),
    onLearnAboutSafety: openSafetyVideos,
    // Opens the setup at the check-ins stage, whether or not the checks are already enabled.
    onEnableSafetyChecks: () => openSafetySetup({ safetyStageId: 'safetyCheckIns' }),
  });
  return {
    primary: resolveSafetyCentreOptions(config.primaryOptions, actions),
    secondary: resolveSafetyCentreOptions(config.secondaryOptions, actions),
    tertiary: resolveSafetyCentreOptions(config.tertiaryOptions, actions),
    audioSheets: recording.sheets,
    sharingSheets: sharing.sheets,
  };
}
