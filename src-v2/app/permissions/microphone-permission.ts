import { openAppSettings } from '@/platform/location/app-settings';
import { microphonePermission } from '@/platform/permissions/media-permissions';
import { quietly } from '../async/quietly';
import { logger } from '../log/logger';

/**
 * True when the app may record. A refusal for good opens the app's settings,
 * where alone it can be taken back.
 */
export async function requestMicrophonePermission(): Promise<boolean> {
  const status = await quietly('Error requesting microphone permission:', microphonePermission.request);
  if (status === 'unavailable') logger.error('This feature is not available on this device.');
  if (status === 'blocked') {
    logger.error('The permission is denied and cannot be requested again.');
    void quietly('Error opening the settings:', openAppSettings);
  }
  return status === 'granted';
}
