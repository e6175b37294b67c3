/*
 * Takes a photo from capture to upload without a device: each step succeeds with fixed values, and
 * no file is read or written.
 */
import { useEffect, useImperativeHandle } from 'react';
import type { CameraPreview as RealPreview } from '@/platform/camera/CameraPreview';

// Stand-ins for all that a photo passes through, from the camera to the upload's form.
// Each is a module for `jest.mock`.

export const camera = {
  CameraPreview({ ref, onReady }: Parameters<typeof RealPreview>[0]) {
    useImperativeHandle(ref, () => ({ capture: async () => 'file:///shot.jpg' }), []);
    // React fills the ref before this effect runs, so `onReady` may capture at once.
    useEffect(() => onReady?.(), []);
    return null;
  },
};

/**
 * Called once per permission, so a refusal mocked for one leaves the other granted.
 */
const granted = () => ({
  check: jest.fn(async () => 'granted'),
  request: jest.fn(async () => 'granted'),
});
export const permissions = { cameraPermission: granted(), microphonePermission: granted() };

export const photos = {
  resizePhoto: async (uri: string) => uri,
  photoPicker: {
    pick: async () => ({ uri: 'file:///gate.jpg', fileName: 'gate.jpg', contentType: 'image/jpeg' }),
  },
};

export const base64File = {
  readBase64: async () => btoa('jpeg'),
  // The fixed address comes last and so replaces any `uri` in `file`.
  withTemporaryFile: (file: object, task: (file: object) => unknown) =>
    task({ ...file, uri: 'file:///photo.jpg' }),
};

export const formPart = { formPartOf: async () => new Blob(['jpeg']) };
