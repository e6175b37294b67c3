/*
 * Runs the hook against a faked phone reading and a faked exchange, and checks what reaches the
 * backend. The tests' levers are mockTowers, which sets what the phone sees, and sent, which
 * gathers the body of each request in order.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { replaceExchange } from '@/app/http/exchange';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { useTelephonyInfo } from './use-telephony-info';

/**
 * Undefined at first, so the read on mount finds no cells, sets the error and sends nothing. The
 * mock reads the variable anew at each call, so a later assignment takes effect.
 */
let mockTowers: object[] | undefined;
jest.mock('@/platform/telephony/cell-towers', () => ({ readCellTowers: async () => mockTowers }));
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));

const sent: Record<string, unknown>[] = [];
replaceExchange(async request => {
  sent.push(await request.json());
  return new Response('{"result":"Success"}');
});

test('cells are reported as text, with zeros while nobody knows where the rider is', async () => {
  const { result } = renderHook(() => useTelephonyInfo());
  await waitFor(() => expect(result.current.error).toBe('Failed to fetch telephony data'));

  mockTowers = [{ cellId: 12345, signalStrengthDbm: -90, isRegistered: true }];
  await act(result.current.refetch);
  expect(result.current).toMatchObject({ data: { userLat: null }, error: null, isLoading: false });
  expect(sent).toMatchObject([{ userLat: 0, userLng: 0, latLngAccuracy: 0 }]);

  // The accuracy is kept as text in the session: '8.5' has to arrive as the number 8.5.
  dispatch(sessionActions.setCurrentLocation({ lat: 12.97, lng: 77.59, distanceFromCurrentLocation: '8.5' }));
  await act(result.current.refetch);
  // Leaves out the first report, which was sent without a position.
  expect(sent.slice(1)).toEqual([
    {
      towerInfo: [{ cellId: '12345', signalStrength: -90, isRegistered: true }],
      userLat: 12.97,
      userLng: 77.59,
      latLngAccuracy: 8.5,
      timeStamp: expect.stringMatching(/^\d{4}-.*Z$/),
    },
  ]);
});
