import { use } from 'react';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP } from '@/config/shared-constants';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useFarMoves } from './use-far-moves';
import { useRecenter } from './use-recenter';

const SearchedPlacesHeader = lazyHelper(
  'The places of the trip were not loaded:',
  async () => (await import('@/ride/search/header/SearchedPlacesHeader')).SearchedPlacesHeader,
);

const stagesWithTrip: readonly BottomSheetStage[] = ['ChooseRide', 'ChooseTripMode', 'LookingForRides'];
const stagesAtRider: readonly BottomSheetStage[] = [BottomSheetStage.Home, BottomSheetStage.ConfirmPickup];

/** What floats over the map: the way back to the rider, or the ends of the trip while a ride is chosen. */
export function HomeMapButtons() {
  const stage = useAppSelector(selectBottomSheetStage);
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  useFarMoves(() => {
    if (stage === BottomSheetStage.Home) recenterLocation();
  });
  if (stagesWithTrip.includes(stage)) return <SearchedPlacesHeader />;
  if (!stagesAtRider.includes(stage)) return null;

  const recenter = () => {
    if (stage !== BottomSheetStage.ConfirmPickup) return recenterLocation();
    // The pin is meant to come along.
    dispatch(sessionActions.setOnRecenter(true));
    recenterLocation(DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP);
  };
  return (
    <RecenterButton
      sheetAnimatedIndex={sheetAnimatedIndex}
      sheetAnimatedPosition={sheetAnimatedPosition}
      additionalOffset={12}
      onPress={isOff ? turnOn : recenter}
    />
  );
}
