import type { DevicePermission, PermissionStatus } from './permission-types';

const states: Record<PermissionState, PermissionStatus> = {
  granted: 'granted',
  prompt: 'denied',
  // The browser asks again only once the rider has reset the answer in the address bar.
  denied: 'blocked',
};

/** Expo's packages can't tell in a browser whether it will ask again, so this asks the browser itself. */
function permissionFor(name: 'camera' | 'microphone', stream: MediaStreamConstraints): DevicePermission {
  async function check(): Promise<PermissionStatus> {
    if (!navigator.mediaDevices) return 'unavailable';
    // Not every browser knows these two names.
    const status = await navigator.permissions.query({ name: name as PermissionName }).catch(() => undefined);
    return states[status?.state ?? 'prompt'];
  }
  async function request(): Promise<PermissionStatus> {
    try {
      // Opening the device is what makes the browser ask.
      for (const track of (await navigator.mediaDevices.getUserMedia(stream)).getTracks()) track.stop();
      return 'granted';
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError') return 'unavailable';
      return (await check()) === 'blocked' ? 'blocked' : 'denied';
    }
  }
  return { check, request };
}

export const cameraPermission = permissionFor('camera', { video: true });
export const microphonePermission = permissionFor('microphone', { audio: true });
