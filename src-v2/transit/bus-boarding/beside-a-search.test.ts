/*
 * Checks that leaving the choice of metro stations or bus stops doesn't disturb a search for a
 * driver that is already running. Each hook is reduced to its way back, so one test covers both.
 * The search id and the sheet's stage are set before the hook renders and compared afterwards.
 */
import { act } from '@testing-library/react-native';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch, store } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { usePickStops } from './one-route/by-code/use-pick-stops';
import { useMetroSubwayBooking } from './rail/use-metro-subway-booking';

function useBackFromRail() {
  const { mpDispatch } = useMetroSubwayBooking({ vehicleType: 'METRO' });
  // `void` drops what `mpDispatch` returns, so `act` below gets no promise to wait for.
  return () => void mpDispatch({ type: 'GO_BACK' });
}

function useBackFromBusStops() {
  const { mpDispatch } = usePickStops({ otp: '' });
  return () => void mpDispatch({ type: 'UNSET_SOURCE_DESTINATION' });
}

test.each([
  ['the stations of the metro', useBackFromRail],
  ['the stops of a bus', useBackFromBusStops],
])('a rider who waits for a driver comes back from %s to that search', async (_, useBack) => {
  await signedInRider();
  // A made-up id, easy to recognise if it is still there at the end.
  dispatch(userActions.setSearchId({ id: selectToken(store.getState()), payload: 'for a driver' }));
  gotoStage(BottomSheetStage.LookingForRides, 'test');
  const { result } = renderHookInApp(useBack);
  act(() => result.current());
  expect(selectSearchId(store.getState())).toBe('for a driver');
  expect(store.getState().session.bottomSheetStage).toBe(BottomSheetStage.LookingForRides);
});
