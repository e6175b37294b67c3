import type { PermissionResponse } from 'expo';
import type { DevicePermission, PermissionStatus } from './permission-types';

function statusOf({ granted, canAskAgain }: PermissionResponse): PermissionStatus {
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
}

export const cameraPermission: DevicePermission = {
  check: async () => statusOf(await (await import('expo-image-picker')).getCameraPermissionsAsync()),
  request: async () => statusOf(await (await import('expo-image-picker')).requestCameraPermissionsAsync()),
};

export const microphonePermission: DevicePermission = {
  check: async () => statusOf(await (await import('expo-audio')).getRecordingPermissionsAsync()),
  request: async () => statusOf(await (await import('expo-audio')).requestRecordingPermissionsAsync()),
};
