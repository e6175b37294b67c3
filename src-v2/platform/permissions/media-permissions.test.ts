import { cameraPermission, microphonePermission } from './media-permissions';

/**
 * Both after a refusal for good and with "Ask every time" in the settings,
 * Android says that it can't be asked.
 */
const mockRefused = async () => ({ granted: false, canAskAgain: false });
jest.mock('expo-image-picker', () => ({
  getCameraPermissionsAsync: () => mockRefused(),
  requestCameraPermissionsAsync: () => mockRefused(),
}));
jest.mock('expo-audio', () => ({
  getRecordingPermissionsAsync: () => mockRefused(),
  requestRecordingPermissionsAsync: () => mockRefused(),
}));

test.each([
  ['camera', cameraPermission],
  ['microphone', microphonePermission],
])(
  'only a request finds out that the %s is blocked, so that it is asked for again',
  async (_, permission) => {
    expect([await permission.check(), await permission.request()]).toEqual(['denied', 'blocked']);
  },
);
