/*
 * Runs the hook against a made-up list of cells and a replaced exchange, and compares the body
 * that would reach the backend.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { replaceExchange } from '../../http/exchange';
import { useTelephonyInfo } from './use-telephony-info';

/**
 * Jest lifts the mocks above the imports and lets their factories use outer variables whose names
 * begin with `mock`. It is read at each call, so a test can change the cells midway.
 */
let mockTowers: object[] | undefined;
jest.mock('@/platform/telephony/cell-towers', () => ({ readCellTowers: async () => mockTowers }));
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));

const sent: Record<string, unknown>[] = [];
replaceExchange(async request => {
  sent.push(await request.json());
  return new Response('{"result":"Success"}');
});

test('cells are reported as text, with zeros for a position that isn’t known; silent phones report nothing', async () => {
  const { result } = renderHook(() => useTelephonyInfo());
  await waitFor(() => expect(result.current.error).toBe('Failed to fetch telephony data'));
  expect(sent).toEqual([]);

  mockTowers = [{ cellId: 12345, signalStrengthDbm: -90, isRegistered: true }];
  await act(result.current.refetch);
  expect(result.current).toMatchObject({ data: { userLat: null }, error: null, isLoading: false });
  // The number 12345 has become text and `signalStrengthDbm` goes out as `signalStrength`. The
  // time differs with each run, so only its form is compared.
  expect(sent).toEqual([
    {
      towerInfo: [{ cellId: '12345', signalStrength: -90, isRegistered: true }],
      userLat: 0,
      userLng: 0,
      latLngAccuracy: 0,
      timeStamp: expect.stringMatching(/^\d{4}-.*Z$/),
    },
  ]);
});
