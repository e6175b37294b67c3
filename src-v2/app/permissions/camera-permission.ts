/*
 * Checks and requests the camera permission, with 'denied' as the answer when a call yields none.
 */
import { cameraPermission } from '@/platform/permissions/media-permissions';
import type { PermissionStatus } from '@/platform/permissions/permission-types';
import { quietly } from '../async/quietly';

export const checkCameraPermission = async (): Promise<PermissionStatus> =>
  (await quietly('Error checking camera permission:', cameraPermission.check)) ?? 'denied';

export const requestCameraPermission = async (): Promise<PermissionStatus> =>
  (await quietly('Error requesting camera permission:', cameraPermission.request)) ?? 'denied';

/**
 * Asks only if the check finds anything but 'granted'; a check that fails counts as 'denied' and
 * so leads to a request.
 */
export const ensureCameraPermission = async () =>
  (await checkCameraPermission()) === 'granted' ? 'granted' : requestCameraPermission();
