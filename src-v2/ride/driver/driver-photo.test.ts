/*
 * Tests how `useDriverPhotoUri` behaves when the photo changes and when the connection returns.
 * The backend's answer is swapped midway, and `pass` lets time go by for requests to settle.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useDriverPhotoUri } from './use-driver-photo-uri';

// The `pure` entry doesn't clean up by itself. Without this, a hook from one test would live on
// into the next.
afterEach(cleanupAsync);

/**
 * The mocked state has to be set before `refresh`, which makes the app take it up.
 */
async function connect(isConnected: boolean) {
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  await act(networkInfo.refresh);
  await pass(1000);
}

test('the next driver isn’t shown with the face of the one before, also where their own photo doesn’t load', async () => {
  await signedInRider();
  await connect(true);
  // The hook's callback reads this variable at each render, so a new value counts from the next
  // `rerender`.
  let photo = 'drivers/kavitha.jpg';
  const { result, rerender } = renderHookInApp(() => useDriverPhotoUri(photo));
  await pass(2000);
  expect(result.current).toMatch(/^data:image/);
  backend.answer('GET /ride/driver/photo/media', refusal(404));
  photo = 'drivers/imran.jpg';
  rerender(undefined);
  // Checked before any time passes: the old face must go at once, not only when the new request
  // fails.
  expect(result.current).toBeUndefined();
  await pass(5000);
  expect(result.current).toBeUndefined();
});

test('a driver’s photo that didn’t load offline comes with the connection', async () => {
  await signedInRider();
  await connect(false);
  backend.answer('GET /ride/driver/photo/media', noNetwork);
  const { result } = renderHookInApp(() => useDriverPhotoUri('drivers/kavitha.jpg'));
  await pass(5000);
  expect(result.current).toBeUndefined();

  backend.answer('GET /ride/driver/photo/media');
  // Nothing renders the hook anew by hand here. The connection alone has to bring the photo.
  await connect(true);
  expect(result.current).toMatch(/^data:image/);
});
