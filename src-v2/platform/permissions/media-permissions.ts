import type { PermissionResponse } from 'expo';
import type { DevicePermission, PermissionStatus } from './permission-types';

const afterRequest = ({ granted, canAskAgain }: PermissionResponse): PermissionStatus =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

/**
 * Only a request can find out that Android won't ask: until then "Ask every time"
 * looks like a refusal for good.
 */
const whenChecked = ({ granted }: PermissionResponse): PermissionStatus => (granted ? 'granted' : 'denied');

export const cameraPermission: DevicePermission = {
  check: async () => whenChecked(await (await import('expo-image-picker')).getCameraPermissionsAsync()),
  request: async () =>
    afterRequest(await (await import('expo-image-picker')).requestCameraPermissionsAsync()),
};

export const microphonePermission: DevicePermission = {
  check: async () => whenChecked(await (await import('expo-audio')).getRecordingPermissionsAsync()),
  request: async () => afterRequest(await (await import('expo-audio')).requestRecordingPermissionsAsync()),
};
