/*
 * Checks that a photo which failed to load offline is asked for again when the connection returns.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { act } from '@testing-library/react-native/pure';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useDriverPhotoUri } from './use-driver-photo-uri';

/**
 * Sets what the platform reports, has the app read it, and then lets a second pass for whatever
 * follows from the change.
 */
async function connect(isConnected: boolean) {
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  await act(networkInfo.refresh);
  await pass(1000);
}

test('a driver’s photo that didn’t load offline comes with the connection', async () => {
  await signedInRider();
  await connect(false);
  backend.answer('GET /ride/driver/photo/media', noNetwork);
  const { result } = renderHookInApp(() => useDriverPhotoUri('drivers/kavitha.jpg'));
  await pass(5000);
  expect(result.current).toBeUndefined();

  // The backend has to answer again before the connection returns, or the new attempt would fail
  // like the first.
  backend.answer('GET /ride/driver/photo/media');
  await connect(true);
  expect(result.current).toMatch(/^data:image/);
});
