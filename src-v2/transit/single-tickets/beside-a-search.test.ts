/*
 * Checks that going back from the metro's stations or a bus's stops leaves a rider's running
 * search for a driver as it was. Two small hooks reduce each booking flow to its back action, so
 * that one test body serves both.
 */
import { act } from '@testing-library/react-native';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { usePickStops } from './one-route/by-code/use-pick-stops';
import { useMetroSubwayBooking } from './rail/use-metro-subway-booking';

/**
 * `void` drops what the dispatch returns, so `act` gets a synchronous callback.
 */
function useBackFromRail() {
  const { mpDispatch } = useMetroSubwayBooking({ vehicleType: 'METRO' });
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
  // The search and its stage are set before the hook renders, so the booking flow starts beside a
  // search that is already running.
  changeRider.setSearchId('for a driver');
  gotoStage(BottomSheetStage.LookingForRides, 'test');
  const { result } = renderHookInApp(useBack);
  act(() => result.current());
  expect(selectSearchId(store.getState())).toBe('for a driver');
  expect(store.getState().session.bottomSheetStage).toBe(BottomSheetStage.LookingForRides);
});
