import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { defineTexts } from '@/i18n/define-texts';
import { setupTexts } from '../setup-texts';
import { stageTexts } from '../stages/stage-texts';

export const videoTexts = defineTexts({
  SafetyVideo: 'Staying safe on your ride',
  PreviousVideo: 'Previous video',
  NextVideo: 'Next video',
  SafetyVideoFailed: 'This video can’t be played right now.',
});

/** The videos that editions may name, in playing order. */
const KNOWN = [
  ['emergencyActionsAndroid', setupTexts.TriggerSOSUsingGestures, 'vr_ic_emergency_actions'],
  ['emergencyContacts', setupTexts.HowCanEmergencyContactsHelp, 'zv_ic_trusted_contact_actions'],
  ['liveTracking', stageTexts.LiveRideTracking, 'vr_ic_live_sharing_actions'],
  ['safetyCheckIns', setupTexts.SafetyCheckIns, 'vr_ic_safety_check_ins'],
] as const;

/** Videos of other names follow under a general title, except those made for the other kind of phone. */
function buildSafetyVideos(videoUrls: Record<string, string | undefined>) {
  const others = Object.keys(videoUrls)
    .filter(name => !KNOWN.some(([known]) => known === name) && !/(Ios|IOS)$/.test(name))
    .map(name => [name, videoTexts.SafetyVideo, 'zv_ic_safe_journey'] as const);
  return [...KNOWN, ...others].flatMap(([name, titleTextKey, poster]) => {
    const videoUrl = videoUrls[name];
    return videoUrl ? { name, videoUrl, titleTextKey, poster } : [];
  });
}

export function useSafetyVideos() {
  const { enableSos, videoUrls } = useAppSelector(selectAppConfig).sosConfig;
  // The first shows how to raise an SOS.
  return buildSafetyVideos(enableSos ? videoUrls : { ...videoUrls, emergencyActionsAndroid: undefined });
}
