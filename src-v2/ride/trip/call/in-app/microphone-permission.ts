import { Platform } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { getTranslationString as t } from '@/i18n/translate';
import { openAppSettings } from '@/platform/location/app-settings';
import { microphonePermission } from '@/platform/permissions/media-permissions';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { callTexts } from '../call-texts';

const ERROR = '[TWILIO] MIC_PERMISSION_ERROR:';

const showMicPermissionBlockedAlert = () =>
  showSystemAlert({
    title: t(callTexts.MicrophoneAccessRequired),
    message: t(callTexts.MicrophoneAccessDescription),
    buttons: [
      { text: t('Cancel'), isCancel: true },
      // A page can't open the browser's settings.
      ...(Platform.OS === 'web' ? [] : [{ text: t('OpenSettings'), onPress: () => void openAppSettings() }]),
    ],
  });

const checkMicrophonePermission = async () => (await quietly(ERROR, microphonePermission.check)) ?? 'denied';

/** Asks the rider where the system still does, and gives the status that holds afterwards. */
export async function requestMicrophonePermission() {
  const status = await checkMicrophonePermission();
  if (status === 'granted' || status === 'blocked') return status;
  return (await quietly(ERROR, microphonePermission.request)) ?? 'denied';
}

/**
 * Whether a call can go ahead. Where the system won't ask any more, the rider is
 * shown the way to the settings.
 */
export async function ensureMicrophonePermission() {
  const status = await requestMicrophonePermission();
  if (status === 'blocked') showMicPermissionBlockedAlert();
  return status === 'granted';
}
