import { Platform } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { openAppSettings } from '@/platform/location/app-settings';
import { microphonePermission } from '@/platform/permissions/media-permissions';
import { showSystemAlert } from '@/platform/system-alert/system-alert';

const ERROR = '[TWILIO] MIC_PERMISSION_ERROR:';

const showMicPermissionBlockedAlert = () =>
  showSystemAlert({
    title: 'Microphone Access Required',
    message: 'To make and receive in-app calls, please enable microphone access in your device settings.',
    buttons: [
      { text: 'Cancel', isCancel: true },
      // A page can't open the browser's settings.
      ...(Platform.OS === 'web' ? [] : [{ text: 'Open Settings', onPress: () => void openAppSettings() }]),
    ],
  });

const checkMicrophonePermission = async () => (await quietly(ERROR, microphonePermission.check)) ?? 'denied';

/** Asks the rider where the system still does, and gives the status that holds afterwards. */
export async function requestMicrophonePermission() {
  const status = await checkMicrophonePermission();
  if (status === 'granted' || status === 'blocked') return status;
  return (await quietly(ERROR, microphonePermission.request)) ?? 'denied';
}

/** Whether a call can go ahead. Where the system won't ask any more, the rider is shown the way to the settings. */
export async function ensureMicrophonePermission() {
  const status = await requestMicrophonePermission();
  if (status === 'blocked') showMicPermissionBlockedAlert();
  return status === 'granted';
}
