/*
 * Gets one photo from the camera or the gallery and turns each outcome of the picker into a
 * `PickResult`, so that the caller can tell a rider who backed out from a failure that needs a
 * message.
 */
import { logger } from '@/app/log/logger';
import { ensureCameraPermission } from '@/app/permissions/camera-permission';
import type { TextKey } from '@/i18n/english';
import type { LocalFile } from '@/platform/files/local-file';
import { type PhotoSource, photoPicker } from '@/platform/photos/photo-picker';
import { chatTexts } from '../chat-texts';

const SIZE = { maxSide: 1280, quality: 0.8 };

export type PickResult =
  { type: 'picked'; image: LocalFile } | { type: 'cancelled' } | { type: 'error'; textKey: TextKey };

const toPickResult = (image?: LocalFile): PickResult =>
  image ? { type: 'picked', image } : { type: 'cancelled' };

/** Lets the rider take or choose one photo, small enough to send. */
export async function pickImage(source: PhotoSource): Promise<PickResult> {
  const isCamera = source === 'camera';
  // The order matters: the permission is asked for only when the camera was chosen and the picker
  // needs it, so choosing from the gallery never prompts.
  if (isCamera && photoPicker.needsCameraPermission && (await ensureCameraPermission()) !== 'granted') {
    return { type: 'error', textKey: chatTexts.PermissionToAccessCameraIsRequired };
  }
  try {
    return toPickResult(await photoPicker.pick(source, SIZE));
  } catch (error) {
    logger.error(`Failed to open the ${source}`, error);
    return {
      type: 'error',
      textKey: isCamera ? chatTexts.FailedToLaunchCamera : chatTexts.FailedToPickImage,
    };
  }
}
