import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { cameraPermission } from '@/platform/permissions/media-permissions';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { wait } from '../async/wait';
import { useCameraPermission } from './use-camera-permission';

afterEach(async () => {
  await cleanupAsync();
  jest.restoreAllMocks();
});

test.each([
  ['before', [takeUp, () => wait(300)]],
  ['after', [() => void setTimeout(takeUp, 50)]],
])(
  'a refusal for good holds when the app comes back %s the answer, and nobody asks again',
  async (_, steps) => {
    await signedInRider();
    // A check takes a moment, and can't tell that the refusal is for good.
    jest.spyOn(cameraPermission, 'check').mockImplementation(async () => {
      await wait(400);
      return 'denied';
    });
    const request = jest.spyOn(cameraPermission, 'request').mockImplementation(async () => {
      putAway();
      await wait(3000);
      for (const step of steps) await step();
      return 'blocked';
    });
    const { result } = renderHookInApp(() => useCameraPermission());
    await pass(20_000);
    expect([result.current.permissionStatus, request.mock.calls.length]).toEqual(['blocked', 1]);

    // Who comes back from the settings without having allowed it is asked once
    // more, and not at each later return.
    await act(async () => void result.current.openSettings());
    for (let times = 0; times < 3; times++) {
      act(putAway);
      await pass(5000);
      act(takeUp);
      await pass(20_000);
    }
    expect([result.current.permissionStatus, request.mock.calls.length]).toEqual(['blocked', 2]);
  },
);
